/*
 * Writes a static field, found by class and name, after converting the text to the field's type.
 */
using System.Collections;
using System.Reflection;

namespace Ridar;

public sealed class SetStaticVariable : TutorialStep
{
    [Field] string className = "", variableName = "", value = "";

    public override string getTypeName() => "Set Static Variable";

    /// <summary>
    /// Converts without storing, so a missing field or unfitting text throws before anything
    /// changes.
    /// </summary>
    public override void check() => GameCode.To(Variable().FieldType, value);

    protected override IEnumerator Steps()
    {
        FieldInfo variable = Variable();
        variable.SetValue(null, GameCode.To(variable.FieldType, value));
        yield break;
    }

    FieldInfo Variable() => (FieldInfo)GameCode.Member(GameCode.Class(className), MemberType.Variable, variableName, isStatic: true);
}
