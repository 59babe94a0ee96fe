/*
 * Fills a bar towards the next unclaimed milestone and claims as soon as something is claimable.
 * Begin sets up the reward, the empty bar and the machine. After a shot, playProgressAfter either
 * moves the bar or starts Claim, whose reply names the milestones that ShowClaimed goes through
 * one by one. _claiming keeps this component from starting a second claim meanwhile, and
 * _isBonusGumball holds the kind of machine until a token has dropped. tapMachine opens the larger
 * view of the same track and redraws from it afterwards.
 */
using System.Numerics;

namespace Ridar;

/// <summary>The track of prizes for lucky shots. What a shot has earned is claimed at once, and a gumball token falls into its machine.</summary>
public sealed class VuzavoviLuckyShotPostgameProgressMilestone : AbstractLuckyShotProgressBar
{
    const string Failed = "VuzavoviLuckyShotPostgameProgressMilestone Error: Milestone stone claim failed with code ";

    [Field] VuzavoviMLToken _rewardDisplay;
    [Field] float _rewardOneUpTweenDuration = 0.5f, _gumballTokenTweenDuration = 0.5f;
    [Field] AnimationSequenceSkeleton _gumballTokenAnimation, _gumballMachineStandard, _gumballMachineBonus;
    [Field] Sound _tokenTweenSFX;

    PayoutsMilestones _milestones = null!;
    bool _isBonusGumball, _claiming;

    /// <summary>
    /// The unlock check comes first because it is true only when there are Milestones, which the
    /// last condition relies on. Without a round the comparison of times is false.
    /// </summary>
    public override bool isAvailable() =>
        LuckyShotTrack.IsLuckyShotMetaUnlocked() && LuckyShotTrack.EndTime > _bingoGameInfo?.rules.Now && LuckyShotTrack.Milestones!.nextUnclaimedMilestone != null;

    protected override float getGameProgress() => _milestones.nextUnclaimedMilestone?.progressPercent ?? 0;

    protected override void Begin()
    {
        _milestones = LuckyShotTrack.Milestones!;
        _milestones.updatePayoutMilestoneProgress();
        _gumballTokenAnimation.Object.Active = _gumballMachineStandard.Object.Active = _gumballMachineBonus.Object.Active = false;
        ShowReward(_milestones.nextUnclaimedMilestone);
        // Starts empty, so that playProgressInitial has a way to fill from 0.
        _progressBar.fillAmount = 0;
        ChooseMachine();
    }

    /// <summary>The one that the next token on the track is for.</summary>
    void ChooseMachine()
    {
        // The first unclaimed milestone with a token decides. If none is left, the flag stays
        // false and the machines stay as they are.
        _isBonusGumball = false;
        foreach (PayoutsMilestones.PayoutsMilestone milestone in _milestones.milestones)
            if (!milestone.claimed && LuckyShotTrack.Gumball(milestone) is { } token)
            {
                _isBonusGumball = LuckyShotTrack.IsBonusGumball(token);
                (_gumballMachineStandard.Object.Active, _gumballMachineBonus.Object.Active) = (!_isBonusGumball, _isBonusGumball);
                return;
            }
    }

    public override Sequence playProgressInitial() => getGameProgress() > 0 ? Fill(getGameProgress()) : new();

    public override Sequence playProgressAfter()
    {
        _milestones.updateMilestoneTargets();
        if (!_milestones.claimable)
            Fill(getGameProgress());
        else if (!_claiming)
            Claim();
        // Neither the bar nor the claim is part of what is returned, so a caller can't wait for
        // them through it. While a claim runs, nothing is drawn here, as ShowClaimed does it
        // later.
        return new();
    }

    async void Claim()
    {
        _claiming = true;
        ServerRequest reply = await LuckyShotTrack.Claim();
        // Cleared before the reply is looked at, so that after a refused claim the next shot can
        // try again.
        _claiming = false;
        // A failure is only logged. After a success the component may have gone while the reply
        // was on its way, and then nothing is drawn.
        if (!reply.wasSuccessful)
            Log.Error($"{Failed}{reply.code}");
        else if (Exists(this))
            ShowClaimed(reply.parsed!.GetList<int>("milestone_claimed_ids"));
    }

    /// <summary>The bar fills for one after the other, and each gives its reward.</summary>
    void ShowClaimed(List<int> claimed)
    {
        _milestones.updateMilestoneTargets();
        Sequence all = new Sequence().Owner(this);
        // For two ids the bar fills, the first reward is given, the second appears over an empty
        // bar, and the same follows for it. Ids that aren't on the track are passed over.
        foreach (int id in claimed)
            if (_milestones.milestones.FirstOrDefault(milestone => milestone.typeRow.id == id) is { } milestone)
                all.Append(Fill(1)).Append(Give(milestone)).Append(() => ShowReward(milestone.milestoneNext, pop: true));
        // Inside a callback, so the progress is read when the row is over and not when it is
        // built.
        all.Append(() => Fill(getGameProgress()));
    }

    /// <summary>
    /// A callback takes no time in a sequence, so the interval after it holds the next step back
    /// for as long as the reward rises.
    /// </summary>
    Sequence Give(PayoutsMilestones.PayoutsMilestone milestone) => LuckyShotTrack.Gumball(milestone) != null
        ? DropToken() : new Sequence().Append(() => _rewardDisplay.oneUp(0, 50, _rewardOneUpTweenDuration, disableOrigin: true)).AppendInterval(_rewardOneUpTweenDuration);

    Sequence DropToken()
    {
        SceneObject token = _gumballTokenAnimation.Object;
        // The token travels to 0, 0 and is put back here at the end, or the next drop would have
        // no way to go.
        Vector2 start = token.Offset;
        // With 0.5 seconds it grows for 0.25 and shrinks for 0.25 while it flies.
        float half = _gumballTokenTweenDuration / 2;
        return new Sequence().Owner(this).Append(() =>
        {
            _rewardDisplay.icon.Object.Active = false;
            (token.Active, token.Offset, token.Scale) = (true, start, default);
            _gumballTokenAnimation.skeleton.Play(_isBonusGumball ? "bonus_flip" : "normal_flip", loop: true);
        }).AppendSound(_tokenTweenSFX)
            .Append(token.OffsetXTo(0, _gumballTokenTweenDuration)).Join(token.OffsetYTo(0, _gumballTokenTweenDuration).Ease(Ease.OutSine))
            .Join(new Sequence().Append(token.ScaleTo(1, half)).Append(token.ScaleTo(0, half)))
            .Append(() =>
            {
                token.Active = false;
                token.Offset = start;
                (_isBonusGumball ? _gumballMachineBonus : _gumballMachineStandard).skeleton.Play("add");
                // Only now, because the flip and the machine's "add" both read _isBonusGumball for
                // the token that is falling.
                ChooseMachine();
            });
    }

    void ShowReward(PayoutsMilestones.PayoutsMilestone? milestone, bool pop = false)
    {
        // Without a milestone, or when its payout doesn't begin with a single token, the display
        // and the bar stay as they are.
        if (milestone == null || Helpers.ParseExpirableTokens(milestone.typeRow.getVXM("payout_ml")).tokens is not [VexmorMLLeaf first, ..])
            return;
        _rewardDisplay.setToken(first);
        _rewardDisplay.canvasGroup.Alpha = 1;
        _rewardDisplay.icon.Object.Active = true;
        if (!pop)
            return;
        _progressBar.fillAmount = 0;
        _rewardDisplay.icon.Object.ScaleTo(0, 0.3f).From().Ease(Ease.OutBack);
    }

    /// <summary>Shows what the next step pays.</summary>
    public override void tapTooltip()
    {
        // Behind the last milestone there is nothing to tell, so no tooltip opens.
        if (_milestones.nextUnclaimedMilestone is { } next)
            TooltipFactory.CreateTooltipML(next.typeRow.getVXM("payout_ml"), TooltipAnchor, _tooltipOrientation);
    }

    /// <summary>The machine shows the whole way to its next token, and claims what is due there.</summary>
    public async void tapMachine()
    {
        await ModalLuckyShotMilestonePostGame.Make();
        // If an own claim is still running, ShowClaimed will draw the result, and drawing here as
        // well would get in its way.
        if (!Exists(this) || _claiming)
            return;
        ShowReward(_milestones.nextUnclaimedMilestone);
        _ = Fill(getGameProgress());
    }
}
