namespace Ridar;

/// <summary>The pictures of an event: one after the other, from bronze to diamond.</summary>
public static class EventPuzzles
{
    /// <summary>What holds them together; null for an event without.</summary>
    public static ExchangeNode? GroupOf(ExchangeNode eventGroup) => MapOf(eventGroup) is { } map
        ? Exchanges.Get(map.getInt("puzzle_group_exchange_id")).getNode(eventGroup.typeRow.getInt("puzzle_group_id")) : null;

    /// <summary>The table of their pieces; null for an event without.</summary>
    public static string? PiecesOf(ExchangeNode eventGroup) => MapOf(eventGroup)?.getString("puzzle_piece_type_table");

    static TypeRow? MapOf(ExchangeNode group) => group.typeRow is var row && row.hasColumn("puzzle_group_exchange_map_id")
        ? row.getRelationalTypeRow("puzzle_group_exchange_map_id", "puzzle_group_exchange_map") : null;

    /// <summary>The one that rounds bring pieces of now.</summary>
    public static ExchangeNode? Current(ExchangeNode eventGroup) => GroupOf(eventGroup)?.firstActiveChild();

    /// <summary>What a picture pays to this player.</summary>
    public static VexmorMLNode PayoutOf(ExchangeNode picture)
    {
        VexmorMLNode payout = picture.getPayout();
        if (EconomyLevel.Additive(RuleWorld.Instance, picture.exchange.typeRow!) is { } more)
            payout.merge(more);
        return payout;
    }
}
