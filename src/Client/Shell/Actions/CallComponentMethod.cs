namespace Ridar;

/// <summary>Calls a method of a component: <c>&lt;CallComponentMethod _component="../panel" _method="show"/></c>.</summary>
public sealed class CallComponentMethod : ActionItem
{
    [Field] Component _component;
    [Field] string _method = "";

    public override void run(Action? callback = null)
    {
        Call(_component.GetType().GetMethods().Where(m => m.Name == _method && !m.IsStatic), _method, _component);
        callback?.Invoke();
    }
}
