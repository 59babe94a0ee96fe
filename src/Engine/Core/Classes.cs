using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>
/// Classes that templates and data may name: those of the game's own namespaces, found by simple name, and only where
/// they are of the kind that the place asks for.
/// </summary>
public static class Classes
{
    static readonly List<(Assembly Assembly, string Space)> _homes = [(typeof(Classes).Assembly, "Engine")];
    static readonly ConcurrentDictionary<(Assembly, string), Task<Type[]>> _types = [];

    static Classes() => Statics.OnReset(static () =>
    {
        lock (_homes)
            _homes.RemoveRange(1, _homes.Count - 1);
    });

    /// <summary>Makes the classes of a namespace known. Later ones win, so a game can replace an engine class.</summary>
    public static void Add(Assembly assembly, string space)
    {
        lock (_homes)
            if (!_homes.Contains((assembly, space)))
                _homes.Add((assembly, space));
        _ = TypesOf((assembly, space));
    }

    /// <summary>The class of that name (nested ones as Outer.Inner), or null when there is none or it is no <paramref name="kind"/>.</summary>
    public static Type? Find(string name, Type kind)
    {
        if (name.AsSpan().ContainsAny(",[]`+&* "))
            return null;
        string nested = name.Replace('.', '+');
        lock (_homes)
            for (int i = _homes.Count - 1; i >= 0; i--)
                if (_homes[i].Assembly.GetType($"{_homes[i].Space}.{nested}") is { } type && kind.IsAssignableFrom(type))
                    return type;
        return null;
    }

    /// <summary>All classes of a kind that can be made, with the names that <see cref="Find"/> knows them by.</summary>
    public static IEnumerable<(string Name, Type Type)> All(Type kind)
    {
        lock (_homes)
            return [.. _homes.SelectMany(home => TypesOf(home).Result.Where(kind.IsAssignableFrom)
                .Select(type => (type.FullName![(home.Space.Length + 1)..].Replace('+', '.'), type)))];
    }

    /// <summary>Looked up on another thread as soon as a home is known: there are thousands.</summary>
    static Task<Type[]> TypesOf((Assembly Assembly, string Space) home) => _types.GetOrAdd(home, static ((Assembly Assembly, string Space) home) =>
        Task.Run(() => home.Assembly.GetTypes().Where(type => type.Namespace == home.Space && !type.IsAbstract).ToArray()));
}
