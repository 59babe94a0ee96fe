namespace Ridar;

/// <summary>The first missions that are not claimed yet, also those that come later.</summary>
public sealed class FTUEMissionsDisplay : Component
{
    [Field] MonoTray2 _tray;

    public void clearMissionsDisplay() => _tray.clear();

    public void fillWithFTUEMissions() => _tray.fillWith<VuzavoviPlayerMissions, VexmorRow>(
        Game.Me!.getRowSet(PlayerMissions.FTUEMissionsTableName)
            .Where(static row => row.type != null && row.getInt("claims") <= 0).OrderBy(static row => row.getInt("node_sequence")),
        static (mission, row) => mission.setMission(row));

    public List<VuzavoviPlayerMissions> getAllVuzavovis() => _tray.Object.GetAllBelow<VuzavoviPlayerMissions>();
}
