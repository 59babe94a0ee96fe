using System.Diagnostics;
using GameServer;

namespace GameTests;

/// <summary>
/// Luck that is the same each time, and another one for each file and class that draws. So what they decide stays as it is, however much
/// others draw in between.
/// </summary>
sealed class Luck(int seed) : Random
{
    /// <summary>They draw for whoever calls them.</summary>
    static readonly Type[] _between = [typeof(Luck), typeof(Chance), typeof(Work), typeof(GameServer.RuleWorld)];

    readonly Dictionary<string, Random> own = [];

    /// <summary>From now on, for the player's game and for the server.</summary>
    /// <param name="seed">Another one for each of several rounds.</param>
    public static void Fix(Play play, int seed = 0)
    {
        play.Ask(done => _ = new Sent(seed, _ => done()));
        Rng.Use(new Luck(seed).Of);
    }

    Random Of(string who) => own.TryGetValue(who, out Random? mine) ? mine : own[who] = new((int)Design.Mixed(Path.GetFileNameWithoutExtension(who)) + seed);

    /// <summary>For the nearest class of the server that isn't only a helper.</summary>
    Random Mine => Of(new StackTrace().GetFrames().Select(static frame => frame.GetMethod()?.DeclaringType).OfType<Type>().Select(Outermost)
        .First(static type => type.Assembly != typeof(Random).Assembly && !_between.Contains(type)).Name);

    static Type Outermost(Type type) => type.DeclaringType is { } outer ? Outermost(outer) : type;

    public override int Next() => Mine.Next();
    public override int Next(int end) => Mine.Next(end);
    public override int Next(int min, int end) => Mine.Next(min, end);
    public override double NextDouble() => Mine.NextDouble();
    public override void NextBytes(Span<byte> to) => Mine.NextBytes(to);

    sealed class Sent(int seed, Action<ServerRequest> after) : ServerBase.ServerCommand("FixLuck", null, after, ("seed", seed));
}

sealed class FixLuck : Command
{
    const int Hour = 3600;

    protected override void Run()
    {
        World.Random = new Luck(Int("seed"));
        foreach (Row joined in Me["tournament_joins"])
            joined[League.Joined] = Now / Hour * Hour; // how well others do hangs on that second
    }
}
