namespace Ridar;

/// <summary>Waits until a component on the screen says yes.</summary>
public sealed class WaitForBoolComponent : WaitForBool
{
    [Field] string className = "", gameObjectName = "";

    public override string getTypeName() => "Wait For Bool Component";

    protected override Type Class => GameCode.Class(className);

    protected override Component? Whom => GameCode.Live(Class, gameObjectName);
}
