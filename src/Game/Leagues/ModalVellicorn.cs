/*
 * Runs the league's modal through three states. StateLoading syncs the tournaments and goes on to
 * StateReady when one is running, to StateNoTournament when a next one is known, and otherwise
 * closes. Both countdowns end in Reload, which loads again, as does a change of the pass. While
 * StateReady lasts, a timer fetches the standings again and updates the board and the next step in
 * place. The states look at "exited" after their waits, because the modal may have moved on
 * meanwhile.
 */
namespace Ridar;

/// <summary>The league: the rewards of the week, the player's room, and how long it lasts. Between two weeks it counts down to the next.</summary>
public sealed class ModalVellicorn : MonoModalAnimated
{
    /// <summary>Seconds after which the room is looked at again.</summary>
    const int Refresh = 60;

    [Field] TournamentLeaderboardDisplay _leaderboard;
    [Field] VellicornMilestoneDisplay _milestones;
    [Field] Countdown _timeLeft, _nextTime;

    /// <summary>What it takes to pass the next one, and what that place wins.</summary>
    [Field] TextLocalized _nextStep;
    [Field] MLDisplay _nextPrize;

    bool _hadPass, _rollCallsEnabled = true;

    /// <summary>After every load.</summary>
    public event Action? onLoadingComplete;

    public static Task Make(Action<ModalVellicorn>? initialization = null, string prefabKey = "modal_vellicorn") => Make<ModalVellicorn>(initialization, prefabKey);

    public override void make()
    {
        base.make();
        _hadPass = Game.Me!.hasPass;
        if (Helpers.settingBool("compact_vq"))
            _modal!.Size = _modal.Size with { X = _modal.Size.X - 400 };
        _milestones.Object.Active = !Helpers.settingBool("vellicorn_disable_milestones");
        toState<StateLoading>();
    }

    /// <summary>Somebody may have bought a pass.</summary>
    public void updatePremiumActiveStatus()
    {
        // Loads again only when the pass differs from what was last seen, so it can be called at
        // any time without needless loads.
        if (IsClosed || Game.Me!.hasPass == _hadPass)
            return;
        _hadPass = Game.Me.hasPass;
        toState<StateLoading>();
    }

    public void setRollCallsEnable(bool enabled) => _rollCallsEnabled = enabled;

    public void tapEducation() => ModalEducationPanels.Make(prefabkey: "modal_education_vellicorn");

    void Reload() => toState<StateLoading>();

    /// <summary>Between two leagues there was nothing to learn, and it must not hold up other tutorials.</summary>
    protected override void OnDestroy()
    {
        ZEMBTutorials.TutorialEnd(Constants.Tutorial.VellicornTournament.Key, TutorialEnding.Dropped);
        base.OnDestroy();
    }

    void ShowNext(TournamentInfoData record)
    {
        // The leaders are taken to be in order, best first, so the index is also the number of
        // players ahead. It is -1 when the player isn't among them.
        int mine = record.leaders.ToList().FindIndex(static entry => entry.isMe);
        VexmorMLNode? prize = null;
        if (mine > 0)
        {
            TournamentLeaderInfo ahead = record.leaders[mine - 1];
            _nextStep.setKey("{0} more tags and you pass {1}", false);
            // One more than the gap, since a tie doesn't pass anybody: 150 against 120 takes 31. A
            // score below 0 counts as 0, so 10 against -1 takes 11.
            _nextStep.apply(Helpers.Number(ahead.score - Math.Max(0, record.leaders[mine].score) + 1), ahead.name);
            // The index counts from 0 and places from 1, so the index is the place just above: at
            // index 3 the player is fourth, and this asks for the prize of the third.
            prize = Vellicorn.getTieredReward(mine, record.tournamentRewardsId);
        }
        else
        {
            // The lead is praised only with a score above 0. A first place without tags, or no
            // place at all, gets the hint instead, and both see the prize for first place.
            _nextStep.setKey(mine == 0 && record.leaders[0].score > 0 ? "You're in the lead! Don't let anyone pass." : "Daubs and bingos earn tags.", true);
            prize = Vellicorn.getTieredReward(1, record.tournamentRewardsId);
        }
        if (prize != null)
            _nextPrize.fillDisplay(prize);
        else
            _nextPrize.clear();
    }

    sealed class StateLoading : MonoState<ModalVellicorn>
    {
        public override async void enter(Map? parameters = null)
        {
            await TournamentSync.SyncTournaments();
            if (exited)
                return;
            if (TournamentSync.FindCurrentTournamentByType(Vellicorn.TournamentType) is { } running)
                await Load(running);
            else if (await Vellicorn.GetNextVellicornTime() is var next && !exited)
            {
                // Without a next start there is nothing to count down to, so the modal closes, and
                // onLoadingComplete isn't raised.
                if (next < 1)
                {
                    _m.close();
                    return;
                }
                _m.toState<StateNoTournament>();
                _m._nextTime.countTo(next, _m.Reload);
            }
            _m?.onLoadingComplete?.Invoke();
        }

        async Task Load(TournamentSync.Tournament running)
        {
            // Joining comes before getInfo, so that the standings asked for are those of a room
            // the player is in.
            if (!running.hasJoin)
                await running.joinTournament();
            if (!exited && ModalVellicornUploadProfile.IsDue)
                await ModalVellicornUploadProfile.Make();
            if (exited)
                return;
            ServerRequest info = await running.getInfo();
            if (exited)
                return;
            if (ModalMessage.TellsRefusal(info))
            {
                _m.close();
                return;
            }
            var record = TournamentInfoData.Make(info.parsed!);
            // The milestones are filled only when make has left them visible. A league that is
            // missing or below 1 counts as 1.
            if (_m._milestones.Object.Active)
                _m._milestones.initialize((Vellicorn.League)Math.Max(1, info.parsed!.GetValueForKey("league", 1)));
            // One past the end, so that the reload doesn't find the same tournament still running.
            _m._timeLeft.countTo(running.endTime + 1, _m.Reload);
            _m.toState<StateReady>()?.with(running, record);
        }
    }

    sealed class StateNoTournament : MonoState;

    sealed class StateReady : MonoState<ModalVellicorn>
    {
        TickingTimer? _refresh;

        public async void with(TournamentSync.Tournament running, TournamentInfoData record)
        {
            _m._leaderboard.initialize(record);
            _m.ShowNext(record);
            // The board gets a frame to lay out its new entries before it scrolls to one of them;
            // by then the state may be over.
            Game.WaitOneFrame(() =>
            {
                if (!exited)
                    _m._leaderboard.scrollToMe();
            });
            _refresh = new(Refresh, () => Follow(running));
            ZEMBTutorials.TutorialEnd(Constants.Tutorial.VellicornTournament.Key, TutorialEnding.Known);
            // LeagueLesson turns this off, and the board and its refresh work all the same.
            if (!_m._rollCallsEnabled)
                return;
            using (_m.Hold(atMost: 10))
                await IPlaceReached.Tell(Constants.RollCallLocations.Vellicorn);
        }

        async void Follow(TournamentSync.Tournament running)
        {
            ServerRequest info = await running.getInfo();
            // A refresh that fails is passed over without a message: the old standings stay until
            // the next one.
            if (exited || !info.wasSuccessful)
                return;
            var record = TournamentInfoData.Make(info.parsed!);
            _m._leaderboard.follow(record);
            _m.ShowNext(record);
        }

        public override void exit()
        {
            // Otherwise the timer would go on asking the server after the state is left, and a
            // reload would add another.
            _refresh?.dispose();
            base.exit();
        }
    }
}
