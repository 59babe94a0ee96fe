/*
 * Plays some chips on the peg board: it checks the number and the board, charges the tokens and
 * pays prizes that were drawn beforehand. The same chips move the current round on in Advance and
 * count for the player's weekly total in the team. DrawAhead comes last, to fill up what Take has
 * used.
 */
namespace GameServer;

/// <summary>Takes the tokens for some chips, and pays what they win.</summary>
sealed class TeamsZobrikEnd : PegBoardCommand
{
    const int PegBoard = 31;

    protected override void Run()
    {
        int drops = Int("dropAmount");
        if (drops < 1 || drops > Bets.Max())
            Refuse("so many chips can't be dropped");
        ExchangeNode board = Exchange(PegBoard)[1];
        if (!board.IsOpen)
            Refuse("the board isn't open to the player");
        VexmorMLNode cost = board.Cost;
        cost.multiplyBy(drops);
        Charge(cost);
        List<object?> paid = [], jackpot = [];
        float factor = EconomyLevel.Factor(Rules, "teams_zobrik_payout_multiplier");
        // Take refuses when fewer prizes are drawn than chips fall, so TeamsZobrikStart or an
        // earlier play must have drawn them.
        foreach (DesignRow prize in Take(drops))
            (prize.Int("jackpot") == 1 ? jackpot : paid).AddRange(Pay(Rule(prize["payout_ml"], factor)));
        Mine["last_bet_amount"] = drops;
        Reply["round_paid"] = Advance(drops, factor);
        Count("zobrik_drops", drops);
        if (Team.Find(Me.Main.Text("alliance"), Call) is { } team)
        {
            team.Members[Me.Id].Add("zobrik_drops_weekly", drops);
            team.TellOthers();
        }
        (Reply["paid"], Reply["jackpot"], Reply["jackpot_paid"]) = (paid, jackpot.Count > 0 ? 1 : 0, jackpot);
        DrawAhead();
    }

    /// <summary>The round that the board is in goes on, and pays when it is complete. What it didn't need counts for the next.</summary>
    List<object?> Advance(int drops, float factor)
    {
        DesignRow[] rounds = [.. Design["teams_zobrik_rounds"]];
        DesignRow now = rounds[Mine.Int("current_round") % rounds.Length];
        int progress = Mine.Int("current_round_progress") + drops;
        bool isComplete = progress >= now.Int("target");
        // With a target of 50, a progress of 45 and 10 chips, the round is complete and the next
        // begins at 5. One call completes one round at most.
        Mine["current_round_progress"] = isComplete ? progress - now.Int("target") : progress;
        if (!isComplete)
            return [];
        Mine["current_round"] = (Mine.Int("current_round") + 1) % rounds.Length;
        return Pay(Rule(now["payout_ml"], factor));
    }
}
