/*
 * Sends the player's whole record. Switches and test groups are set first, so that the resync of
 * the user's row sets comes after them; the team, if one is found, is shown last.
 */
namespace GameServer;

/// <summary>The player's whole record.</summary>
sealed class GetMe : Command
{
    protected override void Run()
    {
        if (World.House.Maintenance)
            Reply["maintenance"] = 1;
        Switches.Set(Me.Main, IsDeveloper, World.House.Developers.GetValueOrDefault(Me.Id) ?? []);
        TestGroups.Join(Me, World.House.Tests);
        Changes.Define();
        foreach (RowSet rowSet in Me.All(World.RowSets.Of("user")))
            Resync(rowSet);
        Team.Find(Me.Main.Text("alliance"), Call)?.Show();
    }
}
