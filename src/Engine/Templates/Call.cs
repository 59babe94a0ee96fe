using System.Collections.Concurrent;
using System.Diagnostics.CodeAnalysis;
using System.Reflection;

namespace Engine;

/// <summary>
/// A method that a template names, for whatever happens on an object: <c>[Field] Call? _chosen</c> takes
/// <c>_chosen="showFriends"</c>, and <c>_chosen?.On(Object)</c> calls the nearest component on or above the object that has
/// this public method.
/// </summary>
public sealed class Call : IParsable<Call>
{
    const BindingFlags Callable = BindingFlags.Instance | BindingFlags.Public;

    static readonly ConcurrentDictionary<(Type, string), Action<Component>?> _known = new();

    readonly string _method;

    internal Call(string method) => this._method = method;

    public void On(SceneObject o)
    {
        if (Answers(o) is { } component)
            Find(component.GetType(), _method)!(component);
        else
            Log.Error($"Nobody on or above '{o.Path}' has the method {_method} that its template asks for.");
    }

    /// <summary>Whoever is called there; null when nobody has the method.</summary>
    internal Component? Answers(SceneObject o)
    {
        for (SceneObject? at = o; at != null; at = at.Parent)
            foreach (Component component in at.Components)
                if (Find(component.GetType(), _method) != null)
                    return component;
        return null;
    }

    public static Call Parse(string text, IFormatProvider? provider) => TryParse(text, provider, out Call? call) ? call
        : throw new FormatException($"no component has a public method '{text}' without arguments" +
            Hint.Closest(text, Classes.All(typeof(Component)).SelectMany(static c => Methods(c.Type))));

    public static bool TryParse([NotNullWhen(true)] string? text, IFormatProvider? provider, [MaybeNullWhen(false)] out Call call)
    {
        call = text != null && Classes.All(typeof(Component)).Any(c => Has(c.Type, text)) ? new(text) : null;
        return call != null;
    }

    /// <summary>Asks for the one method: a type that has listed all of them keeps the list for good.</summary>
    internal static bool Has(Type type, string method) => type.GetMethod(method, Callable, []) is { } found && MayCall(found);

    /// <summary>The names of all that templates may call, for who has mistaken one.</summary>
    internal static IEnumerable<string> Methods(Type type) => type.GetMethods(Callable)
        .Where(static method => method.GetParameters().Length == 0 && MayCall(method)).Select(static method => method.Name);

    /// <summary>What the class or its own bases declare.</summary>
    static bool MayCall(MethodInfo method) => method is { IsSpecialName: false, IsGenericMethod: false } && method.DeclaringType!.IsSubclassOf(typeof(Component));

    static Action<Component>? Find(Type type, string method) => _known.GetOrAdd((type, method), static key =>
    {
        if (!Has(key.Item1, key.Item2))
            return null;
        MethodInfo found = key.Item1.GetMethod(key.Item2, [])!;
        return found.ReturnType == typeof(void)
            ? (Action<Component>)typeof(Call).GetMethod(nameof(Typed), BindingFlags.Static | BindingFlags.NonPublic)!.MakeGenericMethod(key.Item1).Invoke(null, [found])!
            : component => found.Invoke(component, null);
    });

    static Action<Component> Typed<T>(MethodInfo method) where T : Component
    {
        var call = method.CreateDelegate<Action<T>>();
        return component => call((T)component);
    }

    public override string ToString() => _method;
}
