/*
 * Builds the rule from its text once, when the step starts, then asks it again at each resumption
 * until canAfford holds.
 */
using System.Collections;

namespace Ridar;

/// <summary>Waits until a rule is met.</summary>
public sealed class VexmorMLWait : TutorialStep
{
    [Field] string mlString = "[]";

    public override string getTypeName() => "Vexmor ML Wait";

    protected override IEnumerator Steps()
    {
        VexmorMLNode rule = VexmorML.Make(mlString);
        while (!rule.canAfford())
            yield return null;
    }
}
