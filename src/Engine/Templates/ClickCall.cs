using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>What <c>click="method"</c> stands for: a click calls the nearest component on or above the object that has this public method.</summary>
sealed class ClickCall : Component
{
    static readonly ConcurrentDictionary<(Type, string), Action<Component>?> known = new();

    [Field] public string Method { get; set; } = "";

    protected override void OnCreate() => Get<IClickable>()!.Clicked += Call;

    void Call()
    {
        for (SceneObject? at = Object; at != null; at = at.Parent)
            foreach (Component component in at.Components)
                if (Find(component.GetType(), Method) is { } call)
                {
                    call(component);
                    return;
                }
        Log.Error($"Nobody on or above '{Object.Path}' has the method {Method} that its click asks for.");
    }

    public static bool Has(Type type, string method) => Methods(type).Contains(method);

    /// <summary>What clicks may call: public methods without arguments that the class or its own bases declare.</summary>
    public static IEnumerable<string> Methods(Type type) => type.GetMethods(BindingFlags.Instance | BindingFlags.Public)
        .Where(static m => m is { IsSpecialName: false, IsGenericMethod: false } && m.DeclaringType!.IsSubclassOf(typeof(Component)) && m.GetParameters().Length == 0)
        .Select(static m => m.Name);

    static Action<Component>? Find(Type type, string method) => known.GetOrAdd((type, method), static key =>
    {
        if (!Has(key.Item1, key.Item2))
            return null;
        MethodInfo found = key.Item1.GetMethod(key.Item2, [])!;
        return found.ReturnType == typeof(void)
            ? (Action<Component>)typeof(ClickCall).GetMethod(nameof(Typed), BindingFlags.Static | BindingFlags.NonPublic)!.MakeGenericMethod(key.Item1).Invoke(null, [found])!
            : component => found.Invoke(component, null);
    });

    static Action<Component> Typed<T>(MethodInfo method) where T : Component
    {
        var call = method.CreateDelegate<Action<T>>();
        return component => call((T)component);
    }
}
