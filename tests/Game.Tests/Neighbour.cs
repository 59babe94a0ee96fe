using System.Reflection;
using System.Runtime.Loader;

namespace GameTests;

/// <summary>
/// Another player's game at the test's server: all of the game's classes once more, so that nothing is shared but the server.
/// <code>
/// using var ben = new Neighbour(play);
/// ben.Do(static ben => ben.Host.Run(1));
/// string name = ben.Get(static _ => Game.Me!.name);
/// </code>
/// What runs there takes and gives only what the framework itself has, such as texts.
/// </summary>
public sealed class Neighbour : IDisposable
{
    readonly Assembly tests = new Copy().LoadFromAssemblyPath(typeof(Neighbour).Assembly.Location);
    readonly object other;
    SynchronizationContext? context;

    public Neighbour(Play play) => other = In(() => Of(((Delegate)Begin).Method).Invoke(null, [play.Server!.Address])!);

    /// <summary>Both are in the chat then.</summary>
    public static Neighbour InChat(Play play)
    {
        Neighbour other = new(play);
        SocketManager.StartSingleton();
        other.Do(static _ => SocketManager.StartSingleton());
        play.Await(IsInChat);
        other.Do(static other => other.Await(IsInChat));
        return other;
    }

    static bool IsInChat() => SocketManager.ConnectionState == SocketManager.ConnectionStateType.Connected && SocketManager.ChatRooms.Count > 0;

    static Play Begin(Uri server)
    {
        Play other = new(server: server);
        other.MakeLayers();
        return other;
    }

    public void Do(Action<Play> action) => Run(action);

    public void Do<T>(Action<Play, T> action, T value) => Run(action, value);

    public T Get<T>(Func<Play, T> question) => (T)Run(question)!;

    public T Get<T, TValue>(Func<Play, TValue, T> question, TValue value) => (T)Run(question, value)!;

    object? Run(Delegate work, params object?[] values)
    {
        MethodBase method = Of(work.Method);
        return In(() => method.Invoke(Activator.CreateInstance(method.DeclaringType!, nonPublic: true), [other, .. values]));
    }

    MethodBase Of(MethodInfo method) => tests.ManifestModule.ResolveMethod(method.MetadataToken)!;

    /// <summary>Each game awaits in frames of its own.</summary>
    T In<T>(Func<T> work)
    {
        SynchronizationContext? mine = SynchronizationContext.Current;
        SynchronizationContext.SetSynchronizationContext(context);
        try
        {
            return work();
        }
        finally
        {
            context = SynchronizationContext.Current;
            SynchronizationContext.SetSynchronizationContext(mine);
        }
    }

    public void Dispose() => Do(static other => other.Dispose());

    sealed class Copy() : AssemblyLoadContext("neighbour")
    {
        protected override Assembly? Load(AssemblyName name) => name.Name is "Engine" or "Common" or "Client" or "Game" or "Game.Tests"
            ? LoadFromAssemblyPath(Path.Combine(AppContext.BaseDirectory, $"{name.Name}.dll"))
            : null;
    }
}
