namespace Ridar;

/// <summary>The badge of an event's picture in the choice of rooms, which rises with each picture.</summary>
public sealed class PregamePuzzlePiece : MonoStateMachine
{
    const float GlintEnd = 200;

    [Field] List<Image> _rankIcons = [], _glints = [], _sparkles = [];

    public Sequence puzzlePrestigeUpReaction(Action updateDisplay)
    {
        Sequence sequence = new Sequence().Owner(this).Append(updateDisplay).Insert(0, Object.PunchScale(new(-0.2f, -0.2f, 0), 0.7f, 1, 0.25f));
        foreach (Image icon in _rankIcons)
            sequence.Insert(0, icon.DOFlashWhite(0.5f).Ease(Ease.Linear));
        foreach (Image glint in _glints)
            sequence.Insert(0.5f, glint.Object.OffsetXTo(GlintEnd, 0.5f));
        foreach (Image sparkle in _sparkles)
            sequence.Insert(0, sparkle.Object.ScaleTo(1, 0.25f)).Insert(0.25f, sparkle.Object.ScaleTo(0, 0.25f));
        return sequence;
    }
}
