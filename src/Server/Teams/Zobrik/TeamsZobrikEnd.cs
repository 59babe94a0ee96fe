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
        foreach (DesignRow prize in Take(drops))
            (prize.Int("jackpot") == 1 ? jackpot : paid).AddRange(Pay(Rule(prize["payout_ml"], factor)));
        Mine["last_bet_amount"] = drops;
        Count("zobrik_drops", drops);
        Team.Find(Me.Main.Text("alliance"), Call)?.Members[Me.Id].Add("zobrik_drops_weekly", drops);
        (Reply["paid"], Reply["jackpot"], Reply["jackpot_paid"]) = (paid, jackpot.Count > 0 ? 1 : 0, jackpot);
        DrawAhead();
    }
}
