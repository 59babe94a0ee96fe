using System.Collections;
using System.Reflection;

namespace Ridar;

/// <summary>Calls a method of a component that is on the screen; of nobody when there is none.</summary>
public sealed class CallComponentMethod : TutorialStep
{
    [Field] string className = "", methodName = "";

    /// <summary>Whose component; the first of that class when empty.</summary>
    [Field] string gameObjectName = "";
    [Field] List<string> parameters = [];

    public override string getTypeName() => "Call Component Method";

    public override void check() => Method();

    protected override IEnumerator Steps()
    {
        if (GameCode.Live(GameCode.Class(className), gameObjectName) is { } component)
            GameCode.Value(Method(), component, parameters);
        yield break;
    }

    MemberInfo Method() => GameCode.Member(GameCode.Class(className), MemberType.Method, methodName, filter: methodName.Split('(')[0]);
}
