namespace Ridar;

/// <summary>Asks for the next of the first missions when the last one is finished.</summary>
public sealed class FTUEMissionsSync : Component
{
    protected override void Start()
    {
        if (Game.Me!.getRowSet(PlayerMissions.FTUEMissionsTableName).LastOrDefault(static row => row.type != null && row.getInt("active") == 1) is not { } last)
            return;
        int node = last.getInt("node_sequence");
        if (TypeSelect.Select(PlayerMissions.FTUEMissionsTableName)!.Any(row => row.getInt("node_sequence") > node) && last.type!.getVXM("req_ml").canAfford())
            _ = new Server.FTUEMissionsNext(node);
    }
}
