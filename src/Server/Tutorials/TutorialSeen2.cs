namespace GameServer;

/// <summary>The player has seen a tutorial to its end.</summary>
sealed class TutorialSeen2 : Command
{
    protected override void Run()
    {
        string key = Text("key");
        DesignRow row = Design["tutorials"].FirstOrDefault(row => row.Text("key_name") == key) ?? throw new Refusal(ReplyCode.Refused, "there is no such tutorial");
        if (row["payout_seen"] != null && Me["tutorials"][key].Int("seen") == 0 && Rule(row["req_ml"]).canAfford())
            Reply["paid"] = Pay(Rule(row["payout_seen"]));
        Me["tutorials"][key]["seen"] = 1;
    }
}
