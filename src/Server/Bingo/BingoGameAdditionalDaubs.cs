namespace GameServer;

/// <summary>The shot after the last ball, for its price, which grows with every shot of the round.</summary>
sealed class BingoGameAdditionalDaubs : RoundCommand
{
    protected override void Run()
    {
        Round round = Round.Of(Me);
        int most = Design.Setting("max_lucky_shot_basic_gb_uses")?.Int("value") ?? 0;
        if (round.Shots > 0 && most != -1 && round.Shots >= most)
            Refuse("there are no more shots in this round");
        ChargeInRound(RoundCost.OfShot(Rules, Room(round), round.Shots, round.Cards));
        Shoot(round);
    }
}
