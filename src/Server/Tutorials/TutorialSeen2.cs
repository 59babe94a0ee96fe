namespace GameServer;

/// <summary>The player has seen a tutorial. For one that is a template, a column of the personal row says so, too.</summary>
sealed class TutorialSeen2 : TutorialCommand
{
    protected override void Run()
    {
        string column = Text("tutorial"), key = Text("key");
        DesignRow tutorial = key.Length > 0 ? FindByKey(key) : Find(row => row.Text("asset_name") is { Length: > 0 } asset &&
            (TutorialNames.SeenKey(asset) == column || TutorialNames.Variant(asset).Name == column));
        Row mine = Mine(tutorial);
        if (tutorial["payout_seen"] != null && mine.Int("seen") == 0 && Rule(tutorial["req_ml"]).canAfford())
            Reply["paid"] = Pay(Rule(tutorial["payout_seen"]));
        mine["seen"] = 1;
        if (key.Length == 0)
            Me.Personal[column] = 1;
    }
}
