/*
 * Creates another tutorial from its template, starts it with the availability check and server
 * log, and waits frame by frame until it stops.
 */
using System.Collections;

namespace Ridar;

/// <summary>Plays another tutorial in between, if that is due.</summary>
public sealed class PlayTutorial : TutorialStep
{
    [Field] Template? targetTutorial;

    public override string getTypeName() => "Play Tutorial";

    public override void check() => Make();

    protected override IEnumerator Steps()
    {
        Tutorial target = Make();
        try
        {
            target.play(null, logStart: true);
            while (target.isPlaying)
                yield return null;
        }
        finally
        {
            // Returns at once after a normal end; it matters when this step's iterator is disposed
            // early.
            target.forceKill();
        }
    }

    Tutorial Make() => targetTutorial?.Create().Get<Tutorial>() ?? throw new MissingMemberException("there is no tutorial to play");
}
