/*
 * Goes through the mission groups, records the reset of each that is due, and begins missions in
 * those whose req_ml the player meets.
 */
namespace GameServer;

/// <summary>Gives the player the missions of all groups that are open, and lets those groups begin anew that are due.</summary>
sealed class MissionsSync : Command
{
    protected override void Run()
    {
        foreach (IDesignRow group in Rules.Table("mission_groups") ?? [])
        {
            Row mine = Me["mission_groups"][group.Id];
            int? due = MissionRollover.Due(Rules, group, mine.Int("last_reset_time"));
            if (due is { } time)
                mine["last_reset_time"] = time;
            // A mission without a row begins at once. A known one begins again only when its group
            // is due and it was claimed or is unfinished; one that is finished but unclaimed
            // stays, so its reward can still be taken.
            if (group.Rule("req_ml", Rules).canAfford())
                foreach (IDesignRow mission in (Rules.Table("missions") ?? []).Where(row => row.Int("group") == group.Id))
                    if (Me["missions"].Find(mission.Id) is not { } known || due != null && (known.Int("claimed") == 1 || !mission.Rule("requires", Rules).canAfford()))
                        Begin(mission);
        }
    }

    void Begin(IDesignRow mission)
    {
        // MissionsClaim reads the expiration_time of 0 as no end.
        Row mine = Me["missions"][mission.Id];
        (mine["active"], mine["claimed"], mine["expiration_time"]) = (1, 0, 0);
        Baseline.Set(mission.Rule("requires", Rules), Call);
    }
}
