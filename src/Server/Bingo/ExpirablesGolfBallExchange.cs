namespace GameServer;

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
