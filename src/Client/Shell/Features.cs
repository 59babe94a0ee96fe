namespace Ridar;

/// <summary>
/// How features join the game without anybody listing them. The ground, or another feature, offers a place to take part in as
/// an interface or a base class; every class of that kind is found here, made once and kept until the game starts anew.
/// </summary>
public static class Features
{
    static readonly Dictionary<Type, Array> _made = [];

    static Features() => Statics.OnReset(_made.Clear);

    /// <summary>One of each class of that kind, in the order of their names.</summary>
    public static IReadOnlyList<T> Of<T>() where T : class
    {
        if (!_made.TryGetValue(typeof(T), out Array? all))
            _made[typeof(T)] = all = Classes.All(typeof(T)).OrderBy(static found => found.Name, StringComparer.Ordinal)
                .Select(static found => (T)Activator.CreateInstance(found.Type, nonPublic: true)!).ToArray();
        return (T[])all;
    }
}
