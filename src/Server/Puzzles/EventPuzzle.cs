namespace GameServer;

/// <summary>The pictures of an event: one after the other, from bronze to diamond, which can be completed again and again.</summary>
static class EventPuzzle
{
    public const string Table = "event_puzzles";

    /// <summary>The one that the player is at; null for an event without.</summary>
    public static ExchangeNode? Current(ExchangeNode group, Call call) =>
        call.Rules.Design("puzzle_group_exchange_map", group.Row.Int("puzzle_group_exchange_map_id")) is { } map
            ? ExchangeTree.Of(map.Int("puzzle_group_exchange_id"), call)[group.Row.Int("puzzle_group_id")].children.FirstOrDefault(static picture => !picture.IsLocked) : null;
}
