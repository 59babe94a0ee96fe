/*
 * Resets the player's collection rows for a new week: claims, theme, times and a window of one day
 * for each item. It then shows the team, if the player has one.
 */
namespace GameServer;

/// <summary>A new week of the team's collection: an item for each day, and prizes for those who come back for them.</summary>
sealed class TeamsCollectionStart() : OccasionStart("teams_collection_weekly")
{
    const int BeforeTeams = 3;

    protected override void Begin(Occasion occasion)
    {
        // Row 1 also carries the week's times, and TeamsCollectionEnd compares its start to tell
        // whether a newer week has begun.
        Row week = Me["teams_collection_weekly"][1];
        foreach (DesignRow prize in Design["teams_collection_weekly"].Where(static prize => prize.Id != BeforeTeams))
            Me["teams_collection_weekly"][prize.Id]["claims"] = 0;
        week["theme"] = Design["teams_collection_themes"].ElementAt(occasion.Id % Design["teams_collection_themes"].Count()).Id;
        (week["start_time"], week["end_time"]) = (occasion.Start, occasion.End + 1);
        foreach (DesignRow item in Design["teams_collection_items"])
        {
            Row mine = Me["teams_collection_items"][item.Id];
            // The sequence counts from 1, so item 3 opens two days after the start.
            int start = occasion.Start + (item.Int("node_sequence") - 1) * Seconds.Day;
            (mine["claims"], mine["start_time"], mine["end_time"]) = (0, start, start + Seconds.Day);
        }
        Me.Personal["last_teams_booster_seen"] = 0;
        Team.Find(Me.Main.Text("alliance"), Call)?.Show();
    }
}
