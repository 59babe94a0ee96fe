/*
 * Runs the lobby button of the weekly league as a state machine. detectState picks off, locked or
 * active from the running tournament, its join requirement and the icon's lock; the active state
 * counts down to the end and keeps the number of claimable rewards current. FindTracks loads both
 * reward tracks of the player's league into fields that the counting and the animation read, so it
 * has to run before them. When a countdown ends, SyncAgain fetches the tournaments and marks the
 * state dirty.
 */
namespace Ridar;

/// <summary>The way to the league: the player's badge, how long the week lasts, and how many rewards wait.</summary>
public sealed class SharedVellicornLobbyIcon : SharedFeatureIconProgress
{
    [Field] Countdown _timeLeftText, _timeTillNextTournament;
    [Field] SceneObject _redAlert, _content;
    [Field] List<Image> _leagueIcons;

    /// <summary>
    /// The league the tracks were loaded for. FollowLeague compares it with the current one, to
    /// skip changes of the player's row that don't touch the league.
    /// </summary>
    Vellicorn.League _league;
    PayoutsMilestones? _milestones, _passMilestones;

    public override SceneObject? alert => _redAlert;

    static bool PaysOnTheWay => !Helpers.settingBool("vellicorn_disable_milestones");

    /// <summary>A step may pay everybody, and those with a pass once more.</summary>
    public override int increaseCountAmount
    {
        get
        {
            // Zero covers milestones that are switched off, tracks that aren't loaded, and an
            // index past the last pass step, which would throw on the next line.
            if (!PaysOnTheWay || _milestones == null || _passMilestones == null || _payoutIndex >= _passMilestones.milestones.Count)
                return 0;
            int target = _passMilestones.milestones[_payoutIndex].target;
            // The tracks are matched by target and not by index, since their steps may differ. A
            // payout at this target together with a pass gives 2, one of them alone 1, neither 0.
            bool pays = _milestones.milestones.Any(milestone => milestone.target == target && milestone.typeRow.getVXM("payout_ml").tokens.Count > 0);
            return (pays ? 1 : 0) + (Game.Me!.hasPass ? 1 : 0);
        }
    }

    /// <summary>Not between two leagues.</summary>
    public override bool isIconTutorialAvailable() => TournamentSync.FindCurrentTournamentByType(Vellicorn.TournamentType) != null && base.isIconTutorialAvailable();

    protected override string LockedText => "You need level {0} for the league.";

    public override async void tapOpenModal()
    {
        if (state is StateLocked)
        {
            tapLocked();
            return;
        }
        await ModalVellicorn.Make();
        // The icon may be destroyed or change its state while the modal is being awaited, and
        // rewards claimed meanwhile change the count.
        if (Exists(this) && state is StateActive)
            updateBalanceCount();
    }

    public override void detectState()
    {
        TournamentSync.Tournament? running = TournamentSync.FindCurrentTournamentByType(Vellicorn.TournamentType);
        VexmorMLNode? required = running?.type.getVXM("join_req");
        Await(required);
        // A missing requirement gives null, which is not false, so only a requirement that can't
        // be afforded or the icon's own lock closes the league.
        bool isOpen = required?.canAfford() != false && !isIconLocked();
        _content.Active = isOpen && running != null;
        if (running == null)
            toState<StateOff>();
        else if (isOpen)
            toState<StateActive>()?.with(running);
        else
            toState<StateLocked>();
    }

    public override void updateBalanceCount()
    {
        if (state is not StateActive || isBehind || !PaysOnTheWay || _milestones == null || _passMilestones == null)
            return;
        _milestones.updateMilestoneTargets();
        _passMilestones.updateMilestoneTargets();
        setBalanceCountText(Helpers.CountClaimableMilestones(_milestones, requiresPass: false) + Helpers.CountClaimableMilestones(_passMilestones, requiresPass: true));
    }

    public override void setUpProgressCached()
    {
        cacheLoadData();
        // Without cached balances there is no earlier standing to start from, so the live count is
        // shown instead.
        if (_loadData?.playerBalance is not { } balances)
        {
            updateBalanceCount();
            return;
        }
        // Puts up the standing from before the last score change, where the animation starts. A
        // score that went from 100 to 120 leaves 20 unconfirmed points.
        TournamentBalances before = balances.Of<TournamentBalances>();
        _progressFill?.Filled = before.tournamentMilestoneProgress;
        _progressTextTween?.setValue(before.tournamentMilestoneProgress * 100, PolishingTextTween.AnimationMode.Never);
        (_unconfirmedPoints, _payoutIndex) = (before.tournamentScoreAfterChange - before.tournamentScoreBeforeChange, before.tounamentMilestoneIndex);
        setBalanceCountText(before.tournamentMileStoneClaimableCount);
        openTrayIfAble();
    }

    public override Sequence animateProgressSetUp()
    {
        if (!PaysOnTheWay || _passMilestones == null || _loadData?.playerBalance is not { } balances)
            return new();
        TournamentBalances before = balances.Of<TournamentBalances>();
        (_startPercent, _startLevel) = (before.tournamentMilestoneProgress, before.tournamentMileStoneStartLevel);
        _startProgressAmount = (int)MathF.Round(before.tournamentMilestoneProgress * 100);
        _passMilestones.updateMilestoneTargets();
        // The end amount is a whole percentage held at 100: a progress of 0.456 gives 46, one of
        // 1.2 gives 100.
        if (_passMilestones.nextApproachingMilestone is { } next)
            (_endPercent, _endLevel, _endProgressAmount) = (next.progressPercent, next.number, (int)MathF.Round(Math.Min(next.progressPercent * 100, 100)));
        else
            _usesProgressBar = false; // there is no step left that it could lead to
        return animateProgress();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        // Comes first because setUpProgressCached may count rewards on these tracks, and
        // FollowLeague compares with the league stored here.
        FindTracks();
        Game.Me!.defaultRow.OnFrameAfterChange += FollowLeague;
        setStateDirty();
        setUpProgressCached();
    }

    protected override void OnDestroy()
    {
        // Takes back the subscription made in OnCreate; the player object may be gone by now,
        // hence the null check.
        Game.Me?.defaultRow.OnFrameAfterChange -= FollowLeague;
        base.OnDestroy();
    }

    void FindTracks()
    {
        _league = Vellicorn.MyLeague;
        // A league without a row leaves the tracks and icons as they were.
        if (Vellicorn.RowOf(_league) is not { } league)
            return;
        var content = VellicornLeagueContentData.MakeWithLeagueRow(league);
        (_milestones, _passMilestones) = (content.standardMilestones, content.passMilestones);
        foreach (Image icon in _leagueIcons)
            Helpers.SetContent(icon, content.iconPath);
    }

    /// <summary>The week may have ended while the lobby was open.</summary>
    void FollowLeague(VexmorRow me)
    {
        if (_league == Vellicorn.MyLeague)
            return;
        FindTracks();
        updateBalanceCount();
    }

    async void SyncAgain()
    {
        await TournamentSync.SyncTournaments();
        if (Exists(this))
            setStateDirty();
    }

    sealed class StateLocked : MonoState<SharedVellicornLobbyIcon>
    {
        public override void enter(Map? parameters = null) => _m._redAlert.Active = false;
    }

    /// <summary>Between two weeks.</summary>
    sealed class StateOff : MonoState<SharedVellicornLobbyIcon>
    {
        public override async void enter(Map? parameters = null)
        {
            _m._redAlert.Active = false;
            int next = await Vellicorn.GetNextVellicornTime();
            // The state may have been left during the request, and -1 means that no time is known;
            // neither starts a countdown. Counting to one past the start lets the sync come after
            // it, and StateActive does the same with the end.
            if (!exited && next > 0)
                _m._timeTillNextTournament.countTo(next + 1, _m.SyncAgain);
        }
    }

    sealed class StateActive : MonoState<SharedVellicornLobbyIcon>
    {
        /// <summary>
        /// Kept so that exit unsubscribes from the very set that enter subscribed to.
        /// </summary>
        VexmorRowSet _tracks = null!;

        public override void enter(Map? parameters = null)
        {
            _m.FindTracks();
            _tracks = Game.Me!.getRowSet("payouts_milestones"); // a pass that is bought stands there, too
            _tracks.OnFrameAfterChange += _m.updateBalanceCount;
        }

        public void with(TournamentSync.Tournament running)
        {
            _m._timeLeftText.countTo(running.endTime + 1, _m.SyncAgain);
            _m.updateBalanceCount();
        }

        public override void exit()
        {
            _tracks.OnFrameAfterChange -= _m.updateBalanceCount;
            base.exit();
        }
    }
}
