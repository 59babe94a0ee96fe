/*
 * Resolves a member of Class by kind and name, then polls it on the component from Whom until it
 * yields true; a subclass redirects both by overriding them.
 */
using System.Collections;
using System.Reflection;

namespace Ridar;

/// <summary>Waits until a component of the context says yes.</summary>
public class WaitForBool : TutorialStep
{
    [Field] protected MemberType memberType;
    [Field] protected string memberName = "";
    [Field] protected List<string> parameters = [];
    [Field] string moduleName = "";

    public override string getTypeName() => "Wait For Bool";

    public override void check() => Member();

    protected virtual Type Class => GameCode.Class(moduleName);

    protected virtual Component? Whom => GameCode.Module(Class);

    protected override IEnumerator Steps()
    {
        MemberInfo member = Member();
        Component? asked = Whom;
        // Ends too once the component doesn't exist, so the tutorial isn't held up by it; null or
        // a non-bool value keeps waiting.
        while (Exists(asked) && GameCode.Value(member, asked, parameters) is not true)
            yield return null;
    }

    MemberInfo Member() => GameCode.Member(Class, memberType, memberName);
}
