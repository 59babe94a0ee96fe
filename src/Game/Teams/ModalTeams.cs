/*
 * Ties together the daily collection, the weekly boost and the peg board. Opening wires their
 * events to each other, subscribes to the player's rows and starts a timer that ticks two of the
 * panels. StateLoading syncs with the server, then Settle picks the state for a locked, teamless
 * or joined player, and that state starts a lesson, or else news or the roll call. Later, changed
 * rows lead to tryFindActiveEvent, tryFindActiveCollection or FollowTeam, and the end of a week or
 * countdown to Reload.
 */
namespace Ridar;

/// <summary>The screen of teams: what the team reveals this week, what makes it worth more, and the peg board. Who has no team finds one here.</summary>
public sealed class ModalTeams : MonoModalAnimated
{
    const int TooltipLetters = 20;

    [Field] SharedTeamsDailyCollection _sharedDailyCollection;
    [Field] SharedTeamsBooster _sharedWeeklyBoost;
    [Field] SharedTeamsZobrik _sharedZobrik;
    [Field] TeamsEducation _education;
    [Field] PegBoardLesson _pegBoardLesson;
    [Field] SceneObject _nextEventArea, _zobrikTooltipAnchor;
    [Field] Countdown _nextEventTimerText;

    TickingTimer? _timer;
    bool _firedRollCall;
    /// <summary>
    /// Start of the next event as last answered. It is 0 until then, which keeps the countdown area
    /// hidden.
    /// </summary>
    int _nextEvent;

    /// <summary>
    /// Without the setting the left side is null, which differs from false, so no requirement
    /// counts as met.
    /// </summary>
    static bool MeetsRequirement => Helpers.settingVXM("alliance_join_req_ml")?.canAfford() != false;

    public static Task Make(Action<ModalTeams>? initialization = null, string prefabKey = "modal_teams") => Make<ModalTeams>(initialization, prefabKey);

    public override void make()
    {
        base.make();
        AskForNextEvent();
        Action? pause = null;
        _sharedDailyCollection.onRequestPause += () => pause = interactabilityPause();
        _sharedDailyCollection.onReleasePause += () => pause?.Invoke();
        Action? zobrikPause = null;
        _sharedZobrik.onRequestPause += () =>
        {
            // A second request before a release ends the earlier pause first, so that none stays
            // held.
            zobrikPause?.Invoke();
            // Two actions are joined into one, so a single call releases both the pause and the
            // symbols listener.
            zobrikPause = interactabilityPause() + _sharedDailyCollection.pauseSymbolsListener(); // what chips win is there before they have fallen
        };
        _sharedZobrik.onReleasePause += () =>
        {
            zobrikPause?.Invoke();
            zobrikPause = null;
            // Comes after the release, so that the symbols held back during the fall are brought
            // up to date before the lesson goes on.
            _sharedDailyCollection.updateSymbols();
            TeachPegBoard();
        };
        _sharedDailyCollection.afterDailyCollectionEnd += tryFindActiveCollection;
        _sharedWeeklyBoost.onUpdateBoostAmount += _sharedDailyCollection.updateBoost;
        _sharedWeeklyBoost.afterWeeklyCollectionEnd += Reload;
        _sharedDailyCollection.initialize();
        _sharedWeeklyBoost.initialize();
        Game.Me!.getRowSet("teams_collection_weekly").OnFrameAfterChange += ShowWeek;
        Game.Me.getRowSet("teams_collection_items").OnFrameAfterChange += tryFindActiveCollection;
        Game.Me.defaultRow.OnFrameAfterChange += FollowTeam;
        // The subscriptions only tell of later changes, so the week and day that are there already
        // are looked up once by hand.
        tryFindActiveEvent();
        _sharedDailyCollection.checkForWeeklyCollectionClaims();
        _timer = new(1, Tick, startDelayed: false);
        // Only a member who meets the requirement has a team to sync; the others get their state
        // at once.
        if (MeetsRequirement && Game.Me.alliance != null)
            toState<StateLoading>();
        else
            Settle();
    }

    public void tapTeamInfo() => ModalAllianceInfo.Make();

    public void tapWeek() => ModalTeamsWeeklyCollection.Make();

    /// <summary>Who can't join a team yet has only the peg board here.</summary>
    public void tapEducation() => _ = ZEMBTeams.IsUnlocked || !SharedTeamsZobrik.IsUnlocked
        ? ModalEducationPanels.Make(prefabkey: "modal_education_teams_collection") : ModalWexlinEducation.Make();

    public void tapZobrikTooltip()
    {
        // While loading it is not settled which case applies, so a tap does nothing.
        if (state is not StateLoading)
            TooltipFactory.CreateTooltipText(new StringLocalized(state switch
            {
                StateTeams => "localized_zobrik_description_locked",
                StateTeamsNotJoined => "localized_zobrik_description_no_team",
                _ => "localized_zobrik_description",
            }).value, _zobrikTooltipAnchor, TooltipBase.Orientation.East, TooltipLetters);
    }

    void Tick()
    {
        _sharedWeeklyBoost.timerTick();
        _sharedDailyCollection.timerTick();
    }

    void AskForNextEvent() => ZEMBTeams.GetNextTeamsEventStartTime(start =>
    {
        if (IsClosed)
            return;
        // Stored before tryFindActiveEvent, which needs it to decide on the countdown area.
        _nextEvent = start;
        _nextEventTimerText.countTo(start, Reload);
        tryFindActiveEvent();
    });

    /// <summary>One week is over, and perhaps the next has begun.</summary>
    void Reload()
    {
        AskForNextEvent();
        // A load under way is not started again, since it looks for the active week itself before
        // it settles.
        if (state is not StateLoading && !IsClosed)
            toState<StateLoading>();
    }

    /// <summary>
    /// The requirement comes first: a member who doesn't meet it gets StateTeamsLocked, team or
    /// not.
    /// </summary>
    void Settle() => toState(!MeetsRequirement ? typeof(StateTeamsLocked) : Game.Me!.alliance != null ? typeof(StateTeams) : typeof(StateTeamsNotJoined));

    void ShowWeek()
    {
        tryFindActiveEvent();
        _sharedDailyCollection.syncTournaments();
    }

    /// <summary>
    /// Runs on changes of the player's own row, and acts only when state and team disagree. Leaving
    /// needs no load; joining does, as the new team must be synced. During StateLoading nothing is
    /// done here, because Settle looks at the team afterwards.
    /// </summary>
    void FollowTeam(VexmorRow me)
    {
        if (state is StateTeams && Game.Me!.alliance == null)
        {
            _sharedDailyCollection.afterUserLeftTeam();
            toState<StateTeamsNotJoined>();
        }
        else if (state is StateTeamsNotJoined && Game.Me!.alliance != null)
        {
            _sharedDailyCollection.afterUserInTeam();
            toState<StateLoading>();
        }
    }

    /// <summary>Players see how long the week lasts, or, between two of them, when the next begins.</summary>
    void tryFindActiveEvent()
    {
        // Takes the first week that has not ended: at time 1000, with ends of 900 and 1500, the
        // second. The start is not checked.
        VexmorRow? week = Game.Me!.getRowSet("teams_collection_weekly").FirstOrDefault(static week => week.getInt("end_time") > ServerTime.Now);
        _sharedWeeklyBoost.setCollectionRow(week);
        // The countdown shows only between weeks and with a known start still ahead.
        _nextEventArea.Active = week == null && _nextEvent > ServerTime.Now;
        tryFindActiveCollection();
    }

    void tryFindActiveCollection()
    {
        // With the peg board unlocked but teams not yet, the row of "ftue_zobrik_items" is used.
        // Otherwise it is the day that holds the present moment, start included and end not: a day
        // from 100 to 200 matches at 100 but no longer at 200. Without such a day the panel gets
        // null.
        _sharedDailyCollection.setCollectionRow(!ZEMBTeams.IsUnlocked && SharedTeamsZobrik.IsUnlocked ? Game.Me!.getRowSet("ftue_zobrik_items").getOrCreate(1)
            : Game.Me!.getRowSet("teams_collection_items").FirstOrDefault(static day => day.getInt("start_time") <= ServerTime.Now && day.getInt("end_time") > ServerTime.Now));
        _sharedDailyCollection.setupTeamInfo();
    }

    /// <summary>Ridar has something to show. Members have found their way here, and hear of teams only when they were led to it.</summary>
    bool Teaches(bool isMember)
    {
        // Being led to the peg board puts the teams lesson aside, even if that is due. True tells
        // the calling state to leave out news and roll call, also when TeachPegBoard still has to
        // wait for a chip.
        bool isLedToPegBoard = ZEMBTutorials.IsActive(Constants.Tutorial.Zobrik.Key);
        if (!isLedToPegBoard && ZEMBTeams.IsUnlocked && _education.IsDue && (!isMember || ZEMBTutorials.IsActive(Constants.Tutorial.Teams.Key)))
            _ = Teach();
        else if (SharedTeamsZobrik.IsUnlocked && _pegBoardLesson.IsDue)
            TeachPegBoard();
        else
            return false;
        return true;
    }

    /// <summary>As soon as there is a chip to drag, and again when the first one has fallen.</summary>
    void TeachPegBoard()
    {
        // May be called too early: without a settled window and a ready chip it does nothing, and
        // the peg board's release of its pause calls it again.
        if (state is StateLoading or null || _sharedZobrik.state is not SharedTeamsZobrik.StateReady)
            return;
        // The first call that gets here plays the lesson; once the player has tried, the next one
        // ends it.
        if (_pegBoardLesson.HasTried)
            _ = _pegBoardLesson.End();
        else
            _ = _pegBoardLesson.Play();
    }

    async Task Teach()
    {
        await _education.Play();
        // The lesson may outlast the window, whose panels are then left alone.
        if (!IsClosed)
            _sharedDailyCollection.updateSymbols();
    }

    /// <summary>Once, when there is nothing else to read.</summary>
    async void fireRollCall()
    {
        if (_firedRollCall)
            return;
        // Set before waiting, so that entering another state meanwhile doesn't tell it twice.
        _firedRollCall = true;
        using (Hold(atMost: 10))
            await IPlaceReached.Tell(Constants.RollCallLocations.Teams);
    }

    protected override void OnDestroy()
    {
        _timer?.dispose();
        // The player may be gone by the time the window is destroyed, and the rows with them.
        if (Game.Me != null)
        {
            Game.Me.getRowSet("teams_collection_weekly").OnFrameAfterChange -= ShowWeek;
            Game.Me.getRowSet("teams_collection_items").OnFrameAfterChange -= tryFindActiveCollection;
            Game.Me.defaultRow.OnFrameAfterChange -= FollowTeam;
        }
        base.OnDestroy();
    }

    sealed class StateLoading : MonoState<ModalTeams>
    {
        public override async void enter(Map? parameters = null)
        {
            ModalTeams modal = _m;
            // Started here and awaited after the team sync, so that the two run side by side.
            Task live = LiveOpsSync.syncAll();
            if (Game.Me!.alliance != null)
            {
                ServerRequest reply = null!;
                // Turns the callback into something to await. The reply is stored before done is
                // called, so it is set when the code below reads it.
                await Await.Callback(done => AllianceSync.Current.getSyncRequest(answer =>
                {
                    reply = answer;
                    done();
                }));
                if (exited)
                    return;
                // Who has lost the team during the wait hears of no refusal; Settle then shows the
                // state without a team.
                if (Game.Me.alliance != null && ModalMessage.TellsRefusal(reply))
                {
                    modal.close();
                    return;
                }
            }
            await live;
            if (exited)
                return;
            // Before Settle, because the next state's enter works with the week and day that are
            // set here.
            modal.tryFindActiveEvent();
            modal.Settle();
        }
    }

    sealed class StateTeams : MonoState<ModalTeams>
    {
        public override void enter(Map? parameters = null)
        {
            _m._sharedDailyCollection.updateCurrentCollectionItem();
            _m._sharedWeeklyBoost.detectState();
            Alliance team = Game.Me!.alliance!;
            if (_m.Teaches(isMember: true))
                return;
            // News needs a text, an author and a time later than the last one seen: seen at 500, a
            // text of 600 is shown and one of 400 is not.
            bool hasNews = team.descriptionPrivate.Length > 0 && team.descriptionPrivateAuthor > 0 &&
                Game.Me.personal.getInt("alliance_news_seen") < team.descriptionPrivateTimestamp;
            if (hasNews)
                _ = ReadNews(_m);
            else
                _m.fireRollCall();
        }

        static async Task ReadNews(ModalTeams modal)
        {
            // The roll call waits for this task, and is dropped if the screen has closed
            // meanwhile.
            await ModalTeamNews.Make();
            if (!modal.IsClosed)
                modal.fireRollCall();
        }
    }

    sealed class StateTeamsNotJoined : MonoState<ModalTeams>
    {
        public override void enter(Map? parameters = null)
        {
            _m._sharedDailyCollection.updateCurrentCollectionItem();
            if (!_m.Teaches(isMember: false))
                _m.fireRollCall();
        }
    }

    sealed class StateTeamsLocked : MonoState<ModalTeams>
    {
        public override void enter(Map? parameters = null)
        {
            if (!_m.Teaches(isMember: false))
                _m.fireRollCall();
        }
    }
}
