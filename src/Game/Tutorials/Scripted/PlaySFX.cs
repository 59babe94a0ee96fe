/*
 * Starts a sound and, if waitForCallback is set, holds the step until the callback sets a local
 * flag.
 */
using System.Collections;

namespace Ridar;

public sealed class PlaySFX : TutorialStep
{
    [Field] Sound? audioClip;
    [Field] float volume = 1, pitch = 1;

    /// <summary>The next step comes when it has been heard.</summary>
    [Field] bool waitForCallback;

    public override string getTypeName() => "Play SFX";

    protected override IEnumerator Steps()
    {
        bool heard = false;
        SoundSource? source = SoundPlayer.PlaySoundClip(audioClip, volume, pitch, forcePlay: true, () => heard = true);
        // Without a source there is nothing to wait for, so the loop ends at once.
        while (waitForCallback && source != null && !heard)
            yield return null;
    }
}
