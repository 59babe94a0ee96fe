namespace GameServer;

/// <summary>What the player has answered when they were asked to rate the game in a store.</summary>
sealed class PERatingSaveStatus : Command
{
    static readonly string[] _stores = ["GooglePlay", "AppleAppStore", "AmazonApps", "FacebookCanvas", "Dev"];

    protected override void Run()
    {
        if (!_stores.Contains(Text("distribution")) || Int("status") is < 0 or > 3)
            Refuse("there is no such answer");
        Dictionary<string, object?> all = Json.ParseMap(Me.Main.Text("rating_data")) ?? [], mine = new() { ["status"] = Int("status") };
        if (Fields.ContainsKey("wait_time"))
            mine["wait_time"] = Now;
        all[Text("distribution")] = mine;
        Me.Main["rating_data"] = Json.Write(all);
    }
}
