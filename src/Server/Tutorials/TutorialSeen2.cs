namespace GameServer;

/// <summary>The player has seen a tutorial to its end.</summary>
sealed class TutorialSeen2 : Command
{
    protected override void Run()
    {
        string key = Text("key");
        if (!Design["tutorials"].Any(row => row.Text("key_name") == key))
            Refuse("there is no such tutorial");
        Me["tutorials"][key]["seen"] = 1;
    }
}
