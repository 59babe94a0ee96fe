namespace GameServer;

/// <summary>
/// A special ball that the player owns; of several, the one that runs out first. The cosmic ball daubs everything, and the magnet collects all
/// letters: what is complete then is a bingo.
/// </summary>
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
        IDesignRow rules = Of(Room(round), "bingo_room_rules");
        Shoot(round, "magnet_bingos", everywhere: type == Cosmic ? rules.Int("max_bingos_per_card") : rules.Value("bingos_allowed") is "CardItem" ? 1 : 0);
    }
}
