using System.Collections;

namespace Ridar;

/// <summary>Stands in older tutorials for an event that nobody raises any more.</summary>
public sealed class EventConditional : TutorialStep
{
    public override string getTypeName() => "Event Conditional";

    protected override IEnumerator Steps()
    {
        yield break;
    }
}
