/*
 * Makes the row of a new streak when an occasion begins, lets it wait for one that still runs, and
 * clears away old rows.
 */
namespace GameServer;

/// <summary>A new streak, from its beginning. Of several the player has one after the other.</summary>
abstract class StreakStart(string rowSet) : OccasionStart(rowSet)
{
    readonly string _rowSet = rowSet;

    protected sealed override void Begin(Occasion occasion)
    {
        RowSet streaks = Me[_rowSet];
        int start = occasion.Start;
        // The loop deletes from the set, so it goes over a copy. For an occasion from 100 to 300
        // and an old streak that ends at 200, the new one runs from 200 to 300. The row of the
        // first streak stays, because BingoStreaksFtueStart knows by its end time that the player
        // had it.
        foreach (Row old in streaks.ToArray())
            if (old.Int("end_time") > start)
                start = old.Int("end_time");
            else if (old.Int("id") != BingoStreaksFtueStart.First)
                streaks.Delete(old);
        // The older streak fills the whole occasion, so no time is left for a new one.
        if (start >= occasion.End)
            return;
        Row streak = streaks[occasion.Id];
        (streak["type"], streak["start_time"], streak["end_time"]) = (occasion.Int(_rowSet), start, occasion.End);
        streak["current_timeline_id"] = Math.Max(1, occasion.Int("timeline"));
    }
}
