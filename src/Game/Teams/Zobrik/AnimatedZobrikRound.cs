/*
 * Displays one round of the peg board as a payout, a progress bar and a count, with a lock or a
 * completed mark laid over them. init must come first, as it stores the target that the count and
 * the bar are measured against. The other public methods return sequences, which the caller can
 * extend and wait for.
 */
namespace Ridar;

/// <summary>A round of the peg board: how many chips it takes, how many of them have fallen, and what it gives. The next one is locked.</summary>
public sealed class AnimatedZobrikRound : MonoVuzavovi
{
    const float FillTime = 0.5f, PulseTime = 0.15f, ReadTime = 0.6f, FadeTime = 0.3f, ComeTime = 0.7f;

    [Field] Group _completedCanvas, _lockCanvas, _baseCanvas;
    [Field] MLDisplay _mlDisplay;
    [Field] Image _progressBar;
    [Field] Text _progressText;
    [Field] TextLocalized _title;
    [Field] SceneObject _progressIcon;
    [Field] Sound? _unlockSfx, _completeSfx;

    int _roundTarget;

    public void init(TypeRow round, int progress, bool isLocked)
    {
        _roundTarget = round.getInt("target");
        _mlDisplay.fillDisplay(round.getVXM("payout_ml", Helpers.GetEconomyMultiplier("teams_zobrik_payout_multiplier")));
        _title.apply(_roundTarget);
        ShowProgress(progress);
        // Set at once here, while updateProgress moves the bar there over time.
        _progressBar.Filled = Share(progress);
        (_baseCanvas.Alpha, _lockCanvas.Alpha, _completedCanvas.Alpha) = (isLocked ? 0.35f : 1, isLocked ? 1 : 0, 0);
    }

    /// <summary>So many chips have fallen now.</summary>
    public Sequence updateProgress(int progress) => new Sequence().Owner(this).Append(() => ShowProgress(progress))
        .Append(_progressIcon.ScaleTo(1.6f, PulseTime)).Append(_progressIcon.ScaleTo(1, PulseTime))
        .Insert(0, _progressBar.FillTo(Share(progress), FillTime).Ease(Ease.OutSine)).AppendInterval(ReadTime);

    /// <summary>
    /// Fills the bar to the target first. The mark is made visible just before it grows from
    /// nothing, because init leaves it transparent.
    /// </summary>
    public Sequence playCompleteAnimation() => new Sequence().Owner(this).Append(updateProgress(_roundTarget)).AppendSound(_completeSfx)
        .Append(() => _completedCanvas.Alpha = 1).Append(_completedCanvas.Object.ScaleTo(0, ComeTime).From().Ease(Ease.OutElastic)).Join(_baseCanvas.FadeTo(0.35f, FadeTime));

    /// <summary>
    /// The lock swells while it fades, and its scale is put back afterwards, since init restores
    /// only the alpha.
    /// </summary>
    public Sequence playUnlockAnimation() => new Sequence().Owner(this).AppendSound(_unlockSfx)
        .Append(_lockCanvas.Object.ScaleTo(1.5f, FadeTime)).Join(_lockCanvas.FadeTo(0, FadeTime)).Join(_baseCanvas.FadeTo(1, FadeTime))
        .Append(() => _lockCanvas.Object.Scale = System.Numerics.Vector3.One).AppendInterval(ReadTime);

    /// <summary>
    /// Surplus chips are cut off: 12 of 10 reads 10/10.
    /// </summary>
    void ShowProgress(int progress) => _progressText.Value = $"{Helpers.Number(Math.Min(progress, _roundTarget))}/{Helpers.Number(_roundTarget)}";

    /// <summary>
    /// The cast keeps the fraction: 3 of 4 gives 0.75, where whole numbers would give 0.
    /// </summary>
    float Share(int progress) => Math.Min(1, progress / (float)_roundTarget);

    protected override void OnDestroy()
    {
        Tweens.Kill(this);
        base.OnDestroy();
    }
}
