/*
 * Shows a symbol that stays dimmed until reveal lights it, and swells once in match when its prize
 * is won.
 */
namespace Ridar;

/// <summary>One of the symbols that a prize asks for.</summary>
public sealed class VuzavoviKrandelPayoutTile : MonoVuzavovi
{
    const float Time = 0.6f;

    [Field] SceneObject _tileBackground;
    [Field] Group _dim;
    [Field] Particles _revealSparkle;
    [Field] Image _symbol;

    public void setSymbol(int tile) => Helpers.SetContent(_symbol, TypeSelect.Select("krandel_tiles", tile)!.getRaw("sprite"));

    /// <summary>
    /// Dim, scale and sparkle change inside the callback, so they wait until the sequence plays;
    /// the background then shrinks from 1.2 back to 1.
    /// </summary>
    public Sequence reveal() => new Sequence().Owner(this).Append(() =>
    {
        _dim.Alpha = 0;
        _tileBackground.Scale = new(1.2f);
        _revealSparkle.Restart();
    }).Append(_tileBackground.ScaleTo(1, Time));

    public Sequence match() => new Sequence().Owner(this)
        .Append(_tileBackground.ScaleTo(1.2f, Time).Ease(Ease.InOutCubic)).Append(_tileBackground.ScaleTo(1, Time).Ease(Ease.InOutCubic));
}
