/*
 * Slides the track in, plays what has changed on it and closes by itself after a reading time.
 * make waits for the claim before it calls playProgressAnimation, because the prizes still hold
 * the state from before the claim and the difference is what gets animated. If the last prize
 * shown is newly claimed, the token's fall is added at the end.
 */
using System.Numerics;

namespace Ridar;

/// <summary>
/// The lucky shots' track, from the side of the room: what is due is claimed, and a gumball token that was won drops into its machine.
/// It goes by itself, or with a tap.
/// </summary>
public sealed class ModalLuckyShotMilestonePostGame : MonoModal
{
    const float Outside = 650, Rest = 0.25f;

    [Field] SharedLuckyShotMilestone _milestoneDisplay;
    [Field] SceneObject _container;
    [Field] float _containerTweenDuration = 0.5f, _progressTweenDuration = 0.5f, _gumballTokenTweenDuration = 0.5f, _readingTime = 5;
    [Field] AnimationSequenceSkeleton _gumballTokenAnimation, _gumballMachineStandard, _gumballMachineBonus;
    [Field] Sound _tokenTweenSFX;

    public static Task Make(Action<ModalLuckyShotMilestonePostGame>? initialization = null, string prefabKey = "modal_lucky_shot_milestone_post_game") =>
        Make<ModalLuckyShotMilestonePostGame>(initialization, prefabKey);

    public override async void make()
    {
        base.make();
        _container.Offset = new Vector2(Outside, 0);
        _gumballTokenAnimation.Object.Active = false;
        // The display destroys itself when it is created while the track is locked, and then there
        // is nothing to show.
        if (!Exists(_milestoneDisplay))
        {
            close();
            return;
        }
        (_gumballMachineStandard.Object.Active, _gumballMachineBonus.Object.Active) = (!_milestoneDisplay.isBonusToken, _milestoneDisplay.isBonusToken);
        // The reply isn't looked at: what plays next depends on the milestones themselves. A claim
        // already under way from the progress bar is shared.
        if (_milestoneDisplay.milestone.claimable)
            await LuckyShotTrack.Claim();
        // The modal may have been closed during the wait.
        if (!IsClosed)
            _ = playProgressAnimation();
    }

    public Sequence playProgressAnimation()
    {
        Sequence progress = _milestoneDisplay.playProgress(_progressTweenDuration);
        // Places that aren't needed are inactive, so the last active one is the end of the
        // stretch.
        VuzavoviLuckyShotMilestone last = _milestoneDisplay.milestoneVuzavovis.Last(static one => one.Object.Active);
        bool hasToken = last.isNewlyClaimed;
        foreach (VuzavoviLuckyShotMilestone prize in _milestoneDisplay.milestoneVuzavovis)
            progress.Insert(_progressTweenDuration / 2, prize.tryPlayClaimedAnimation());
        if (hasToken)
            progress.Append(playGumballTokenClaimAnimations());
        // With the defaults: 0.5 seconds to slide in, 0.25 of rest, the progress, then 5 to read.
        return new Sequence().Owner(this).Append(_container.OffsetXTo(0, _containerTweenDuration).Ease(Ease.OutBack)).AppendInterval(Rest)
            .Append(progress).AppendInterval(_readingTime).Append(close);
    }

    public Sequence playGumballTokenClaimAnimations()
    {
        SceneObject token = _gumballTokenAnimation.Object;
        // Taken once, so that the flip and the machine are of the same kind.
        bool bonus = _milestoneDisplay.isBonusToken;
        float half = _gumballTokenTweenDuration / 2;
        return new Sequence().Owner(this).Append(() =>
        {
            (token.Active, token.Scale) = (true, default);
            _gumballTokenAnimation.skeleton.Play(bonus ? "bonus_flip" : "normal_flip", loop: true);
        }).AppendSound(_tokenTweenSFX)
            .Append(token.OffsetXTo(0, _gumballTokenTweenDuration)).Join(token.OffsetYTo(0, _gumballTokenTweenDuration).Ease(Ease.OutSine))
            .Join(new Sequence().Append(token.ScaleTo(1, half)).Append(token.ScaleTo(0, half)))
            .Append(() =>
            {
                token.Active = false;
                (bonus ? _gumballMachineBonus : _gumballMachineStandard).skeleton.Play("add");
            });
    }

    protected override void OnDestroy()
    {
        // Stops the sequences owned by this modal, so that none of their callbacks, such as close,
        // comes after it is gone.
        Tweens.Kill(this);
        base.OnDestroy();
    }
}
