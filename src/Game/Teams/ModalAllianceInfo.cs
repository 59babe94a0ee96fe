/*
 * Shows a team's card and three rankings of its members. The window starts in StateLoading, which
 * asks the server and hands the reply to Loaded; that closes the window on a refusal, or reveals
 * card and tabs and enters StateLeaderboard. Each tab state calls Fill with its own tray, column
 * and icon, and Fill keeps that call in _fill, so that Follow can repeat it when the members
 * change. The active _tabsArea doubles as the sign that a load has succeeded.
 */
namespace Ridar;

/// <summary>A team: its card, and its members by what they have done for it.</summary>
public sealed class ModalAllianceInfo : MonoModalAnimated
{
    [Field] SharedTeamInfo _teamInfo;
    [Field] MonoTray2 _members, _membersReveals, _membersAllTime;
    [Field] SceneObject _tabsArea;

    Alliance? _alliance;
    string _passcode = "", _shown = "";
    /// <summary>
    /// Repeats the latest Fill; until a tab has been filled it does nothing.
    /// </summary>
    Action _fill = static () => { };

    /// <summary>The player's own.</summary>
    public static Task Make(Action<ModalAllianceInfo>? initialization = null, string prefabKey = "modal_alliance_info") =>
        Game.Me!.alliance is { } mine ? MakeAlliance(mine, mine.passcode, initialization, prefabKey) : Task.CompletedTask;

    public static Task MakeAlliance(Alliance alliance, string passcode = "", Action<ModalAllianceInfo>? initialization = null, string prefabKey = "modal_alliance_info")
    {
        CloseModalsOfType<ModalAllianceInfo>();
        return Make<ModalAllianceInfo>(modal =>
        {
            (modal._alliance, modal._passcode) = (alliance, passcode);
            initialization?.Invoke(modal);
        }, prefabKey);
    }

    public override void make()
    {
        base.make();
        // Loading again after a join ends in Loaded, which sets up the card anew and returns to
        // the first tab.
        _teamInfo.onAllianceJoined += () => toState<StateLoading>();
        _teamInfo.onAllianceLeft += close;
        // Hidden until Loaded succeeds; Open and Follow do nothing before that.
        _tabsArea.Active = _teamInfo.Object.Active = false;
        _alliance!.getRowSet("members").OnFrameAfterChange += Follow;
        toState<StateLoading>();
    }

    public void tapLeaderboard() => Open<StateLeaderboard>();

    public void tapLeaderboardReveals() => Open<StateLeaderboardReveals>();

    public void tapHallOfFame() => Open<StateHallOfFame>();

    /// <summary>Tabs choose themselves when they appear, perhaps before there is anything to see.</summary>
    void Open<T>() where T : MonoState
    {
        if (_tabsArea.Active && state is not T)
            toState<T>();
    }

    /// <param name="icon">What the members are compared by.</param>
    void Fill(MonoTray2 tray, string column, string icon)
    {
        (_shown, _fill) = (Members, () => Fill(tray, column, icon));
        // Ties go to the higher rank, then to the lower user id, and places stay distinct: values
        // 50, 50, 20 with ranks 1, 3, 2 put rank 3 first, rank 1 second and the 20 third.
        List<(VexmorRow, int)> ranking = [.. _alliance!.getRowSet("members").OrderByDescending(row => row.getLong(column))
            .ThenByDescending(static row => row.getInt("rank")).ThenBy(static row => Values.Int(row.getString("userid"))) // the same for all who look
            .Select(static (row, i) => (row, i + 1))];
        tray.refillWithLazy<VuzavoviAllianceInfo, (VexmorRow Row, int Place)>(ranking,
            initialization: (item, member) => item.initialize(member.Row, member.Place, column, icon));
    }

    /// <summary>
    /// A fingerprint of ids and names. Points and ranks are left out, so a change in those alone
    /// makes Follow neither ask the server nor refill.
    /// </summary>
    string Members => string.Join('|', _alliance!.getRowSet("members").Select(static member => $"{member.getString("userid")} {member.getString("name")}"));

    /// <summary>Somebody has come, gone, or taken another name. Of who is new the game knows nothing yet.</summary>
    void Follow()
    {
        if (!_tabsArea.Active || _shown == Members)
            return;
        // Set before the request, so that further row changes with the same members don't ask
        // again while the reply is awaited.
        _shown = Members;
        _ = new Server.TeamsQuickView(_alliance!.id, after: _ =>
        {
            if (!IsClosed)
                _fill();
        });
    }

    protected override void OnDestroy()
    {
        // There is no team yet if the window goes before its initialization has run.
        _alliance?.getRowSet("members").OnFrameAfterChange -= Follow;
        base.OnDestroy();
    }

    void Loaded(ServerRequest reply)
    {
        if (IsClosed)
            return;
        if (reply.code == ReplyCode.Refused)
            ZEMBTeams.Say(ZEMBTeams.NoLongerThere);
        // A Refused reply has had its own message above, and the short circuit keeps TellsRefusal
        // from telling it a second time.
        if (reply.code == ReplyCode.Refused || ModalMessage.TellsRefusal(reply))
        {
            close();
            return;
        }
        _tabsArea.Active = _teamInfo.Object.Active = true;
        _teamInfo.initialize(_alliance!, _passcode);
        toState<StateLeaderboard>();
    }

    sealed class StateLoading : MonoState<ModalAllianceInfo>
    {
        Action? _release;

        public override void enter(Map? parameters = null)
        {
            // Taken before asking, because a recent sync reply is handed over at once: Loaded then
            // runs inside this method, and exit must already have something to release.
            _release = _m.interactabilityPause();
            if (_m._alliance == Game.Me!.alliance)
                AllianceSync.Current.getSyncRequest(_m.Loaded);
            else
                _ = new Server.TeamsQuickView(_m._alliance!.id, after: _m.Loaded);
        }

        public override void exit()
        {
            base.exit();
            _release?.Invoke();
        }
    }

    sealed class StateLeaderboard : MonoState<ModalAllianceInfo>
    {
        public override void enter(Map? parameters = null) => _m.Fill(_m._members, "zobrik_drops_weekly", "teams/chip");
    }

    sealed class StateLeaderboardReveals : MonoState<ModalAllianceInfo>
    {
        public override void enter(Map? parameters = null) => _m.Fill(_m._membersReveals, "reveals_booster", "teams/reveal");
    }

    sealed class StateHallOfFame : MonoState<ModalAllianceInfo>
    {
        public override void enter(Map? parameters = null) => _m.Fill(_m._membersAllTime, "team_points_all_time", "teams/points");
    }
}
