/*
 * Finds a static method by its class and name and calls it with the listed parameters, dropping
 * the result; check does the lookup without the call.
 */
using System.Collections;
using System.Reflection;

namespace Ridar;

public sealed class CallStaticMethod : TutorialStep
{
    [Field] string className = "", methodName = "";
    [Field] List<string> parameters = [];

    public override string getTypeName() => "Call Static Method";

    public override void check() => Method();

    protected override IEnumerator Steps()
    {
        GameCode.Value(Method(), null, parameters);
        yield break;
    }

    MemberInfo Method() => GameCode.Member(GameCode.Class(className), MemberType.Method, methodName, isStatic: true);
}
