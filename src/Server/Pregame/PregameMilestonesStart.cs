/*
 * Clears the collected amounts and the track's progress, and gives the track the occasion's theme,
 * id and end; a theme below 1 becomes 1.
 */
namespace GameServer;

/// <summary>Begins the milestones anew, with another thing to collect.</summary>
sealed class PregameMilestonesStart() : OccasionStart("pregame_milestone")
{
    protected override void Begin(Occasion occasion)
    {
        // The last_claim_time of 0 leaves the clock waiting until PregameClock.Note starts it.
        Row collected = Me["currencies"][PregameMilestonesSetConf.Collected], track = Me["payouts_milestones"][PregameMilestonesClaim.Track];
        (collected["amount"], collected["amount_confirmed"]) = (0, 0);
        (track["theme"], track["scheduler_id"], track["end_time"]) = (Math.Max(1, occasion.Int("theme")), occasion.Id, occasion.End);
        (track["claims"], track["last_claim_target"], track["last_claim_time"]) = (0, 0, 0);
    }
}
