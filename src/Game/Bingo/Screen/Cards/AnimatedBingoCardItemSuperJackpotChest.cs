/*
 * Brings in a chest with two rings and sparkles, and takes it away with a burst of light. OnCreate
 * shrinks these three images to nothing, so that the sequences can grow them. Both overrides
 * replace the base method without calling it, so they repeat the steps they need, down to the
 * final Destroy.
 */
namespace Ridar;

/// <summary>The greatest chest comes and goes with more of everything.</summary>
public sealed class AnimatedBingoCardItemSuperJackpotChest : AnimatedBingoCardItem
{
    [Field] Image _purplePopCircle, _whitePopCircle, _lightBurst;
    [Field] Particles _sparkleParticles;

    protected override void OnCreate() => _purplePopCircle.Object.Scale = _whitePopCircle.Object.Scale = _lightBurst.Object.Scale = default;

    public override Sequence animateIn()
    {
        Sequence sequence = new Sequence().Owner(this).Append(() =>
        {
            Cell.ShowItem();
            // animateItemIn leaves the item at scale 0, and no tween here grows it.
            Object.Scale = new(1);
            setImageOpaque();
            _sparkleParticles.Restart();
        }).Append(icon!.DOFlashWhite(0.5f)).Join(_animatedCard!.Object.ShakePosition(new(3, 3, 0), 0.15f)).Append(Cell.animatePrizesBehindNumbers());
        Pop(_purplePopCircle, 0);
        Pop(_whitePopCircle, 0.1f);
        return sequence.Insert(0.2f, RestartParticles);

        // Times count from the sequence's start: the white ring begins at 0.1 s and is gone at 1
        // s.
        void Pop(Image circle, float at) => sequence.Insert(at, circle.Object.ScaleTo(1, 0.9f).Ease(Ease.OutCubic)).Insert(at, circle.FadeTo(0, 0.9f).Ease(Ease.Linear));
    }

    public override Sequence animateCollected(Action start)
    {
        iconCanvas.Alpha = 1;
        _lightBurst.Color = Color.White;
        Sequence sequence = new Sequence().Owner(this).Append(() =>
        {
            LeaveCell(start);
            _sparkleParticles.Restart();
        });
        ShowCollected(sequence);
        sequence.Insert(0, _lightBurst.Object.ScaleTo(1, 0.1f).Ease(Ease.OutCubic)).Insert(0.5f, _lightBurst.FadeTo(0, 0.5f));
        if (!_animatedCard!.isNavigationCard)
            sequence.Insert(0, () => RaisePayout(1));
        return sequence.Append(Object.Destroy);
    }
}
