namespace GameServer;

/// <summary>
/// What runs when. The table "calendar" repeats itself, so that every day has its events without anybody planning ahead: a row
/// returns "every" so many days, begins on day "from" of them and stays for "days". Nothing waits for its time here: an event
/// begins and ends for a player when the game asks for it.
/// </summary>
static class Calendar
{
    /// <summary>The numbers of a row's occasions begin with the row's own.</summary>
    const int Times = 100_000;

    /// <summary>All that run at some moment between the two, in the order in which they begin.</summary>
    public static IEnumerable<Occasion> Between(DesignTable calendar, int from, int to) =>
        calendar.SelectMany(row => Of(row, from, to)).OrderBy(static occasion => occasion.Start);

    public static Occasion? Find(DesignTable calendar, int id) => calendar[id / Times] is { } row ? Of(row, id % Times) : null;

    /// <summary>The number of the row that it is an occasion of.</summary>
    public static int Row(Occasion occasion) => occasion.Id / Times;

    static IEnumerable<Occasion> Of(DesignRow row, int from, int to)
    {
        int time = Math.Max(0, (from / Seconds.Day - row.Int("from")) / row.Int("every") - 1);
        for (Occasion next = Of(row, time); next.Start <= to; next = Of(row, ++time))
            if (next.End >= from)
                yield return next;
    }

    static Occasion Of(DesignRow row, int time)
    {
        int start = (time * row.Int("every") + row.Int("from")) * Seconds.Day;
        return new(row.Id * Times + time, row.Int("thread"), start, start + row.Int("days") * Seconds.Day - 1, row["data"] as Map ?? []);
    }
}
