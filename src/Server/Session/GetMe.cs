namespace GameServer;

/// <summary>The player's whole record.</summary>
sealed class GetMe : Command
{
    protected override void Run()
    {
        if (World.Maintenance)
            Reply["maintenance"] = 1;
        int developer = IsDeveloper ? 1 : 0;
        if (Me.Main.Int("dev") != developer)
            Me.Main["dev"] = developer;
        Changes.Define();
        foreach (string rowSet in World.RowSets.Of("user"))
            Resync(Me[rowSet]);
        Team.Find(Me.Main.Text("alliance"), Call)?.Show();
    }
}
