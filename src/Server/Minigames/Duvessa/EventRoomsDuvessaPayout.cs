/*
 * Merges the prizes that the thrown dice show into one payment, then clears the throw, so that a
 * second claim is refused.
 */
namespace GameServer;

/// <summary>Pays what the dice show, for each bingo of the game.</summary>
sealed class EventRoomsDuvessaPayout() : EventGameCommand(EventRoomsDuvessaThrowDice.Duvessa)
{
    protected override void Run()
    {
        int bingos = Mine.Int("bingos");
        if (bingos < 1)
            Refuse("no dice were thrown");
        VexmorMLNode payout = Rule(null);
        // A prize shown twice is merged twice; with 3 bingos and a Factor of 2, each time at level
        // 6.
        foreach (DesignRow prize in Design["event_duvessa_prizes"])
            for (int i = RallyDice.Times(prize.Text("payout_type"), Me.Personal.Int); i > 0; i--)
                payout.merge(Rule(prize["payout"], bingos * Factor));
        Mine.Add("plays", -bingos);
        Mine["bingos"] = Mine["throws"] = 0;
        Reply["paid"] = Pay(payout);
    }
}
