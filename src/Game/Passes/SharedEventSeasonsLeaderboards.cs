namespace Ridar;

/// <summary>The best players of this season with what their places win, and those of all seasons.</summary>
public sealed class SharedEventSeasonsLeaderboards : MonoStateMachine
{
    [Field] MonoTray2 _trayFrames;

    /// <summary>Says until when this season's places count.</summary>
    [Field] Countdown _seasonalText;

    int _shown;

    protected override void Start()
    {
        _seasonalText.countTo(Seasons.SeasonsPRow.getInt("end_time"));
        tapSeasonalLeaderboard();
    }

    public void tapSeasonalLeaderboard() => determineLeaderboard(Constants.Tournaments.SeasonsTournament);

    public void tapAllTimeLeaderboard() => determineLeaderboard(Constants.Tournaments.SeasonalTournamentAllTimeTypeId);

    async void determineLeaderboard(int type)
    {
        if (_shown == type)
            return;
        _shown = type;
        _seasonalText.Object.Active = type == Constants.Tournaments.SeasonsTournament;
        toState<StateLoading>();
        await TournamentSync.SyncTournaments();
        ServerRequest? reply = TournamentSync.FindCurrentTournamentByType(type) is { } tournament ? await tournament.getInfo() : null;
        if (!Exists(this) || _shown != type)
            return; // another one was chosen meanwhile
        _trayFrames.clear();
        if (reply?.wasSuccessful != true || TournamentInfoData.Make(reply.parsed!) is not { leaders.Count: > 0 } info)
        {
            toState<StateUnloaded>();
            return;
        }
        _trayFrames.fillWithLazy<RankRow, TournamentLeaderInfo>(info.leaders, initialization: (row, leader) =>
            row.initialize(leader.displayRank, leader.name, leader.objectData?.GetValueOrDefault("image"), leader.score, Vellicorn.getTieredReward(leader.absoluteRank, info.tournamentRewardsId), leader.isMe));
        toState<StateLeaderboard>();
        if (info.me is { } me)
            _trayFrames.scrollToVuzavovi(me.absoluteRank - 1);
    }

    sealed class StateLoading : MonoState;

    /// <summary>Nobody has a place yet.</summary>
    sealed class StateUnloaded : MonoState;

    sealed class StateLeaderboard : MonoState;
}
