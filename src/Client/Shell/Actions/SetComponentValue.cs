namespace Ridar;

/// <summary>Sets a value of a component as a template would: <c>propertyName="color" _value="gold"</c>, or "enabled".</summary>
public sealed class SetComponentValue : ActionItem
{
    [Field] Component component;
    [Field] string propertyName = "", _value = "";

    public override void run(Action? callback = null)
    {
        if (propertyName == "enabled")
            component.Enabled = _value == "true";
        else if (!component.SetField(propertyName, _value))
        {
            Log.Error($"Could not find property : {propertyName}");
            return;
        }
        callback?.Invoke();
    }
}
