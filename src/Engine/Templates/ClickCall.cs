using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>What <c>click="method"</c> stands for: a click calls the nearest component on or above the object that has this public method.</summary>
sealed class ClickCall : Component
{
    static readonly ConcurrentDictionary<(Type, string), Action<Component>?> known = new();

    [Field] public string Method { get; set; } = "";

    protected override void OnCreate()
    {
        if (Get<IClickable>() is { } clickable)
            clickable.Clicked += Call;
        else
            Log.Error($"'{Object.Path}' has click=\"{Method}\", but nothing on it can be clicked: add a Button.");
    }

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

    /// <summary>The public method without arguments of that name, if the class has it.</summary>
    public static Action<Component>? Find(Type type, string method) => known.GetOrAdd((type, method), static key =>
    {
        MethodInfo? found = key.Item1.GetMethod(key.Item2, BindingFlags.Instance | BindingFlags.Public, []);
        if (found == null || found.DeclaringType == typeof(object))
            return null;
        if (found.ReturnType == typeof(void))
        {
            var call = typeof(ClickCall).GetMethod(nameof(Typed), BindingFlags.Static | BindingFlags.NonPublic)!.MakeGenericMethod(key.Item1);
            return (Action<Component>)call.Invoke(null, [found])!;
        }
        return component => found.Invoke(component, null);
    });

    static Action<Component> Typed<T>(MethodInfo method) where T : Component
    {
        var call = method.CreateDelegate<Action<T>>();
        return component => call((T)component);
    }
}
