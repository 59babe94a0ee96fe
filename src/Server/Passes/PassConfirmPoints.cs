namespace GameServer;

/// <summary>The game has shown the player all points.</summary>
sealed class PassConfirmPoints : Command
{
    protected override void Run()
    {
        Row points = Me["currencies"][BingoPasses.Points];
        points["amount_confirmed"] = points.Int("amount");
    }
}
