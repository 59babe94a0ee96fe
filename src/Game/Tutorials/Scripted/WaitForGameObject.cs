using System.Collections;

namespace Ridar;

/// <summary>Waits until there is something to see of that name or path.</summary>
public sealed class WaitForGameObject : TutorialStep
{
    [Field] string path = "";

    public override string getTypeName() => "Wait For Game Object";

    protected override IEnumerator Steps()
    {
        while (Helpers.findByPath(path) == null)
            yield return null;
    }
}
