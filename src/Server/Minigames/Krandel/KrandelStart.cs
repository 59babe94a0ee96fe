namespace GameServer;

/// <summary>Draws what the money tiles will pay, once for each game.</summary>
sealed class KrandelStart : Command
{
    protected override void Run()
    {
        Row game = Me["krandel"].FirstOrDefault() ?? throw new Refusal(ReplyCode.Refused, "no round has led the player to the tiles");
        if (game.Int("outcome") == 0)
            game["outcome"] = DrawByWeight([.. Design["krandel_outcomes"]]).Id;
        Reply["outcome_id"] = game["outcome"];
    }
}
