using System.Reflection;

namespace Ridar;

/// <summary>Calls a static method of one of the game's classes.</summary>
public sealed class CallStaticMethod : ActionItem
{
    [Field] string _className = "", _method = "";

    public override void run(Action? callback = null)
    {
        Call(Classes.Find(_className, typeof(object))?.GetMethods(BindingFlags.Public | BindingFlags.Static).Where(m => m.Name == _method) ?? [],
            $"{_className}.{_method}", null);
        callback?.Invoke();
    }
}
