using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>What templates can set on a class, found once.</summary>
sealed class Fields
{
    const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly ConcurrentDictionary<Type, Fields> _known = new();

    readonly Dictionary<string, Field> _byName = [];

    Fields(Type type)
    {
        Make = Field.Maker(type);
        if (Make == null)
        {
            All = [];
            return;
        }
        object fresh = Make();
        var nullability = new NullabilityInfoContext();
        // Those of base classes first; a class may override a property.
        foreach (Type at in Line(type))
            foreach (MemberInfo member in (IEnumerable<MemberInfo>)[.. at.GetProperties(Own), .. at.GetFields(Own)])
                if (!member.IsDefined(typeof(FieldAttribute), false))
                    continue;
                else if (member is FieldInfo && _byName.ContainsKey(member.Name))
                    throw new InvalidOperationException($"{type.Name} has two fields {member.Name}, one of its own and one of a base class: call one of them differently.");
                else
                    _byName[member.Name] = Field.Of(member, fresh, nullability);
        All = [.. _byName.Values];
    }

    static IEnumerable<Type> Line(Type type) => type.BaseType is { } parent ? Line(parent).Append(type) : [type];

    public static Fields Of(Type type) => _known.GetOrAdd(type, static t => new(t));

    public object New(Type type) => Make?.Invoke() ??
        throw new InvalidOperationException($"{type.Name} cannot be copied or made by a template: give it a constructor without arguments.");

    /// <summary>Null where the class cannot be made without arguments.</summary>
    public Func<object>? Make { get; }

    public Field[] All { get; }

    /// <summary>By its name, which may begin with a small letter in templates.</summary>
    public Field? Find(string name) =>
        _byName.TryGetValue(name, out Field? field) || name.Length > 0 && _byName.TryGetValue(char.ToUpperInvariant(name[0]) + name[1..], out field) ? field : null;

    /// <summary>The names as templates write them.</summary>
    public IEnumerable<string> Names => _byName.Keys.Select(static n => char.ToLowerInvariant(n[0]) + n[1..]);
}
