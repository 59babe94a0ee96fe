namespace Ridar;

/// <summary>The best players of this season, and of all seasons.</summary>
public sealed class SharedEventSeasonsLeaderboards : MonoStateMachine
{
    [Field] MonoTray2 _trayFrames;

    /// <summary>Says that this season counts.</summary>
    [Field] SceneObject _seasonalText;

    int _shown;

    protected override void Start() => tapSeasonalLeaderboard();

    public void tapSeasonalLeaderboard() => determineLeaderboard(Constants.Tournaments.SeasonsTournament);

    public void tapAllTimeLeaderboard() => determineLeaderboard(Constants.Tournaments.SeasonalTournamentAllTimeTypeId);

    public void tapRewards() => MonoModal.Make<MonoModal>(prefabKey: "modal_event_seasons_rewards");

    async void determineLeaderboard(int type)
    {
        if (_shown == type)
            return;
        _shown = type;
        _seasonalText.Active = type == Constants.Tournaments.SeasonsTournament;
        toState<StateLoading>();
        await TournamentSync.SyncTournaments();
        ServerRequest? reply = TournamentSync.FindCurrentTournamentByType(type) is { } tournament ? await tournament.getInfo() : null;
        if (!Exists(this) || _shown != type)
            return; // another one was chosen meanwhile
        Map[] leaders = reply?.wasSuccessful == true ? [.. (reply.parsed!.GetValueOrDefault("leaders") as List<object?> ?? []).OfType<Map>()] : [];
        _trayFrames.clear();
        _trayFrames.fillWithLazy<RankRow, Map>(leaders, initialization: static (row, leader) =>
        {
            Map who = leader.GetValueOrDefault("object_data") as Map ?? [];
            row.initialize(leader.GetValueForKey("rank", 0), leader.GetValueForKey("name", ""), who.GetValueOrDefault("image"), leader.GetValueForKey("score", 0), isMine: leader.ContainsKey("me"));
        });
        toState(leaders.Length > 0 ? typeof(StateLeaderboard) : typeof(StateUnloaded));
        if (Array.FindIndex(leaders, static leader => leader.ContainsKey("me")) is >= 0 and var mine)
            _trayFrames.scrollToVuzavovi(mine);
    }

    sealed class StateLoading : MonoState;

    /// <summary>Nobody has a place yet.</summary>
    sealed class StateUnloaded : MonoState;

    sealed class StateLeaderboard : MonoState;
}
