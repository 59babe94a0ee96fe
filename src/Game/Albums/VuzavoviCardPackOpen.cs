/*
 * Shows one card of a pack, from floating face down to leaving the screen. `setToken` comes first,
 * since `rarity` and the glows read `collectable`. A tap raises only `onTap`; turning the card is
 * a separate call to `flip`, which moves `flipState` forward and swaps back for face halfway. The
 * card then leaves through `doNewCardAnimation`, into its set, or through `convert`, as stars.
 * Float, flip and flight move the same `_contentTransform` and are owned by the card, so
 * `OnDestroy` can end them together.
 */
using System.Numerics;

namespace Ridar;

/// <summary>A card out of a pack. It floats face down until it is turned, and shines when it is new.</summary>
public sealed class VuzavoviCardPackOpen : MonoVuzavovi
{
    public enum FlipStates { Facedown = 0, FlipRequested = 1, FlipAnimationStarted = 2, FlipAnimationComplete = 3 }

    const int Rare = 4;
    const float FlipTime = 0.3f, FloatHeight = 10, FlyTime = 0.6f, LandingScale = 0.33f;

    [Field] VuzavoviEventHyperFrameDetails _subVuzavovi;
    [Field] SceneObject _contentTransform, _cardBack;

    /// <summary>Around rare cards, also while they lie face down.</summary>
    [Field] SceneObject _4starGlow, _5starGlow;

    /// <summary>Says whether it is a new one.</summary>
    [Field] SceneObject _newTag;
    [Field] Particles _newEffect, _rareFlipEffect;
    [Field] Sound? _revealFlipSfx, _newSfx, _rareSfx;

    Sequence _flipSequence, _floatAnimation;
    bool _tapped;

    /// <summary>The first tap.</summary>
    public event Action<VuzavoviCardPackOpen>? onTap;
    public event Action<VuzavoviCardPackOpen>? onFlipComplete;

    public TypeRow collectable { get; private set; } = null!;
    public bool isDuplicateCard { get; private set; }
    public FlipStates flipState { get; private set; }
    public int rarity => collectable.getInt("rarity");

    /// <param name="token">What the pack has paid.</param>
    public void setToken(VexmorMLLeafCell token, bool isDuplicate)
    {
        (collectable, isDuplicateCard) = (TypeSelect.Select(token.rowSet, token.rowKey)!, isDuplicate);
        // This ends in `detectState`, which picks the look by the amount the player has. The
        // `show` after it forces the owned look, so the two can't change places.
        _subVuzavovi.setCollectable(collectable, allowUnlock: false);
        _subVuzavovi.show(owned: true);
        _4starGlow.Active = rarity == Rare;
        _5starGlow.Active = rarity > Rare;
        _newTag.Active = false;
        if (isDuplicate)
            toState<StateDuplicate>();
        else
            toState<StateNew>();
    }

    public void tapReveal()
    {
        if (_tapped)
            return;
        // Set before the event goes out, so a tap that arrives while a listener runs is ignored
        // too.
        _tapped = true;
        onTap?.Invoke(this);
    }

    /// <summary>Turns it over, once.</summary>
    /// <param name="shaken">Trembles when the card is rare.</param>
    public Sequence flip(SceneObject? shaken, float delay = 0)
    {
        // Whoever asks again gets the sequence of the first turn and starts no second one. Only
        // `killFlipSequence` puts the state back to `Facedown`.
        if (_flipSequence.IsAlive || flipState != FlipStates.Facedown)
            return _flipSequence;
        // Holds for as long as `delay` lasts. The first callback ends it, and with it the chance
        // to take the turn back.
        flipState = FlipStates.FlipRequested;
        return _flipSequence = new Sequence().Owner(this).AppendInterval(delay)
            .Append(() =>
            {
                flipState = FlipStates.FlipAnimationStarted;
                SoundPlayer.PlaySoundClip(_revealFlipSfx);
            })
            .Append(_contentTransform.TurnTo(new Vector3(0, 90, 0), FlipTime / 2).Ease(Ease.InSine))
            .Append(() => Reveal(shaken))
            .Append(_contentTransform.TurnTo(Vector3.Zero, FlipTime / 2).Ease(Ease.OutSine))
            .Append(() =>
            {
                flipState = FlipStates.FlipAnimationComplete;
                onFlipComplete?.Invoke(this);
            });
    }

    void Reveal(SceneObject? shaken)
    {
        // Runs when the card stands edge-on at 90 degrees, so the swap isn't seen. The jump to -90
        // lets the second half go on to 0 with the face the right way round; going back from 90
        // would look like the card closing again. Each half takes 0.15 s.
        _cardBack.Active = false;
        _contentTransform.Angles = new(0, -90, 0);
        if (rarity >= Rare)
        {
            SoundPlayer.PlaySoundClip(_rareSfx);
            _rareFlipEffect.Restart();
            shaken?.ShakePosition(new(10, 10, 0), 0.15f, 30);
        }
        if (!isDuplicateCard)
        {
            SoundPlayer.PlaySoundClip(_newSfx);
            _newEffect.Restart();
        }
        _newTag.Active = true;
        // Starts from nothing, so that the tag pops up to its full size.
        _newTag.Scale = default;
        _ = _newTag.ScaleTo(1, 0.4f).Ease(Ease.OutBack).Owner(this);
    }

    /// <summary>Takes back a turn that still waits for its time.</summary>
    public void killFlipSequence()
    {
        if (flipState != FlipStates.FlipRequested)
            return;
        // Past `FlipRequested` the turn is already visible and runs to its end. Going back to
        // `Facedown` lets `flip` be called again.
        _flipSequence.Kill();
        flipState = FlipStates.Facedown;
    }

    public void startFloatAnimation(float delay)
    {
        // Height is measured from where the card lies at this call: from 40 it sways between 40
        // and 50, one second each way, until it is stopped. Place the card before calling.
        float rest = _contentTransform.Position.Y;
        _floatAnimation = new Sequence().Owner(this).AppendInterval(delay).Append(_contentTransform.MoveYTo(rest + FloatHeight, 1).Ease(Ease.InOutSine).Loops(-1, LoopKind.YoYo));
    }

    public void stopFloatAnimation() => _floatAnimation.Kill();

    /// <summary>Flies into its set. Ends when that has counted it.</summary>
    public Task doNewCardAnimation(VuzavoviSeasonsCollectionToast set)
    {
        // The float would go on moving the content's height against the leap.
        stopFloatAnimation();
        _newTag.Active = _4starGlow.Active = _5starGlow.Active = false;
        return Await.Callback(done => new Sequence().Owner(this)
            .Append(_contentTransform.LeapTo(new(set.Object.WorldRect.Center, 0), 160, FlyTime).Ease(Ease.InQuad))
            .Join(_contentTransform.ScaleTo(LandingScale, FlyTime).Ease(Ease.InQuad))
            .Append(() =>
            {
                _contentTransform.Active = false;
                // `done` goes on to the set, so the task ends after the set's bounce, or its
                // finale, and not at the landing.
                set.hitBounce(done);
            }));
    }

    /// <summary>Bursts into stars, which fly on.</summary>
    public void convert(int stars, SceneObject to, Action landed)
    {
        const int MostStars = 8;
        stopFloatAnimation();
        // Half as many stars fly as are paid, within 1 to 8: 1 gives 1, 10 gives 5, 40 gives 8.
        ABAnimation.BurstArc(new(), "kit/star", _contentTransform, to, Math.Clamp(stars / 2, 1, MostStars), 0.5f, 0.04f, 0.4f, 110, 20,
            onDestroy: ABAnimation.Ringing(), onFirst: landed);
        _ = _contentTransform.ScaleTo(0, 0.25f).Ease(Ease.InBack).Owner(this);
    }

    protected override void OnDestroy()
    {
        // Ends the endless float and waiting callbacks, which would otherwise reach a card that is
        // gone.
        Tweens.Kill(this);
        base.OnDestroy();
    }

    public sealed class StateNew : MonoState;
    public sealed class StateDuplicate : MonoState;
}
