namespace GameServer;

/// <summary>The first shot is free for players who meet the rule for it.</summary>
sealed class LogFreeLuckyShotUsed : RoundCommand
{
    protected override void Run()
    {
        Round round = Round.Of(Me);
        if (!RoundCost.IsShotFree(Rules))
            Refuse("the shot is not free for this player");
        Me.Personal["free_lucky_shot_used"] = 1;
        Shoot(round, "magnet_bingos"); // the first one shows what they can do
    }
}
