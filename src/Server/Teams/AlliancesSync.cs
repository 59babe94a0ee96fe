namespace GameServer;

/// <summary>The player's team as it is now. Others may have removed them.</summary>
sealed class AlliancesSync : Command
{
    protected override void Run()
    {
        Resync(Me["users"]);
        if (Team.Find(Me.Main.Text("alliance"), Call) != null)
            Team.Mine(Call).Show();
        Resync(Me["teams_collection_symbols"]); // others may have sent some
    }
}
