/*
 * Shows one of four ranks as a state of the badge, and builds the animation for a rise in rank.
 * showRank switches the state at once; puzzlePrestigeUpReaction leaves the switch to the action it
 * is given, and returns the sequence so that callers can add to it or wait for it.
 */
namespace Ridar;

/// <summary>The badge of an event's picture, from bronze to diamond. It rises with each picture.</summary>
public sealed class PregamePuzzlePiece : MonoStateMachine
{
    const float GlintWay = 200;

    /// <summary>
    /// The order is the rank: showRank(3) takes index 2, StateGold.
    /// </summary>
    static readonly Type[] _ranks = [typeof(StateBronze), typeof(StateSilver), typeof(StateGold), typeof(StateDiamond)];

    [Field] List<Image> _rankIcons = [];
    [Field] List<SceneObject> _glints = [];
    [Field] List<Image> _sparkles = [];

    /// <param name="rank">From 1 on. Others leave the badge as it is.</param>
    public void showRank(int rank)
    {
        if (rank > 0 && rank <= _ranks.Length)
            toState(_ranks[rank - 1]);
    }

    public Sequence puzzlePrestigeUpReaction(Action updateDisplay)
    {
        // updateDisplay goes into an empty sequence and so runs at time 0, together with the punch
        // and the white flash that cover the change.
        Sequence sequence = new Sequence().Owner(this).Append(updateDisplay).Insert(0, Object.PunchScale(new(-0.2f, -0.2f, 0), 0.7f, 1, 0.25f));
        foreach (Image icon in _rankIcons)
            sequence.Insert(0, icon.DOFlashWhite(0.5f).Ease(Ease.Linear));
        // Each glint travels 200 from where it stands, between 0.5 and 1 second, and is then put
        // back by the same distance, so that the next rise starts from the same place.
        foreach (SceneObject glint in _glints)
            sequence.Insert(0.5f, glint.OffsetXTo(glint.Offset.X + GlintWay, 0.5f)).Append(() => glint.Offset = glint.Offset with { X = glint.Offset.X - GlintWay });
        foreach (Image sparkle in _sparkles)
            sequence.Insert(0, sparkle.Object.ScaleTo(1, 0.25f)).Insert(0.25f, sparkle.Object.ScaleTo(0, 0.25f));
        return sequence;
    }

    sealed class StateBronze : MonoState;

    sealed class StateSilver : MonoState;

    sealed class StateGold : MonoState;

    sealed class StateDiamond : MonoState;
}
