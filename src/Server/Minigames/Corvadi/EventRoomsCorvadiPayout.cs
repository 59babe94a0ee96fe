/*
 * Spends one play on the next prize in the order that CupsDeal has drawn. The cups must have been
 * laid for this round before, as EventRoomsCorvadiReset does.
 */
namespace GameServer;

/// <summary>Takes a pick, and pays what lies under the cup.</summary>
sealed class EventRoomsCorvadiPayout : CupsCommand
{
    protected override void Run()
    {
        if (IsPrizeWaiting)
            Refuse("the prize of the round is to be claimed before");
        if (Mine.Int("plays") < 1)
            Refuse("the player has no pick left", ReplyCode.CantAfford);
        if (!Deal.IsOn(Round))
            Refuse("nothing lies under the cups");
        Mine.Add("plays", -1);
        (int id, bool isStar) = Deal.Take();
        VexmorMLNode payout = Rule(Design[isStar ? "event_corvadi_stars" : "event_corvadi_prizes"][id]!["payout"], isStar ? Boost : Factor);
        // Goes by the flag stored at the reset, not by the clock, so a doubler that has ended
        // since still counts.
        if (isStar && Mine.Int(StarDoubled) == 1)
            payout.multiplyBy(2);
        Reply["paid"] = Pay(payout);
        Reply["is_star"] = isStar ? 1 : 0;
    }
}
