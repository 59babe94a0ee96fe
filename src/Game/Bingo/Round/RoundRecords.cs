namespace Ridar;

/// <summary>Tells the services that measure where a round has begun or ended.</summary>
static class RoundRecords
{
    /// <param name="what">"started" or "completed".</param>
    public static void Tell(string what, ExchangeNode room)
    {
        (string? kind, ExchangeNode? place) = room.typeTableName switch
        {
            "event_bingo_rooms" => ("event", room.parent),
            "event_bingo_groups" => ("event", room),
            "bingo_rooms" => ("episode", room.parent),
            "bingo_episodes" => ("episode", room),
            _ => (null, null),
        };
        if (place?.typeRow != null)
            AnalyticsManager.LogEvent($"{what}_{kind}_game", new() { ["exchange_id"] = place.typeId });
        if (Skelpin.countsRound)
            AnalyticsManager.LogEvent($"{what}_skelpin_game");
    }
}
