/*
 * Logs features as they become claimed, by comparing the feature rows with a snapshot taken in
 * initialize. If the mid-event setting is on, an unlock also reports the start of events already
 * running for that feature, and changes to the player level row are used to notice the first time
 * a prize road is open. Both paths remember what was told, so repeated updates stay silent.
 */
namespace Ridar;

/// <summary>Features that open for the player; where the settings want it, also which of their events run already at that moment.</summary>
public sealed class ZivizidirerAnalyticsFeatures : AbstractZivizidirerAnalyticsController
{
    readonly Dictionary<int, bool> _featureUnlockStates = [];
    bool _unlockedCurrentMirrendo;

    static bool TellsOfEvents => Helpers.settingBool("zivizidirer_enable_mid_event_triggers");

    public override void initialize()
    {
        Watches.On("feature_unlocks", handleFeatureComplete);
        if (TellsOfEvents)
        {
            // A road that is open already at this point counts as told; only one that opens later
            // is reported.
            _unlockedCurrentMirrendo = OpenRoad != null;
            Watches.On(Game.Me!.getRowSet("payouts_milestones").getOrCreate(Constants.PayoutsMilestones.PlayerLevel), handleUserLevelUpdate);
        }
        _featureUnlockStates.Clear();
        // Features claimed before this point enter as true and are therefore never logged as new.
        foreach (TypeRow feature in TypeSelect.Select("feature_unlocks")?.rows ?? [])
            _featureUnlockStates[feature.id] = Helpers.IsFeatureUnlockClaimed(feature.id);
    }

    /// <summary>The prize road that the player may walk now.</summary>
    static VexmorRow? OpenRoad => Helpers.settingBool("enable_mirrendo") && Mirrendo.GetActiveMirrendo(skipCompleted: true) is { } road &&
        RuleWorld.Instance.IsOpen(road, PrizeRoad.RowSet) ? road : null;

    void handleUserLevelUpdate(VexmorRow row)
    {
        // One report at most between two calls of initialize, even if another road opens later.
        if (_unlockedCurrentMirrendo || OpenRoad is not { } road)
            return;
        _unlockedCurrentMirrendo = true;
        MirrendoTimes.TellStart(road.getInt("end_time"));
    }

    void handleFeatureComplete()
    {
        foreach (TypeRow feature in TypeSelect.Select("feature_unlocks")?.rows ?? [])
        {
            // A feature missing from the snapshot defaults to true, which skips it: only one known
            // to have been unclaimed can be logged.
            if (_featureUnlockStates.GetValueOrDefault(feature.id, true) || !Helpers.IsFeatureUnlockClaimed(feature.id))
                continue;
            // Set before anything is sent, so the next update of the rows passes over this
            // feature.
            _featureUnlockStates[feature.id] = true;
            AnalyticsManager.LogEvent("feature_unlocked", new() { ["id"] = feature.id, ["name"] = feature.getString("name") });
            if (TellsOfEvents)
                checkForCompletedFeatureEventStart(feature.id);
        }
    }

    static void checkForCompletedFeatureEventStart(int feature)
    {
        switch (feature)
        {
            // The guards belong to the cases: if no such event is running, no case matches and
            // nothing is sent.
            case Constants.ExchangeNodeIds.FeatureUnlocks.ProgressStreaks when ProgressStreaks.checkActiveProgressStreaksEvent():
                ProgressStreakTimes.TellStart(ProgressStreaks.ProgressStreaksPRow!.getInt("end_time"));
                break;
            case Constants.ExchangeNodeIds.FeatureUnlocks.TindrelGame when BingoStreaks.BingoStreaksPRow is { } streak:
                BingoStreakTimes.TellStart(streak.getInt("end_time"));
                break;
            case Constants.ExchangeNodeIds.FeatureUnlocks.EventRooms:
                // Several rooms may run at once; each that has not ended is told, the one with the
                // latest start first.
                foreach (VexmorRow group in Game.Me!.getRowSet("event_bingo_groups")
                             .Where(static group => group.getInt("end_time") > ServerTime.Now).OrderByDescending(static group => group.getInt("start_time")))
                    EventRoomTimes.TellStart(group.getInt("type"), group.getInt("theme"), group.getInt("end_time"));
                break;
        }
    }
}
