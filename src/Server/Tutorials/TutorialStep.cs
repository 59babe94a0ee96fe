namespace GameServer;

/// <summary>Remembers how far the player came in a tutorial.</summary>
sealed class TutorialStep : Command
{
    protected override void Run()
    {
        string key = Text("tutorial");
        if (!Design["tutorials"].Any(row => row.Text("key_name") == key))
            Refuse("there is no such tutorial");
        Me["tutorials"][key]["step"] = Int("step");
    }
}
