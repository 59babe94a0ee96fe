/*
 * Shows how far the team is towards its next booster and carries out the upgrade. detectState
 * enters StateInProgress, which fills the goal and the member tray and listens to the member rows
 * and to messages from teammates. A changed count leads through checkForTeamCompletion and
 * checkForCompletion to Upgrade, which waits in StateUpgrading for the server, plays the
 * celebration and goes back to StateInProgress. The goal's action is shared in _metric, which
 * updateBoostInfo has to set before anything counts by it.
 */
namespace Ridar;

/// <summary>
/// What the team does for its next booster, which makes every reveal worth more: who has done their share and who leads. The games of the
/// others learn at once what the player has done, and the first to see that it is enough asks the server for the booster.
/// </summary>
public sealed class SharedTeamsBooster : MonoStateMachine
{
    const string MetricUpdate = "metric_update";

    [Field] Text _lockedText, _nextBoostText, _teamProgressText, _teamGoalText, _goalActionName;
    [Field] Countdown _weeklyEndTime;
    [Field] MonoTray2 _memberTray;
    [Field] SceneObject _leaderParent, _nextBoost;
    [Field] Image _goalActionIcon, _teamGoalFill;
    [Field] Particles _rocket;
    [Field] Sound _progressFullSfx, _rocketFlySfx;

    readonly List<VuzavoviTeamsBooster> _folks = [];
    string _metric = "";
    VexmorRow? _weeklyCollectionRow;

    public event Action? afterWeeklyCollectionEnd, onUpdateBoostAmount;

    static VexmorRowSet Members => Game.Me!.alliance!.getRowSet("members");

    /// <summary>
    /// A stored 0 counts as having seen the team's present booster. With Level 4, a stored 2 gives
    /// 2 and makes row 3 the goal, while a stored 0 gives 4 and makes row 5 the goal.
    /// </summary>
    static int Seen => Game.Me!.personal.getInt("last_teams_booster_seen") is > 0 and var seen ? seen : Level;

    static int Level => Game.Me!.alliance!.booster!.id;

    static TypeRow Boost => TypeSelect.Select("teams_boosters", Seen)!;

    static TypeRow? Next => TypeSelect.Select("teams_boosters", Seen + 1);

    /// <summary>
    /// Past the last booster there is no Next, and the limit comes from the booster already seen.
    /// </summary>
    int Completions => Members.Count(member => member.getInt(_metric) >= (Next ?? Boost).getInt("action_count"));

    public void initialize()
    {
        _lockedText.Value = ZEMBTeams.Opening;
        if (Game.Me!.personal.getInt("last_teams_booster_seen") == 0)
            _ = new Server.TeamsUpdateBoosterLastSeen();
    }

    public void detectState()
    {
        if (Exists(this) && Game.Me!.alliance != null)
            toState<StateInProgress>();
    }

    /// <param name="weekly">Null between two weeks.</param>
    public void setCollectionRow(VexmorRow? weekly)
    {
        _weeklyCollectionRow = weekly;
        _weeklyEndTime.Object.Active = weekly != null;
        if (weekly != null)
            _weeklyEndTime.countTo(weekly.getInt("end_time"));
        updateBoostValues();
    }

    public void updateBoostValues()
    {
        if (state == null || Game.Me!.alliance == null)
            return;
        onUpdateBoostAmount?.Invoke();
        _nextBoostText.Value = Next is { } next ? Helpers.Times(next.getFloat("boost")) : new StringLocalized("shared_teams_booster_max").value;
    }

    public void timerTick()
    {
        if (_weeklyCollectionRow is not { } week || week.getInt("end_time") > ServerTime.Now)
            return;
        // Dropping the row first makes later ticks return early, and leaves in place a row that a
        // listener sets during the event.
        setCollectionRow(null);
        afterWeeklyCollectionEnd?.Invoke();
    }

    public void tapCreateTeam() => ModalTeamsSearchAndCreate.Make(create: true);

    public void tapJoinTeam() => ModalTeamsSearchAndCreate.Make(create: false);

    void updateBoostInfo()
    {
        if (Game.Me!.alliance == null)
            return; // the player has left the team while its booster was celebrated
        TypeRow goal = Next ?? Boost;
        _metric = goal.getString("boost_action");
        int needed = goal.getInt("member_count"), done = Completions;
        _teamProgressText.Value = $"{Math.Min(done, needed)}/{needed}";
        // The cast keeps the division from cutting to whole numbers: 7 of 10 fills 0.7. With 12 of
        // 10 the bar stops at 1 and the text at 10/10, and a goal that needs nobody counts as
        // full.
        _teamGoalFill.FillTo(needed > 0 ? Math.Min(1, done / (float)needed) : 1, 0.25f);
        _teamGoalText.Value = Helpers.Number(goal.getInt("action_count"));
        Helpers.SetContent(_goalActionIcon, goal.getString("boost_action_icon"));
        _goalActionName.Value = new StringLocalized(goal.getString("boost_action_text"), goal.getInt("action_count"), needed).value;
        updateBoostValues();
    }

    void fillFolks()
    {
        // sortFolks moves the leader out of the tray and under this parent, so it is removed here
        // separately.
        _leaderParent.DestroyChildren();
        _folks.Clear();
        // Empty places fill up the goal: 10 needed and 7 members give 3 nulls, while 12 members
        // give none and all 12 are shown.
        int vacant = Math.Max(0, (Next ?? Boost).getInt("member_count") - Members.count);
        VexmorRow?[] places = [.. Members, .. Enumerable.Repeat<VexmorRow?>(null, vacant)];
        _folks.AddRange(_memberTray.refillWith<VuzavoviTeamsBooster, VexmorRow?>(places, (item, member) => item.setFolk(member, Next ?? Boost)));
        sortFolks();
    }

    /// <summary>Whoever has done most stands out.</summary>
    void sortFolks()
    {
        // Sort does not keep the order of equals, so folks with the same sortOrder may change
        // places, the leader included.
        _folks.Sort(static (a, b) => b.sortOrder.CompareTo(a.sortOrder));
        for (int i = 0; i < _folks.Count; i++)
        {
            VuzavoviTeamsBooster folk = _folks[i];
            folk.setLeader(i == 0);
            folk.Object.SetParent(i == 0 ? _leaderParent : _memberTray.Object);
            if (i > 0)
                folk.Object.SiblingIndex = i - 1;
        }
    }

    /// <summary>One step of the way to the next booster, where the team has gone further than the player has seen.</summary>
    void checkForCompletion()
    {
        if (Game.Me!.alliance == null || state is not StateInProgress)
            return;
        // A booster the team already has comes first: with Seen 2 and Level 3 it is won, and what
        // is left is to mark and celebrate it for this player. At Seen 3 and Level 3 the members
        // are counted for booster 4.
        if (Seen < Level)
            Upgrade(new Server.TeamsUpdateBoosterLastSeen());
        else if (Next is { } next && Completions >= next.getInt("member_count"))
            Upgrade(new Server.TeamsBoosterUpgrade());
    }

    async void Upgrade(ServerBase.ServerCommand command)
    {
        // Leaving StateInProgress detaches its listeners until the reply has been dealt with. The
        // panel may be gone or the team left after either wait, so both are followed by the same
        // check.
        toState<StateUpgrading>();
        ServerRequest reply = await command;
        if (!Exists(this) || Game.Me!.alliance == null)
            return;
        if (reply.wasSuccessful)
            await animateBoostGained();
        if (!Exists(this) || Game.Me!.alliance == null)
            return;
        if (reply.wasSuccessful)
            detectState();
        else
            toState<StateInProgress>(new() { ["waits"] = true }); // asking again at once would end the same way
    }

    Task animateBoostGained() => Await.Callback(done =>
    {
        Sequence sequence = new Sequence().Owner(this).AppendSound(_progressFullSfx);
        for (int i = 0; i < _folks.Count; i++)
            sequence.Join(_folks[i].animateFlash((_folks.Count - i) * 0.05f, i == 0));
        // The goal is rewritten while _nextBoost is scaled to 0, so the change is not seen. done
        // comes last and completes the task that Upgrade awaits.
        sequence.AppendSound(_rocketFlySfx).Append(_rocket.Restart)
            .Append(_nextBoost.ScaleTo(0, 0.2f)).Append(updateBoostInfo).Append(_nextBoost.ScaleTo(1, 0.5f).Ease(Ease.OutBack)).AppendInterval(0.3f).Append(done);
    });

    sealed class StateInProgress : MonoState<SharedTeamsBooster>
    {
        Sparingly _look = null!;
        VexmorRowSet _members = null!;
        VexmorRow? _myRow;
        int _myMetric;
        bool _scheduleTeamUpdate;

        public override void enter(Map? parameters = null)
        {
            _look = new(checkForTeamCompletion);
            _m.updateBoostInfo();
            _m.fillFolks();
            // Kept for exit, which may run after the player has left the team, when Members could
            // not be read.
            _members = Members;
            _members.OnFrameAfterChange += FollowMembers;
            _myRow = _members.getOrCreate(Game.Me!.id);
            _myMetric = _myRow.getInt(_m._metric);
            _myRow.onUpdate += onMyUpdate;
            SocketManager.OnP2PMessage += onP2PMessage;
            // Upgrade passes a map after a failed command, and the check is then left to the next
            // change of a count.
            if (parameters == null)
                new Sequence().Owner(_m).AppendInterval(1).Append(_m.checkForCompletion);
        }

        public override void exit()
        {
            base.exit();
            _members.OnFrameAfterChange -= FollowMembers;
            _myRow?.onUpdate -= onMyUpdate;
            SocketManager.OnP2PMessage -= onP2PMessage;
        }

        /// <summary>Others come and go while the player looks.</summary>
        void FollowMembers()
        {
            // Changes to counts alone leave the ids equal and end here. Folks without an id are
            // left out of the comparison, so a newcomer D on a team of A, B and C causes a refill.
            if (Game.Me!.alliance == null || _members.Select(static member => member.getString("userid")).ToHashSet()
                    .SetEquals(_m._folks.Select(static folk => folk.userId).Where(static id => id.Length > 0)))
                return;
            _m.fillFolks();
            _m.updateBoostInfo();
        }

        void onMyUpdate(VexmorRow row)
        {
            int now = row.getInt(_m._metric);
            if (now == _myMetric)
                return;
            _myMetric = now;
            List<string> others = [.. Members.Select(static member => member.getString("userid")).Where(static id => id != Game.Me!.id)];
            // onP2PMessage checks that both entries are there but does not use them; the receivers
            // ask the server for the numbers.
            SocketManager.P2PSendMessage(others, MetricUpdate, new() { ["metric"] = _m._metric, ["value"] = now });
            checkForTeamCompletion();
        }

        void onP2PMessage(SocketManager.P2PMessage message)
        {
            if (message.cmd == MetricUpdate && message.msg.ContainsKey("metric") && message.msg.ContainsKey("value"))
                _look.Do();
        }

        async void checkForTeamCompletion()
        {
            // While one request is out, further calls are dropped, so a burst of changes does not
            // send a request each.
            if (_scheduleTeamUpdate || exited || Game.Me!.alliance is not { } team)
                return;
            _scheduleTeamUpdate = true;
            await new Server.TeamsQuickView(team.id);
            _scheduleTeamUpdate = false;
            if (exited || Game.Me.alliance == null)
                return;
            _m.sortFolks();
            _m.updateBoostInfo();
            _m.checkForCompletion();
        }
    }

    /// <summary>
    /// Has no behaviour of its own; being in it is what keeps checkForCompletion from sending a
    /// second command.
    /// </summary>
    sealed class StateUpgrading : MonoState<SharedTeamsBooster>;
}
