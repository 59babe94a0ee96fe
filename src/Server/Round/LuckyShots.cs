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
        Charge(RoundCost.OfShot(Rules, Room(round), round.Shots, round.Cards));
        Me["stats"]["lucky_shot_used"].Add("c", 1);
        round.Shot();
    }
}

/// <summary>The first shot is free for players who meet the rule for it.</summary>
sealed class LogFreeLuckyShotUsed : RoundCommand
{
    protected override void Run()
    {
        Round round = Round.Of(Me);
        if (!RoundCost.IsShotFree(Rules))
            Refuse("the shot is not free for this player");
        Me["stats"]["lucky_shot_used"].Add("c", 1);
        Me.Personal["free_lucky_shot_used"] = 1;
        round.Shot();
    }
}

/// <summary>A special ball that the player owns; of several, the one that runs out first.</summary>
sealed class ExpirablesGolfBallExchange : RoundCommand
{
    protected override void Run()
    {
        Round round = Round.Of(Me);
        int type = Int("expirableId");
        if (type is not (2 or 3) || Me["expirables"].Where(row => row.Int("type") == type && row.Int("expiry") > Now).MinBy(static row => row.Int("expiry")) is not { } ball)
        {
            Refuse("the player has no such ball");
            return;
        }
        Me["expirables"].Delete(ball);
        Me["stats"]["lucky_shot_used"].Add("c", 1);
        Reply["ball_used"] = type;
        round.Shot();
    }
}

sealed class SetLuckyShotIntroFlag : Command
{
    protected override void Run() => Me.Personal["seen_lucky_shot_intro"] = 1;
}

sealed class LogLuckyShotOffersSeen : Command
{
    protected override void Run() => Me["stats"]["lucky_shot_offers_seen"].Add("c", 1);
}
