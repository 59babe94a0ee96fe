using System.Collections.Concurrent;
using System.Reflection;

namespace GameServer;

/// <summary>
/// What features bring along: commands, and what they do beside others' commands. Nobody lists them: each is a class of its
/// kind in the folder of its feature.
/// </summary>
sealed class Features(IEnumerable<Assembly> assemblies)
{
    readonly Type[] _classes = [.. assemblies.SelectMany(static assembly => assembly.GetTypes()).Where(static type => type.IsSubclassOf(typeof(Work)) && !type.IsAbstract)];
    readonly ConcurrentDictionary<Type, Type[]> _kinds = [];
    Dictionary<string, Type>? _commands;

    public Command Command(string name) =>
        (_commands ??= Kind(typeof(Command)).ToDictionary(static type => type.Name)).TryGetValue(name, out Type? type) ? (Command)Make(type)
        : throw new Refusal(ReplyCode.UnknownCommand, "this server has no such command");

    /// <summary>What stands behind an "abstract" token of that class; null when there is none.</summary>
    public AbstractPayout? Abstract(string name, List<object?> construct, Call call)
    {
        if (Array.Find(Kind(typeof(AbstractPayout)), type => type.Name == name) is not { } type)
            return null;
        var made = (AbstractPayout)Make(type);
        (made.Call, made.Construct) = (call, construct);
        return made;
    }

    /// <summary>A new one of each class of that kind, in the order of their names. They may not count on each other.</summary>
    public IEnumerable<T> Each<T>(Call call) where T : Work => Kind(typeof(T)).Select(type =>
    {
        var made = (T)Make(type);
        made.Call = call;
        return made;
    });

    Type[] Kind(Type kind) =>
        _kinds.GetOrAdd(kind, _ => [.. _classes.Where(type => type.IsSubclassOf(kind)).OrderBy(static type => type.Name, StringComparer.Ordinal)]);

    static object Make(Type type) => Activator.CreateInstance(type, nonPublic: true)!;
}
