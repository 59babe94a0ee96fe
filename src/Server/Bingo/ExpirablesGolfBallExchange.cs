namespace GameServer;

/// <summary>A special ball that the player owns; of several, the one that runs out first.</summary>
sealed class ExpirablesGolfBallExchange : RoundCommand
{
    const int Magnet = 2, Cosmic = 3;

    protected override void Run()
    {
        Round round = Round.Of(Me);
        int type = Int("expirableId");
        if (type is not (Magnet or Cosmic) ||
            Me["expirables"].Where(row => row.Int("type") == type && row.Int("expiry") > Now).MinBy(static row => row.Int("expiry")) is not { } ball)
        {
            Refuse("the player has no such ball");
            return;
        }
        Return(Rule(new List<object?>
        {
            new Map
            {
                ["type"] = "row", ["rowSet"] = "expirables", ["operation"] = "insert", ["key"] = new Map(),
                ["data"] = new Map { ["type"] = type, ["expiry"] = ball["expiry"] },
            },
        }));
        Me["expirables"].Delete(ball);
        Reply["ball_used"] = type;
        Shoot(round, type == Cosmic ? "cosmic_bingos" : "magnet_bingos", everywhere: type == Cosmic);
    }
}
