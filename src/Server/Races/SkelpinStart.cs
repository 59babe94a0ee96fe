namespace GameServer;

/// <summary>The race is open to the player. One of the last time that they haven't seen the end of stays until they have.</summary>
sealed class SkelpinStart() : OccasionStart("skelpin")
{
    const int FreeTickets = 2;

    protected override void Begin(Occasion occasion)
    {
        Row tickets = Me["currencies"][Race.Tickets], mine = Race.Of(Me);
        int last = mine.Int("start_time"); // 0 before the first race, when there were no free ones yet
        int used = last == 0 ? FreeTickets : Me["tournament_joins"].Count(join => join.Int(Race.Finish) > 0 && join.Int(League.Joined) >= last);
        tickets["amount"] = Math.Max(FreeTickets, tickets.Int("amount") + Math.Min(FreeTickets, used)); // free ones of the last time don't add up
        (mine["scheduler_id"], mine["start_time"], mine["end_time"], mine["launch_seen"]) = (occasion.Id, occasion.Start, occasion.End, 0);
        foreach (DesignRow cup in Design["skelpin_cups"])
            mine[$"cup_{cup.Id}"] = 0;
    }
}
