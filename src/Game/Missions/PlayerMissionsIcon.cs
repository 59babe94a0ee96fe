/*
 * Shows the way to the missions through one of several states, chosen by detectState from the
 * feature locks and from whether the missions have run out. The open state keeps the red dot right
 * by listening to the mission rows, to the rules of the missions and to the milestones. The
 * waiting states listen to a single row and ask for a new choice when it changes. When the
 * missions have run out, StateUpdating asks the server for a reset and moves on to the open state
 * or to a cooldown. The states share _isFirstTime, which decides what tables and tracks count, so
 * detectState sets it before it enters a state.
 */
namespace Ridar;

/// <summary>
/// The way to the missions. It says how long the week lasts and how many rewards wait, and asks for new missions when the day is over. While
/// the player has first missions, it leads to those.
/// </summary>
public sealed class PlayerMissionsIcon : SharedFeatureIconBase
{
    const string TutorialKey = "ftue_missions";

    static readonly string[] _regular = [PlayerMissions.WeeklyMissionsTableName, PlayerMissions.DailyMissionsTableName], _first = [PlayerMissions.FTUEMissionsTableName];

    /// <summary>All that is seen when they are open.</summary>
    [Field] SceneObject _content;
    [Field] SceneObject _redDot;
    [Field] Text _alertCountText;
    [Field] Countdown _weeklyTimerText;
    [Field] SceneObject _timeRemainingArea, _newMissionsBanner;

    /// <summary>The player has the first missions still before them.</summary>
    bool _isFirstTime;

    static bool featureLocked => !Helpers.IsFeatureUnlockClaimed(Constants.ExchangeNodeIds.FeatureUnlocks.Missions);
    static bool featureLockedFTUE => !Helpers.IsFeatureUnlockClaimed(Constants.ExchangeNodeIds.FeatureUnlocks.FTUEMissions);
    static bool UsesFirstMissions => Helpers.settingBool("ftue_missions");

    protected override int FeatureUnlockId => UsesFirstMissions ? base.FeatureUnlockId : Constants.ExchangeNodeIds.FeatureUnlocks.Missions;

    /// <summary>
    /// With first missions in use either unlock opens the icon, so it is locked only while both are
    /// unclaimed. Otherwise the regular unlock decides alone.
    /// </summary>
    public override bool isIconLocked() => UsesFirstMissions ? featureLockedFTUE && featureLocked : featureLocked;

    public override SceneObject? alert => _redDot;

    public override void tapOpenModal()
    {
        if (isIconLocked())
            return;
        // With first missions in use the lesson goes to those who still have them; a player who is
        // past them gets the regular window at once. Without first missions anybody for whom the
        // lesson is available gets it.
        bool hasLesson = (_isFirstTime || !UsesFirstMissions) && ZEMBTutorials.TutorialAvailable(TutorialKey);
        if (hasLesson)
            ZEMBTutorials.PlayTutorialFromLobby(TutorialKey, updateRedDot);
        else if (_isFirstTime)
            ModalFTUEMissions.Make(modal => modal.onClose += updateRedDot);
        else
            ModalPlayerMissions.Make(modal => modal.onClose += updateRedDot);
    }

    protected override string LockedText => "Missions open at level {0}.";

    public override void detectState()
    {
        // Also true for a player who has neither feature yet, which is why the lock is asked first
        // when the state is chosen below.
        _isFirstTime = UsesFirstMissions && featureLocked;
        _content.Active = !isIconLocked();
        _timeRemainingArea.Active = !_isFirstTime;
        // The lock goes before the time: a locked icon asks the server for nothing. First missions
        // do not run out with the day or week, so they go straight to StateActive.
        toState(isIconLocked() ? typeof(StateFeatureLocked) : !_isFirstTime && PlayerMissions.HaveRunOut ? typeof(StateUpdating) : typeof(StateActive));
    }

    public void updateRedDot()
    {
        // This also runs when a window or the lesson ends, and the icon may be gone by then.
        if (!Exists(this))
            return;
        PayoutsMilestones[] tracks = _isFirstTime ? [PlayerMissions.FTUEMissionPayoutMilestone] : [PlayerMissions.WeeklyMissionsPayoutMilestone, PlayerMissions.Today];
        foreach (PayoutsMilestones track in tracks)
            track.updateMilestoneTargets();
        // Milestones and missions go into one number: with 1 claimable milestone on the weekly
        // track, none for the day, and 2 and 3 ready missions in the two tables, the dot says 6.
        int count = tracks.Sum(static track => Helpers.CountClaimableMilestones(track, false)) + (_isFirstTime ? _first : _regular).Sum(PlayerMissions.getMissionReadyCount);
        _redDot.Active = count > 0;
        _alertCountText.Value = Helpers.Number(count);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        setStateDirty();
    }

    abstract class ParentState : MonoState<PlayerMissionsIcon>;

    sealed class StateActive : ParentState
    {
        /// <summary>
        /// The rule that is watched for each mission, by its row, so that Forget can dispose just
        /// the one whose row is deleted.
        /// </summary>
        readonly Dictionary<VexmorRow, VexmorMLNode> _rules = [];
        /// <summary>
        /// Kept from entering for exit to use. detectState sets _isFirstTime before it changes the
        /// state, so asking that again in exit could give other tables and leave the handlers on
        /// the old ones.
        /// </summary>
        string[] _tables = [];
        VexmorRowSet _tracks = null!;

        public override void enter(Map? parameters = null)
        {
            _tables = _m._isFirstTime ? _first : _regular;
            foreach (string table in _tables)
            {
                VexmorRowSet missions = Game.Me!.getRowSet(table);
                foreach (VexmorRow mission in missions)
                    Observe(mission);
                missions.onAdd += Added;
                missions.onDelete += Forget;
                missions.OnFrameAfterChange += _m.updateRedDot;
            }
            _tracks = Game.Me!.getRowSet("payouts_milestones"); // a pass that is bought or ends stands there, too
            _tracks.OnFrameAfterChange += ShowWeek;
            // The handlers tell only of later changes, so timer, banner and red dot get their
            // first values here.
            ShowWeek();
        }

        public override void frameUpdate()
        {
            // Time that passes changes no row and raises no event, so the end of the day or week
            // has to be looked for in each frame.
            if (!_m._isFirstTime && PlayerMissions.HaveRunOut)
                _m.setStateDirty();
        }

        public override void exit()
        {
            base.exit();
            foreach (string table in _tables)
            {
                VexmorRowSet missions = Game.Me!.getRowSet(table);
                missions.onAdd -= Added;
                missions.onDelete -= Forget;
                missions.OnFrameAfterChange -= _m.updateRedDot;
            }
            // The rules have events of their own, apart from those of the row sets, and would go
            // on reporting progress to an icon that has left this state.
            foreach (VexmorMLNode rule in _rules.Values)
                rule.dispose();
            _tracks.OnFrameAfterChange -= ShowWeek;
        }

        void Observe(VexmorRow mission)
        {
            // A row without a type has no rule to watch. One that is known already is skipped, as
            // a second rule would push the first out of the dictionary and nobody could dispose
            // it.
            if (mission.type is not { } type || _rules.ContainsKey(mission))
                return;
            VexmorMLNode rule = _rules[mission] = type.getVXM("req_ml");
            rule.activateEvents(0);
            rule.onProgress += Progress;
        }

        void Added(VexmorRow mission)
        {
            Observe(mission);
            _m.updateRedDot();
        }

        void Forget(VexmorRow mission)
        {
            if (_rules.Remove(mission, out VexmorMLNode? rule))
                rule.dispose();
        }

        void Progress(VexmorML rule) => _m.updateRedDot();

        /// <summary>
        /// Serves on entering and after each change of the milestones, so the timer and the banner
        /// follow new dates without leaving the state.
        /// </summary>
        void ShowWeek()
        {
            _m._weeklyTimerText.countTo(PlayerMissions.getNextWeeklyExpiryDate());
            _m._newMissionsBanner.Active = !_m._isFirstTime && PlayerMissions.WeeklyMissionsPayoutMilestone.vexmorRow.getInt("new_flag") == 1;
            _m.updateRedDot();
        }
    }

    /// <summary>The day or the week is over, and the server gives new missions.</summary>
    sealed class StateUpdating : ParentState
    {
        public override async void enter(Map? parameters = null)
        {
            await new Server.MissionsResetAll();
            // The tracks are updated before HaveRunOut is asked again, so that the choice below
            // rests on what the reset has brought.
            PlayerMissions.UpdateTracks();
            // If the state was left during the wait, another one has the icon and must not be
            // replaced. When the missions have still run out, StateActive would see that in its
            // next frame and start the request over, again and again; StateCooldown breaks that
            // circle by waiting for a change.
            if (!exited)
                _m.toState(PlayerMissions.HaveRunOut ? typeof(StateCooldown) : typeof(StateActive));
        }
    }

    /// <summary>Chooses anew when a row has changed.</summary>
    abstract class StateWaiting : ParentState
    {
        /// <summary>
        /// Kept so that exit takes the handler off the same row that enter put it on, even if
        /// Awaited gives another by then.
        /// </summary>
        VexmorRow _row = null!;

        protected abstract VexmorRow Awaited { get; }

        public override void enter(Map? parameters = null)
        {
            _row = Awaited;
            _row.onUpdate += Updated;
        }

        public override void exit()
        {
            base.exit();
            _row.onUpdate -= Updated;
        }

        /// <summary>
        /// Any change of the row counts, and detectState decides what it means. From the cooldown,
        /// with the missions still run out, it leads to StateUpdating and so to one more request.
        /// </summary>
        void Updated(VexmorRow row) => _m.setStateDirty();
    }

    /// <summary>The server had no new ones.</summary>
    sealed class StateCooldown : StateWaiting
    {
        protected override VexmorRow Awaited => PlayerMissions.WeeklyMissionsPayoutMilestone.vexmorRow;
    }

    sealed class StateFeatureLocked : StateWaiting
    {
        protected override VexmorRow Awaited => _m.featureUnlockRow;
    }
}
