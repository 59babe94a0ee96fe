using System.Collections;

namespace Ridar;

/// <summary>Does nothing but let the server know that the player has come this far.</summary>
public sealed class TrackingStep : TutorialStep
{
    public override string getTypeName() => "Tutorial Step";

    protected override IEnumerator Steps()
    {
        yield break;
    }
}
