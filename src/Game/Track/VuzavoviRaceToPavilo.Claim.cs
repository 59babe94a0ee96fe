/*
 * Takes a prize and draws each stage of it. claimNode enters StateLoading, sends the claim and
 * plays the unlock animation meanwhile, then waits for the reply and shows what was paid. It
 * doesn't leave StateLoading itself: the caller runs determineState afterwards, which picks
 * StateComplete, StateActive or StateLocked, and leaving StateLoading puts back what the animation
 * moved.
 */
using System.Numerics;

namespace Ridar;

// How it is taken, and what it looks like before and after.
public partial class VuzavoviRaceToPavilo
{
    const float FillTime = 0.5f, OpensAt = 0.75f, SwellTime = 0.25f, SettleTime = 0.5f, Swell = 1.25f, Beat = 1.05f, BeatTime = 0.5f, DimLight = 0.5f, LookTime = 0.5f;

    /// <summary>The level, which flies to the lock and opens it.</summary>
    [Field] SceneObject? _levelHolder;
    [Field] SceneObject? _spinLoader;
    [Field] Particles? _unlockParticles;
    [Field] Sound? _unlockSfx;

    /// <summary>The player has come here and takes it. False when the server doesn't give it; it can be tried again then.</summary>
    public virtual async Task<bool> claimNode()
    {
        // Without an exchangeable prize nothing is sent; the result is true only if the prize is
        // claimed already.
        if (exchangeNode is not { } prize || !prize.isExchangeable())
            return exchangeNode?.claimed == true;
        using Held numbers = Held.By(this, MonoShared.PauseUpdates(-1));
        // Must come before the animation, because entering the state notes where the level stands
        // before it flies off.
        toState<StateLoading>();
        // Not awaited yet, so that request and animation overlap; the spinner appears only if the
        // reply is still out when the animation ends.
        Task<ServerRequest> claim = Claim(prize);
        await playUnlockAnimation();
        if (Exists(this))
            _spinLoader?.Active = !claim.IsCompleted;
        ServerRequest reply = await claim;
        if (Exists(this))
            _spinLoader?.Active = false;
        if (!ModalMessage.TellsRefusal(reply) && Exists(this))
        {
            _checkmark?.Alpha = 1;
            await new Sequence().Owner(this).Append(_checkmark?.Object.PunchScale(new(Swell), SettleTime, 1) ?? default).AppendInterval(LookTime);
            if (Helpers.ServerRequestPayout(reply) is { tokens.Count: > 0 } paid)
                await ModalItemsReceived.Make(paid, numbers.HandOver());
        }
        // Reached even when this object was destroyed during the waits, so the caller still learns
        // the outcome.
        return reply.wasSuccessful;

        static async Task<ServerRequest> Claim(ExchangeNode prize) => await prize.claim();
    }

    /// <summary>The lock springs open, and the prize comes to light.</summary>
    public Sequence playUnlockAnimation()
    {
        Sequence all = new Sequence().Owner(this).AppendSound(_unlockSfx).Insert(OpensAt, () =>
        {
            _unlockParticles?.Restart();
            if (_levelHolder != null)
                ABAnimation.bezierTweenTransform(_levelHolder, SettleTime, _iconImage?.Object, 0.2f, -2, 0.82f, 0.82f);
            _playerLevelArea?.FadeTo(0, SettleTime);
        });
        if (_lock != null)
            all.Insert(0, _lock.play("unlock"));
        // The picture swells from 0.75 s to 1 s, lights up at its largest, and settles by 1.5 s.
        if (_iconImage is { } picture)
            all.Insert(OpensAt, picture.Object.ScaleTo(Swell, SwellTime)).Insert(OpensAt + SwellTime, () => Light(true))
                .Insert(OpensAt + SwellTime, picture.Object.ScaleTo(1, SettleTime).Ease(AnimationEase.EaseOutElastic));
        return all;
    }

    void Light(bool on)
    {
        _iconImage?.setIconColor(on ? Color.White : _dim);
        _iconImage?.setBurstTransparency(on ? 1 : DimLight);
    }

    void Show(bool isTaken)
    {
        Light(isTaken);
        _lock?.Object.Active = !isTaken;
        _checkmark?.Alpha = isTaken ? 1 : 0;
        _playerLevelArea?.Alpha = isTaken ? 0 : 1;
        // Items without a prize have no progress to show, and updateXpProgressBar needs one.
        if (exchangeNode != null)
            updateXpProgressBar(LevelRoad.Experience);
    }

    protected class StateLocked : MonoState<VuzavoviRaceToPavilo>
    {
        public override void enter(Map? parameters = null) => _m.Show(isTaken: false);
    }

    /// <summary>The player has its level.</summary>
    protected sealed class StateActive : StateLocked
    {
        Tween _pulse;

        public override void enter(Map? parameters = null)
        {
            // Still looks locked, since the prize isn't taken yet; only the pulse sets it apart.
            base.enter(parameters);
            _pulse = _m._iconImage?.Object.ScaleTo(Beat, BeatTime).Ease(Ease.InOutSine).Loops(-1, LoopKind.YoYo) ?? default;
        }

        public override void exit()
        {
            base.exit();
            // The pulse loops endlessly and may stop at any size, hence the kill and then the
            // reset to normal scale.
            _pulse.Kill();
            _m._iconImage?.Object.Scale = Vector3.One;
        }
    }

    /// <summary>It is being claimed.</summary>
    sealed class StateLoading : MonoState<VuzavoviRaceToPavilo>
    {
        Vector3 _place;

        public override void enter(Map? parameters = null) => _place = _m._levelHolder?.Position ?? default;

        public override void exit()
        {
            base.exit();
            _m._levelHolder?.Position = _place;
            _m._lock?.skeleton.Play("idle", loop: true);
        }
    }

    sealed class StateComplete : MonoState<VuzavoviRaceToPavilo>
    {
        public override void enter(Map? parameters = null) => _m.Show(isTaken: true);
    }
}
