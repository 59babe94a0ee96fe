namespace Ridar;

/// <summary>A peg of the board. Chips fall from it to the left or to the right one below.</summary>
public sealed class VuzavoviZobrikPeg : MonoVuzavovi
{
    [Field] Sound _hitSfx;

    public VuzavoviZobrikPeg? leftChildPeg { get; set; }
    public VuzavoviZobrikPeg? rightChildPeg { get; set; }

    /// <summary>A prize lies below it.</summary>
    public bool isFinal => leftChildPeg == null && rightChildPeg == null;

    /// <summary>It swells a little when a chip hits it, and clicks.</summary>
    public void Hit()
    {
        SoundPlayer.PlaySoundClip(_hitSfx, pitch: Rng.Float(0.85f, 1.2f));
        Tweens.Kill(Object);
        Object.Scale = new(1.35f);
        _ = Object.ScaleTo(1, 0.25f);
    }
}
