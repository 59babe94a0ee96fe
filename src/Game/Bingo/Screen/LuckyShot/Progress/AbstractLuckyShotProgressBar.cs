namespace Ridar;

/// <summary>One whose progress is a bar.</summary>
public abstract class AbstractLuckyShotProgressBar : AbstractVuzavoviLuckyShotPostgameProgress
{
    [Field] protected SharedProgressBar _progressBar;

    /// <summary>Lights up when something is added.</summary>
    [Field] Shape _progressBarBack;
    [Field] protected float _progressFillDuration = 0.3f, _progressFlashDuration = 0.25f;

    protected Sequence Fill(float share) => new Sequence().Owner(this)
        .Append(_progressBar.DOFillAmount(Math.Clamp(share, 0, 1), _progressFillDuration)).Join(_progressBarBack.DOFlashWhite(_progressFlashDuration));
}
