/*
 * Lays a tap-catching block over the screen, waits in short ticks, and then destroys it.
 */
using System.Collections;

namespace Ridar;

/// <summary>Nobody can tap anything for a while.</summary>
public sealed class Sleep : TutorialStep
{
    const float Tick = 0.1f;

    [Field] float duration = 3;

    public override string getTypeName() => "Sleep";

    protected override IEnumerator Steps()
    {
        SceneObject block = SharedTutorialBlock.Make().Object;
        try
        {
            // Paused ticks don't count. The 0.001 keeps the cast from dropping a tick when the
            // quotient lands just under a whole number; 3 seconds give 30.
            for (int ticks = (int)(duration / Tick + 0.001f); ticks > 0; ticks -= parent.isPaused ? 0 : 1)
                yield return Wait.Seconds(Tick);
        }
        finally
        {
            block.Destroy();
        }
    }
}
