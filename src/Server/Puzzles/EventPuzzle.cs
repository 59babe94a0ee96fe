namespace GameServer;

/// <summary>The pictures of an event: one after the other, from bronze to diamond, which can be completed again and again.</summary>
static class EventPuzzle
{
    public const string Table = "event_puzzles";

    /// <summary>The one that the player is at; null for an event without.</summary>
    public static ExchangeNode? Current(ExchangeNode group, Call call) =>
        MapOf(group, call) is { } map
            ? ExchangeTree.Of(map.Int("puzzle_group_exchange_id"), call)[group.Row.Int("puzzle_group_id")].children.FirstOrDefault(static picture => !picture.IsLocked) : null;

    /// <summary>The table of their pieces, for an event or for what holds its pictures together.</summary>
    public static string PiecesOf(ExchangeNode group, Call call) => MapOf(group, call)?.Text("puzzle_piece_type_table") ?? "";

    static DesignRow? MapOf(ExchangeNode group, Call call) => call.Design["puzzle_group_exchange_map"][group.Row.Int("puzzle_group_exchange_map_id")];
}
