namespace GameServer;

/// <summary>A board of closed things. Each round has one of its own, on which one thing leads to the next round.</summary>
/// <param name="Group">The event.</param>
/// <param name="Pulls">What opening one costs: the first node of that set.</param>
/// <param name="Cells">The table of what there is to open, each for a round ("tier"), and the player's rows for it.</param>
sealed record PrizeBoard(int Group, int Pulls, string Cells)
{
    public static readonly PrizeBoard Locks = new(5, 33, "event_oskerin_locks"), Envelopes = new(6, 34, "event_brimlet_pockets"),
        Tags = new(7, 36, "event_lunnet_tags"), Flowers = new(8, 37, "event_fennow_slots");
}
