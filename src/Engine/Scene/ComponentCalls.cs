using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

[Flags]
enum Calls { None, Start = 1, Update = 2, FixedStep = 4, Resize = 8, Children = 16 }

/// <summary>Which of the repeated calls a component class has a use for, so that the others cost nothing.</summary>
static class ComponentCalls
{
    static readonly ConcurrentDictionary<Type, Calls> _known = new();

    public static Calls Of(Type type) => _known.GetOrAdd(type, static type =>
        If(type, "Start", Calls.Start) | If(type, "Update", Calls.Update) | If(type, "FixedStep", Calls.FixedStep) |
        If(type, "OnResize", Calls.Resize) | If(type, "OnChildrenChanged", Calls.Children));

    static Calls If(Type type, string method, Calls call)
    {
        // The most derived override decides, also where a subclass declares other methods of the same name.
        for (Type? at = type; at != null && at != typeof(Component); at = at.BaseType)
            foreach (MethodInfo m in at.GetMember(method, MemberTypes.Method,
                         BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public | BindingFlags.DeclaredOnly).Cast<MethodInfo>())
                if (m.GetBaseDefinition().DeclaringType == typeof(Component))
                    return call;
        return Calls.None;
    }
}
