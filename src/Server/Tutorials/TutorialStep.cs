namespace GameServer;

/// <summary>Remembers how far the player came in a tutorial.</summary>
sealed class TutorialStep : TutorialCommand
{
    protected override void Run()
    {
        string name = Text("tutorial");
        Mine(Find(row => row.Text("key_name") == name || name.Length > 0 && TutorialNames.Variant(row.Text("asset_name")).Name == name))["step"] = Int("step");
    }
}
