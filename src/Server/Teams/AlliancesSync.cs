namespace GameServer;

/// <summary>The player's team as it is now.</summary>
sealed class AlliancesSync : Command
{
    protected override void Run()
    {
        Team.Mine(Call).Show();
        Resync(Me["teams_collection_symbols"]); // others may have sent some
    }
}
