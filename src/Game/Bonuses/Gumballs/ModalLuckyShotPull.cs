/*
 * Plays one pull of the gumball machine, from the token to the prizes. make asks Affordable for a
 * claimable pull, bonus first, and keeps it in _pull; state, machine, animations and reward list
 * all follow from that one node. tapPull claims it from the server before the animation runs, then
 * opens the window of received items and closes this one. A refusal puts the button and the idle
 * token back for another try.
 */
using System.Numerics;

namespace Ridar;

/// <summary>The gumball machine: a token that was won with lucky shots goes in, one of many prizes comes out. There is a better machine for better tokens.</summary>
public sealed class ModalLuckyShotPull : MonoModal
{
    public const int StandardPullNode = 1, BonusPullNode = 2;

    const float Beginning = 0.25f;

    /// <summary>What may come out.</summary>
    [Field] MLDisplay _rewardsDisplay;
    [Field] SceneObject _pullButton;
    [Field] AnimationSequenceSkeleton _gumballMachineStandard, _gumballMachineBonus, _gumballTokenAnimation;

    /// <summary>They come from below.</summary>
    [Field] SceneObject _gumballMachineHolder, _rewardsHolder;
    [Field] SceneObject _gumballTokenTransform, _gumballTokenTargetTransform;
    [Field] float _introAnimDuration = 0.5f, _introAnimDelay = 0.25f, _gumballTokenTweenDuration = 0.5f;

    /// <summary>
    /// Set by make only when a pull is affordable; IsBonus and Machine read it and must not be used
    /// before.
    /// </summary>
    ExchangeNode _pull = null!;

    bool IsBonus => _pull.typeId == BonusPullNode;
    AnimationSequenceSkeleton Machine => IsBonus ? _gumballMachineBonus : _gumballMachineStandard;

    /// <summary>The pull that the player has a token for, the better one first.</summary>
    static ExchangeNode? Affordable => new[] { BonusPullNode, StandardPullNode }
        .Select(Exchanges.Get(Constants.ExchangeIds.LuckyShotPulls).getNode).FirstOrDefault(static pull => pull?.isClaimable() == true);

    public static bool HasGumballToken() => Affordable != null;

    public static Task Make(Action<ModalLuckyShotPull>? initialization = null, string prefabKey = "modal_lucky_shot_pull") => Make<ModalLuckyShotPull>(initialization, prefabKey);

    public override void make()
    {
        base.make();
        if (Affordable is not { } pull)
        {
            // The token may be gone between a check of HasGumballToken and this point; the window
            // then closes without a pull.
            close();
            return;
        }
        _pull = pull;
        toState(IsBonus ? typeof(StateBonus) : typeof(StateStandard));
        (_gumballMachineBonus.Object.Active, _gumballMachineStandard.Object.Active) = (IsBonus, !IsBonus);
        _rewardsDisplay.fillDisplay(parsePossiblePayouts(TypeSelect.Select(IsBonus ? "lucky_shot_pull_rewards_bonus" : "lucky_shot_pull_rewards_standard")!.rows));
        Wait();
        introAnimation();
    }

    /// <summary>One beside the other: a sum of them would promise too much.</summary>
    public static VexmorMLNode parsePossiblePayouts(IEnumerable<TypeRow> rows) =>
        Helpers.ParseExpirableTokens(VexmorML.Make(rows.SelectMany(static row => (List<object?>)row.getVXM("payout_ml").asArray()).ToList()));

    void Wait() => _gumballTokenAnimation.skeleton.Play(IsBonus ? "bonus_idle" : "normal_idle", loop: true);

    Sequence introAnimation()
    {
        // Both holders are moved down first and their targets computed from the moved place, so
        // they end where the layout has them: a machine at 0 goes to -1000 and back to 0. With the
        // defaults the machine rises from 0 to 0.5 and the rewards from 0.25 to 0.75.
        _gumballMachineHolder.Offset += new Vector2(0, -1000);
        _rewardsHolder.Offset += new Vector2(0, -600);
        return new Sequence().Owner(this)
            .Append(_gumballMachineHolder.OffsetYTo(_gumballMachineHolder.Offset.Y + 1000, _introAnimDuration).Ease(Ease.OutBack))
            .Insert(_introAnimDelay, _rewardsHolder.OffsetYTo(_rewardsHolder.Offset.Y + 600, _introAnimDuration).Ease(Ease.OutBack))
            .Insert(Beginning, () => Machine.skeleton.Play("intro"));
    }

    public async void tapPull()
    {
        using Held taps = Hold();
        _pullButton.Active = false;
        _gumballTokenAnimation.skeleton.Play(IsBonus ? "bonus_flip" : "normal_flip", loop: true);
        ServerRequest reply = await _pull.claim();
        if (ModalMessage.TellsRefusal(reply))
        {
            if (IsClosed)
                return;
            _pullButton.Active = true;
            Wait();
            return;
        }
        using Held numbers = Held.By(this, MonoShared.PauseUpdates());
        // The claim has gone through by now, so a closed window skips only the animation and the
        // prizes are still shown.
        if (!IsClosed)
            await doPullAnimation();
        // Released early, or the taps would be held until the method ends, through the whole
        // window of prizes.
        taps.Dispose();
        await ModalItemsReceived.Make(Helpers.ServerRequestPayout(reply), numbers.HandOver());
        close();
    }

    /// <summary>The token goes into the slot, the knob turns, and a ball falls out.</summary>
    Sequence doPullAnimation()
    {
        SceneObject token = _gumballTokenTransform;
        // The token's offsets now count from the target, so moving both to 0 brings it into the
        // slot. With 0.5 in all it grows to scale 2 for 0.25 and shrinks to nothing for 0.25.
        token.SetParent(_gumballTokenTargetTransform, keepPlace: true);
        float half = _gumballTokenTweenDuration / 2;
        return new Sequence().Owner(this)
            .Append(token.OffsetXTo(0, _gumballTokenTweenDuration)).Join(token.OffsetYTo(0, _gumballTokenTweenDuration).Ease(Ease.OutSine))
            .Join(new Sequence().Append(token.ScaleTo(2, half)).Append(token.ScaleTo(0, half)))
            .Append(() => token.Active = false).Append(Machine.play("redeem"));
    }

    protected override void OnDestroy()
    {
        Tweens.Kill(this);
        base.OnDestroy();
    }

    sealed class StateStandard : MonoState;

    sealed class StateBonus : MonoState;
}
