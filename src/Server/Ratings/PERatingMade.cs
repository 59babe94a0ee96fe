namespace GameServer;

/// <summary>What the player thinks of the game, in stars.</summary>
sealed class PERatingMade : Command
{
    protected override void Run()
    {
        if (Int("rating") is < 1 or > 5)
            Refuse("there are one to five stars");
        Me.Main["rating"] = Int("rating");
    }
}
