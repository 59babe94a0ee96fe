/*
 * Shows two rankings of teams in one modal, run as a state machine. A tab tap enters StateLoading
 * with a route; that state asks the server and passes the parsed reply as parameters to
 * StateWeekly or StateGOATs, which fill their trays from it. A refused request, or no running
 * week, closes the modal. On the weekly board two fixed rows copy the player's own team row, and
 * frameUpdate shows one of them while the real row is out of view. The countdown to the week's end
 * loads the weekly board again if it is still shown.
 */
namespace Ridar;

/// <summary>How teams stand: those of a league this week, and all of them by what they have won so far.</summary>
public sealed class ModalTeamsLeaderboards : MonoModalAnimated
{
    /// <summary>
    /// The all-time board is asked for by this fixed number, whereas the weekly one is looked up
    /// among the synced tournaments.
    /// </summary>
    const int AllTimeId = 345;

    [Field] MonoTray2 _trayWeekly, _trayGOATs, _trayLeagues;
    [Field] Image _leagueLogo;
    [Field] Text _leagueNameText;
    [Field] Countdown _timeLeft;

    /// <summary>Copies of the own team's row, for when that is out of sight.</summary>
    [Field] VuzavoviTeamsLeaderboard _fixedMeWeeklyTop, _fixedMeWeeklyBottom;
    [Field] Template _promoPrefab, _demoPrefab;

    public static Task Make(Action<ModalTeamsLeaderboards>? initialization = null, string prefabKey = "modal_teams_leaderboards") =>
        Make<ModalTeamsLeaderboards>(initialization, prefabKey);

    public static string IconOf(TypeRow league) => league.getJsonDictionary("content")!.GetValueForKey("icon", "");

    public void tapTabWeekly() => toState<StateLoading>(new() { ["route"] = "weekly" });

    public void tapTabAllTime() => toState<StateLoading>(new() { ["route"] = "GOATs" });

    public void tapEducation() => ModalEducationPanels.Make(prefabkey: "modal_education_teams_leaderboard_2");

    /// <summary>
    /// Called by the countdown once the week is over. It does nothing in the other states, so a
    /// player who has moved on to the all-time board isn't pulled back.
    /// </summary>
    void ReloadWeek()
    {
        if (state is StateWeekly)
            tapTabWeekly();
    }

    /// <summary>
    /// A null league hides the logo and blanks the name, but the list of leagues is filled all the
    /// same, highest league_id first. A row is marked as the player's only if it equals this league
    /// and the player has a team.
    /// </summary>
    void ShowLeague(TypeRow? league)
    {
        _leagueLogo.Object.Active = league != null;
        _leagueNameText.Value = league == null ? "" : new StringLocalized(league.getString("name")).value;
        if (league != null)
            Helpers.SetContent(_leagueLogo, IconOf(league));
        _trayLeagues.refillWith<VuzavoviTeamsLeagues, TypeRow>(TypeSelect.Select("tournament_leagues")!.rows
                .Where(static row => row.getInt("tournament_id") == Constants.Tournaments.TeamsWeekly)
            .OrderByDescending(static row => row.getInt("league_id")), (item, row) => item.setTypeRow(row, row == league && Game.Me!.alliance != null));
    }

    sealed class StateLoading : MonoState<ModalTeamsLeaderboards>
    {
        /// <summary>
        /// The player can change tabs or close the modal while a request or the sync runs, so
        /// exited is tested after those awaits. Without that, a late reply would force the modal
        /// into a board nobody waits for.
        /// </summary>
        public override async void enter(Map? parameters = null)
        {
            if (parameters!.GetValueForKey("route", "") == "GOATs")
            {
                ServerRequest board = await new ServerBase.TournamentsInfo(AllTimeId, Constants.Tournaments.TeamsAllTime, false, false);
                if (!exited && !IsRefused(board))
                    _m.toState<StateGOATs>(board.parsed!);
                return;
            }
            // The sync is skipped while the known week still holds. Running is looked up afresh on
            // every read, so the test below sees what the sync brought.
            if (!IsKnown(Running))
                await TournamentSync.SyncTournaments();
            if (exited)
                return;
            if (Running is not { } running)
            {
                await ModalMessage.Refuse(new("Not quite ready yet. Try again in a moment!"));
                _m.close();
                return;
            }
            ServerRequest week = await running.getInfo();
            // The order matters: IsRefused also closes the modal, which must not happen on behalf
            // of a state that has been left.
            if (exited || IsRefused(week))
                return;
            ModalTeamsLeaderboards modal = _m;
            // One second past the end, because IsKnown still accepts the end itself. With an
            // endTime of 1000 the reload comes at 1001, where 1000 >= 1001 fails and the
            // tournaments are synced again.
            modal._timeLeft.countTo(running.endTime + 1, modal.ReloadWeek);
            modal.toState<StateWeekly>(week.parsed!);
        }

        /// <summary>A board that nobody has sent is none without players.</summary>
        bool IsRefused(ServerRequest board)
        {
            bool isRefused = ModalMessage.TellsRefusal(board);
            if (isRefused)
                _m.close();
            return isRefused;
        }

        static TournamentSync.Tournament? Running => TournamentSync.FindCurrentTournamentByType(Constants.Tournaments.TeamsWeekly);

        /// <summary>The team may have begun another week than the one that was asked for last.</summary>
        static bool IsKnown(TournamentSync.Tournament? running) => running != null && running.endTime >= ServerTime.Now &&
            (Game.Me!.alliance is not { } team || team.getRowSet("tournament_joins") is { count: > 0 } joins && running.id >= joins.Max(static join => join.getInt("id")));
    }

    sealed class StateWeekly : MonoState<ModalTeamsLeaderboards>
    {
        /// <summary>
        /// Stays null when the player's team isn't among the leaders; frameUpdate then leaves both
        /// fixed rows hidden.
        /// </summary>
        VuzavoviTeamsLeaderboard? _myVuzavovi;

        public override void enter(Map? parameters = null)
        {
            var tournament = TournamentInfoData.Make(parameters!);
            TypeRow? league = tournament.leagueTypeRow;
            _m.ShowLeague(league);
            _m._trayWeekly.clear();
            _m._fixedMeWeeklyTop.Object.Active = _m._fixedMeWeeklyBottom.Object.Active = false;
            if (league == null)
                return;
            LeagueChangeData up = LeagueChangeData.Of(league, "promotions"), down = LeagueChangeData.Of(league, "demotions");
            // The last rank that isn't demoted. With a room of 50 and a demotion range of 10 this
            // is 40, so ranks 41 to 50 go down.
            int lastSafe = league.getInt("room_size") - down.range;
            TypeRow? higher = LeagueOf(up), lower = LeagueOf(down);
            foreach (TournamentLeaderInfo entry in tournament.leaders)
            {
                // The own entry is written into three rows with the same values, so a fixed copy
                // can stand in for the real row unnoticed.
                VuzavoviTeamsLeaderboard row = Fill(_m._trayWeekly.addDefaultVuzavovi<VuzavoviTeamsLeaderboard>());
                if (entry.isMe)
                {
                    _myVuzavovi = row;
                    Fill(_m._fixedMeWeeklyTop);
                    Fill(_m._fixedMeWeeklyBottom);
                }
                // The line is added right after the row with the border rank: with a promotion
                // range of 10 it stands below the tenth team. If both borders fall on one rank,
                // only the promotion line is drawn; if no entry has that rank, there is no line.
                if (higher != null && entry.absoluteRank == up.range)
                    Divide(_m._promoPrefab, higher);
                else if (lower != null && entry.absoluteRank == lastSafe)
                    Divide(_m._demoPrefab, lower);

                VuzavoviTeamsLeaderboard Fill(VuzavoviTeamsLeaderboard item)
                {
                    item.setRecord(entry, league);
                    item.setNextLeague(up.range, lastSafe, higher, lower);
                    return item;
                }
            }
        }

        /// <summary>
        /// Null when the range is below 1, so that nobody moves, or when no weekly league has the
        /// target index. In both cases enter draws no line for that direction.
        /// </summary>
        static TypeRow? LeagueOf(LeagueChangeData change) => change.range < 1 ? null : TypeSelect.Select("tournament_leagues")!.rows
            .Find(row => row.getInt("tournament_id") == Constants.Tournaments.TeamsWeekly && row.getInt("league_id") == change.toLeagueIndex);

        void Divide(Template line, TypeRow to) => line.Create(_m._trayWeekly.Object).Get<VuzavoviTournamentPromo>()!.setTierIcon(IconOf(to));

        public override void frameUpdate()
        {
            if (_myVuzavovi == null)
                return;
            Rect here = _myVuzavovi.Object.WorldRect, window = _m._trayWeekly.Object.Parent!.WorldRect;
            // World heights grow upwards. Half a row may be out of view before the copy appears:
            // with a row 80 high, its top must be more than 40 above the window's top.
            bool above = here.Top > window.Top + here.Height / 2, below = here.Bottom < window.Bottom - here.Height / 2;
            (_m._fixedMeWeeklyTop.Object.Active, _m._fixedMeWeeklyBottom.Object.Active) = (above, below);
            // The row is made transparent, not inactive, so that it keeps its place in the tray
            // and can be measured again next frame.
            _myVuzavovi.Object.GetOrAdd<Group>().Alpha = above || below ? 0 : 1;
        }
    }

    sealed class StateGOATs : MonoState<ModalTeamsLeaderboards>
    {
        public override void enter(Map? parameters = null)
        {
            // A missing list counts as empty, and entries that aren't maps are dropped.
            List<Map> teams = [.. (parameters!.GetValueOrDefault("leaders") as List<object?> ?? []).OfType<Map>()];
            // The reply can carry the own team separately under "me". It is appended after the
            // leaders, but only if none of them is marked as the own team, so it doesn't appear
            // twice.
            if (!teams.Exists(static team => team.GetValueForKey("me", 0) == 1) && parameters!.GetValueOrDefault("me") is Map mine)
                teams.Add(mine);
            _m._trayGOATs.refillWithLazy<VuzavoviTeamsGOATLeaderboard, Map>(teams, initialization: static (item, team) => item.setRecord(team));
        }
    }
}
