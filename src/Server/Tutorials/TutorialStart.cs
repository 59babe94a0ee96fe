namespace GameServer;

/// <summary>Counts how often a tutorial was begun.</summary>
sealed class TutorialStart : TutorialCommand
{
    protected override void Run()
    {
        string asset = Text("tutorial"), key = Text("key");
        Mine(key.Length > 0 ? FindByKey(key) : Find(row => row.Text("asset_name") == asset && asset.Length > 0)).Add("starts", 1);
    }
}
