using PayoutsMilestone = Ridar.PayoutsMilestones.PayoutsMilestone;

namespace Ridar;

/// <summary>
/// The two tracks of a pass side by side, and how far the player is on them: those of the bingo pass, and those of a season's. It claims
/// what is tapped with all that is due before it, and follows whatever else changes.
/// </summary>
public sealed class PassRoad : Component
{
    const float WalkTime = 1.2f, ScrollTime = 1, TurnTime = 0.6f, LineTime = 0.25f;
    const int LargeSteps = 2;

    [Field] MonoTray2 _steps;

    /// <summary>The grand prize, and the one that comes again and again.</summary>
    [Field] Template _largeStep, _lastStep;

    /// <summary>Between what was reached and what lies ahead.</summary>
    [Field] Template _line;
    [Field] SceneObject? _oneUpParent;

    /// <summary>What stands in nobody's way while a reward is on its way.</summary>
    [Field] Group _rewards;

    /// <summary>The number of the next step, and the way there.</summary>
    [Field] Text _nextNumber;
    [Field] SharedProgressBar _nextProgress;

    readonly List<PassStep> _all = [];
    PayoutsMilestones _premium = null!, _basic = null!;
    Func<int, ServerBase.ServerCommand>? _complete;
    float _points;
    int _goal;
    SceneObject _border = null!;
    Tween _walk;
    bool _isClaiming, _follows;

    /// <summary>Whether what is sold with the pass is praised beside what the player gets.</summary>
    public Func<bool>? OffersPass { private get; set; }

    /// <summary>The player has tried to take rewards.</summary>
    public event Action? onCollectComplete;

    /// <summary>A reward was tapped that only comes with the pass.</summary>
    public event Action? onTapLocked;

    /// <summary>The screen shows all points that the player has.</summary>
    public event Action? onArrived;

    /// <param name="seen">Points that the player knows of. What came since is counted up.</param>
    /// <param name="complete">Buys a step by its row's number; null where steps aren't sold.</param>
    public void Show(PayoutsMilestones premium, PayoutsMilestones basic, int seen, Func<int, ServerBase.ServerCommand>? complete)
    {
        (_premium, _basic, _complete) = (premium, basic, complete);
        premium.updateMilestoneTargets();
        basic.updateMilestoneTargets();
        _steps.clear();
        _all.Clear();
        foreach (PayoutsMilestone milestone in premium.milestones)
        {
            Template? own = milestone.milestoneNext == null ? _lastStep : milestone.index >= premium.milestones.Count - LargeSteps ? _largeStep : null;
            PassStep step = _steps.addVuzavovi<PassStep, PayoutsMilestone>(milestone, overrideGameObject: own == null ? null : _ => own.Create(_steps.Object).Get<PassStep>());
            step.setMilestones(milestone, basic.milestones.FirstOrDefault(other => other.target == milestone.target), _oneUpParent);
            step.onTapComplete += CompleteNext;
            foreach (VuzavoviBingoPass reward in step.Rewards)
            {
                reward.onTapReady += Claim;
                reward.onTapLocked += () => onTapLocked?.Invoke();
            }
            _all.Add(step);
        }
        _border = _line.Create(_steps.Object);
        _border.MoveToBack();
        if (!_follows)
            foreach (VexmorRowSet rows in Followed)
                rows.OnFrameAfterChange += Refresh;
        _follows = true;
        ShowPoints(Math.Min(seen, premium.progress));
        _goal = (int)_points;
        Refresh();
    }

    static IEnumerable<VexmorRowSet> Followed => [Game.Me!.getRowSet("currencies"), Game.Me.getRowSet("payouts_milestones")];

    /// <summary>Brings the last reward into sight that was reached.</summary>
    public void ScrollToReached()
    {
        if (LastReached is { } last)
            _steps.scrollToVuzavovi(last.Object, ScrollPlace.Center, null, ScrollTime);
    }

    /// <summary>The next step, where the way there has a price.</summary>
    PayoutsMilestone? Sold => _complete != null && _premium.nextApproachingMilestone is { } next && next.typeRow.hasColumn("complete_ml") ? next : null;

    PassStep? LastReached => _all.FindLast(static step => step.milestone.claimed || step.milestone.claimable);

    public void Refresh()
    {
        if (_isClaiming)
            return;
        _premium.updateMilestoneTargets();
        _basic.updateMilestoneTargets();
        if (_goal != _premium.progress)
            Walk();
        else if (_points == _goal)
            Arrive();
    }

    async void Walk()
    {
        int goal = _goal = _premium.progress;
        _walk.Kill();
        if (_goal < _points)
            ShowPoints(_goal); // the last reward has used some up
        await (_walk = Tween.To(this, static road => road._points, static (road, points) => road.ShowPoints(points), goal, WalkTime).Ease(Ease.InOutQuad).Owner(this));
        if (Exists(this) && _points == _goal)
            Arrive();
    }

    void Arrive()
    {
        DetectStates();
        onArrived?.Invoke();
    }

    void DetectStates()
    {
        foreach (PassStep step in _all)
            step.detectState(isSold: step.milestone == Sold);
        Game.WaitOneFrame(MoveLine); // new steps have no place yet
    }

    void MoveLine()
    {
        if (!Exists(this))
            return;
        PassStep? last = LastReached;
        _border.Active = last != _all[^1];
        SceneObject ahead = _all[last == null ? 0 : Math.Min(_all.IndexOf(last) + 1, _all.Count - 1)].Object;
        _ = _border.OffsetXTo(ahead.Offset.X - ahead.Pivot.X * ahead.Size.X, LineTime).Owner(this);
    }

    void ShowPoints(float points)
    {
        _points = points;
        foreach (PassStep step in _all)
            step.Show(points);
        PayoutsMilestone last = _premium.milestones[^1], next = _premium.milestones.FirstOrDefault(milestone => milestone.target > points) ?? last;
        int begins = next.target - next.targetRelative;
        _nextNumber.Value = Helpers.Number(Seasons.NumberOfStep(next));
        _nextProgress.fillAmount = (points - begins) / next.targetRelative;
        _nextProgress.setText(points >= last.target ? new StringLocalized("Complete").value : $"{Helpers.Number((int)points - begins)}/{Helpers.Number(next.targetRelative)}");
    }

    async void Claim(VuzavoviBingoPass reward)
    {
        PayoutsMilestones track = reward.milestone.milestones;
        if (_isClaiming || !track.claimable)
            return;
        Hold(true);
        reward.Claims();
        ServerRequest reply = await track.claimToTarget(reward.milestone.target);
        if (!Exists(this))
            return;
        if (!ModalMessage.TellsRefusal(reply))
        {
            bool comesAgain = !reward.milestone.claimed;
            DetectStates(); // all that came along turn over
            if (comesAgain)
                _ = reward.prizeClaimAnimation();
            await new Sequence().Owner(this).AppendInterval(TurnTime);
            VexmorMLNode paid = Helpers.ServerRequestPayout(reply), highlights = VexmorML.Make("[]");
            if (Helpers.filterHighlightPayouts(paid, highlights))
                await (OffersPass?.Invoke() == true ? ModalItemsReceived.Make(paid, prefabKey: BingoPassPremiumRewardsPromo.Window)
                    : ModalItemsReceived.Make(highlights, static modal => modal.setRetainWithNoTokens(true)));
            if (!Exists(this))
                return;
        }
        Hold(false);
        Refresh();
        onCollectComplete?.Invoke();
    }

    /// <summary>Buys the next step. Who has to get gems first comes back here.</summary>
    async void CompleteNext()
    {
        if (_isClaiming || Sold is not { } next)
            return;
        VexmorMLNode cost = next.typeRow.getVXM("complete_ml");
        if (!cost.canAfford())
        {
            _ = new ResolveML(cost, CompleteNext, null, Helpers.CreatePrefabLogData("pass_step"));
            return;
        }
        Hold(true);
        ModalMessage.TellsRefusal(await _complete!(next.typeRow.id));
        if (!Exists(this))
            return;
        Hold(false);
        Refresh();
    }

    void Hold(bool holds) => (_isClaiming, _rewards.TakesTaps) = (holds, !holds);

    protected override void OnDestroy()
    {
        Tweens.Kill(this);
        if (_follows)
            foreach (VexmorRowSet rows in Followed)
                rows.OnFrameAfterChange -= Refresh;
    }
}
