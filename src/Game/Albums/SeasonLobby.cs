namespace Ridar;

/// <summary>Once a week the lobby is where the season plays, from its first day on.</summary>
sealed class SeasonLobby : ILobbyTheme
{
    const int Week = 7;

    public string? Background => Helpers.IsFeatureUnlockClaimed(Constants.ExchangeNodeIds.FeatureUnlocks.Collections) && Seasons.SeasonsPRow is var season &&
        ServerTime.Now < season.getInt("end_time") && (ServerTime.Now - season.getInt("start_time")) / Seconds.Day % Week == 0
            ? Seasons.SeasonsTheme?.getString("lobby_background") : null;

    public MusicPlayListDefinition? Music => null;
}
