using System.Collections;

namespace Ridar;

/// <summary>Waits until no window lies over the screen.</summary>
public sealed class WaitForNoModals : TutorialStep
{
    public override string getTypeName() => "Wait For No Modals";

    protected override IEnumerator Steps()
    {
        while (MonoModal.OpenModals.Any(static modal => modal.layer > CanvasManager.Layer.ContextOverlay))
            yield return null;
    }
}
