/*
 * Handles one tile of the board, from its number card to the symbol below. A tap is accepted once
 * and raised through OnTileRevealed; the listener then sets the symbol and picks reveal or
 * revealJackpot, which both begin with Lift. Tiles nobody tapped go through outro instead. In the
 * end the number card is inactive and the symbol stays, ready for match.
 */
using System.Numerics;

namespace Ridar;

/// <summary>A tile of the board: a number that flies off and leaves a symbol.</summary>
public sealed class VuzavoviKrandelTile : MonoVuzavovi
{
    const float PulseTime = 0.35f, GlintPlace = 125;

    [Field] Text _tileNumberText;
    [Field] Image _tileSymbolImage;

    /// <summary>What covers the symbol.</summary>
    [Field] SceneObject _numberCardTransform;
    [Field] SceneObject _matchGlint;
    [Field] Group _matchGlow, _jackpotRevealGlow;
    [Field] Particles _revealBurst;

    /// <summary>Of the three symbols.</summary>
    [Field] List<Sound> _revealSfx;
    [Field] float _revealJumpHeight = 50, _revealJumpXOffset = 50;

    SceneObject _animationParent = null!;
    /// <summary>
    /// Kept so that isPulsing can report it and Lift can stop it.
    /// </summary>
    Sequence _idleAnimation;

    public event Action<VuzavoviKrandelTile>? OnTileRevealed;

    public bool isRevealed { get; private set; }
    public bool isPulsing => _idleAnimation.IsPlaying;

    public void initialize(int number, SceneObject animationParent)
    {
        _animationParent = animationParent;
        _tileNumberText.Value = Helpers.Number(number);
        _tileNumberText.Object.Scale = default;
        (_matchGlow.Alpha, _jackpotRevealGlow.Alpha) = (0, 0);
        // The glint waits 125 to the left; match sweeps it to 125 on the right.
        _matchGlint.Offset = new(-GlintPlace, 0);
    }

    public Tween showNumber() => _tileNumberText.Object.ScaleTo(1, 0.5f).Ease(AnimationEase.EaseInOutElastic1);

    public void tapTile()
    {
        if (isRevealed)
            return;
        // Set before the event, so a listener that looks for hidden tiles no longer finds this
        // one, and a second tap is dropped.
        isRevealed = true;
        Get<Button>()!.Interactable = false;
        OnTileRevealed?.Invoke(this);
    }

    public void setSymbol(int tile) => Helpers.SetContent(_tileSymbolImage, TypeSelect.Select("krandel_tiles", tile)!.getRaw("sprite"));

    public void pulse() => _idleAnimation = new Sequence().Owner(this)
        .Append(_tileNumberText.Object.ScaleTo(1.1f, PulseTime).Ease(Ease.OutBack)).Append(_tileNumberText.Object.ScaleTo(1, PulseTime).Ease(Ease.OutBack));

    /// <summary>
    /// The shared start of both reveals. The pulse is stopped first, then the card moves to the
    /// common parent without a jump, so that it can fly free of its tile. Symbol ids count from 1
    /// and the sounds from 0: symbol 3 plays clip 2.
    /// </summary>
    Sequence Lift(int tile) => new Sequence().Owner(this).Append(() =>
    {
        _idleAnimation.Kill();
        _numberCardTransform.SetParent(_animationParent, keepPlace: true);
        SoundPlayer.PlaySoundClip(_revealSfx[tile - 1]);
        _revealBurst.Restart();
    });

    /// <summary>The number spins away to below the stage.</summary>
    public Sequence reveal(int tile, SceneObject target)
    {
        // Read while the sequence is built. Lift keeps the card's place when it changes parent, so
        // the path still starts there. With both offsets at 50, a card at (0, 0) rises through
        // (-50, 50) and ends at X -100, at the height of the target.
        Vector3 place = _numberCardTransform.WorldPosition;
        return Lift(tile).Append(_numberCardTransform.TurnTo(360, 1)).Insert(0.01f, _numberCardTransform.FlyAlong(
            [
                place, place + new Vector3(-_revealJumpXOffset, _revealJumpHeight, 0),
                place with { X = place.X - 2 * _revealJumpXOffset, Y = target.WorldPosition.Y },
            ], 1).Ease(Ease.InSine))
            .Append(() => _numberCardTransform.Active = false);
    }

    /// <summary>A jackpot flies to its place above the board.</summary>
    public Sequence revealJackpot(int tile, SceneObject slot)
    {
        // Lit at once, then fading over a second, so the glow outlasts the half-second flight.
        _jackpotRevealGlow.Alpha = 1;
        return Lift(tile).Append(_numberCardTransform.TurnTo(360, 0.5f)).Insert(0.01f, _numberCardTransform.LeapTo(slot.WorldPosition, 120, 0.5f))
            .Insert(0, _jackpotRevealGlow.FadeTo(0, 1).Ease(Ease.OutCubic))
            .Append(() => _numberCardTransform.Active = false);
    }

    /// <summary>
    /// The glint takes one second, as long as the two halves of the swell.
    /// </summary>
    public Sequence match() => new Sequence().Owner(this).Append(() => _matchGlow.Alpha = 1)
        .Append(Object.ScaleTo(1.2f, 0.5f).Ease(Ease.InOutCubic)).Append(Object.ScaleTo(1, 0.5f).Ease(Ease.InOutCubic)).Insert(0, _matchGlint.OffsetTo(new(GlintPlace, 0), 1));

    /// <summary>What nobody has tapped falls off in the end.</summary>
    public Sequence outro(SceneObject target)
    {
        // Marks the tile before anything plays, so a tap during the fall is ignored and no symbol
        // is taken twice for it.
        isRevealed = true;
        // The card hops up by 20 from this height before it drops to the target's.
        float height = _numberCardTransform.WorldPosition.Y;
        return new Sequence().Owner(this).Append(() => _numberCardTransform.SetParent(_animationParent, keepPlace: true)).Append(_numberCardTransform.FlyYTo(height + 20, 0.1f))
            .Append(_numberCardTransform.FlyYTo(target.WorldPosition.Y, 0.5f).Ease(Ease.InQuad)).Insert(0, _numberCardTransform.TurnTo(15, 0.25f))
            .Append(() => _numberCardTransform.Active = false);
    }

    protected override void OnDestroy()
    {
        Tweens.Kill(this);
        base.OnDestroy();
    }
}
