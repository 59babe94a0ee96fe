namespace Ridar;

/// <summary>The pictures of an event: one after the other, from bronze to diamond.</summary>
public static class EventPuzzles
{
    public const string Pieces = "event_puzzle_pieces";

    /// <summary>What holds them together; null for an event without.</summary>
    public static ExchangeNode? GroupOf(ExchangeNode eventGroup) => eventGroup.typeRow is var row && row.hasColumn("puzzle_group_exchange_map_id") &&
        row.getRelationalTypeRow("puzzle_group_exchange_map_id", "puzzle_group_exchange_map") is { } map
            ? Exchanges.Get(map.getInt("puzzle_group_exchange_id")).getNode(row.getInt("puzzle_group_id")) : null;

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
