namespace GameServer;

/// <summary>Forgets missions that the game no longer has.</summary>
sealed class MissionsCleanUp : Command
{
    protected override void Run()
    {
        foreach (Row mission in Me["missions"].Where(row => Rules.Design("missions", row.Int("type")) == null).ToList())
            Me["missions"].Delete(mission);
    }
}
