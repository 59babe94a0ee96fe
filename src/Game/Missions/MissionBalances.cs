/*
 * Notes the progress of active missions when cacheStartGame runs, keyed by the player's row, so
 * that later progress can be compared with it.
 */
namespace Ridar;

/// <summary>How far the running missions were.</summary>
public sealed class MissionBalances : BalancesBefore
{
    readonly Dictionary<VexmorRow, float> _missionProgress = [];

    public IReadOnlyDictionary<VexmorRow, float> missionProgress => _missionProgress;

    public override void cacheStartGame()
    {
        Add("daily_missions");
        Add("weekly_missions");
        // The same test as IsFirstTime in AnimatedAfterBingoMissions; without an entry from here,
        // these missions would show no gain there.
        if (Helpers.settingBool("ftue_missions") && !Helpers.IsFeatureUnlockClaimed(Constants.ExchangeNodeIds.FeatureUnlocks.Missions))
            Add("ftue_missions");
    }

    void Add(string rowSet)
    {
        foreach (VexmorRow mission in Game.Me!.getRowSet(rowSet))
            if (mission.getInt("active") == 1 && mission.type is { } type)
                _missionProgress[mission] = (float)type.getVXM("req_ml").progressHuman();
    }
}
