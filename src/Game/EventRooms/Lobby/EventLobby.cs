namespace Ridar;

/// <summary>On the first day of an event the lobby is where that is held.</summary>
sealed class EventLobby : ILobbyTheme
{
    public string? Background => !Helpers.IsFeatureUnlockClaimed(Constants.ExchangeNodeIds.FeatureUnlocks.EventRooms) ? null :
        Game.Me!.getRowSet("event_bingo_groups").FirstOrDefault(static mine => mine.getInt("start_time") / Seconds.Day == ServerTime.Now / Seconds.Day && mine.type is { } group &&
            EventDoors.AreOpen(RuleWorld.Instance, group, mine)) is { type: { } today } ? Helpers.EventTheme(today)?.getString("background_sprite") : null;

    public MusicPlayListDefinition? Music => null;
}
