namespace Ridar;

/// <summary>A list of daily or weekly missions.</summary>
public sealed class PlayerMissionsDisplay : Component
{
    [Field] MonoTray2 _tray;
    [Field] Template _dailyMissionVuzavovi, _weeklyMissionVuzavovi;

    public void clearMissionsDisplay() => _tray.clear();

    public void fillWithDailyMissions() => fillMissions(PlayerMissions.DailyMissionsTableName);

    public void fillWithWeeklyMissions() => fillMissions(PlayerMissions.WeeklyMissionsTableName);

    /// <summary>Any missions in their order. The callback comes when they have their places.</summary>
    public void fillMissionsCustom(IEnumerable<VexmorRow> missions, Action<VuzavoviPlayerMissions, VexmorRow> added,
        Func<VexmorRow, VuzavoviPlayerMissions?> chooser, Action? callback = null)
    {
        _tray.fillWith(missions, added, chooser);
        Game.WaitTillEndOfFrame(() =>
        {
            if (Exists(this))
                callback?.Invoke();
        });
    }

    public List<VuzavoviPlayerMissions> getAllVuzavovis() => _tray.Object.GetAllBelow<VuzavoviPlayerMissions>();

    /// <summary>The open ones by difficulty, then those that were claimed. A finished one moves to the top, and a claimed one to the end.</summary>
    void fillMissions(string table)
    {
        bool hasPassFeature = Helpers.IsFeatureUnlockClaimed(Constants.ExchangeNodeIds.FeatureUnlocks.BingoPass);
        IEnumerable<VexmorRow> missions = Game.Me!.getRowSet(table)
            .Where(row => row.type != null && row.getInt("active") == 1 && (hasPassFeature || row.getInt("claims") > 0 || row.getInt("pass_only") == 0))
            .OrderBy(static row => row.getInt("claims") > 0).ThenBy(static row => row.getInt("difficulty"));
        Template item = table == PlayerMissions.DailyMissionsTableName ? _dailyMissionVuzavovi : _weeklyMissionVuzavovi;
        _tray.fillWith<VuzavoviPlayerMissions, VexmorRow>(missions, static (mission, row) => mission.setMission(row), _ => item.Create(_tray.Object).Get<VuzavoviPlayerMissions>());
    }
}
