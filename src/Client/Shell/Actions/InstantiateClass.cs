namespace Ridar;

/// <summary>Makes an object of one of the game's classes (nested ones as Outer.Inner), which acts through its constructor.</summary>
public sealed class InstantiateClass : ActionItem
{
    [Field] string _className = "";

    public override void run(Action? callback = null)
    {
        Call(Classes.Find(_className, typeof(object))?.GetConstructors() ?? [], $"constructor of {_className}", null);
        callback?.Invoke();
    }
}
