namespace GameServer;

/// <summary>Tells the features when a new day has begun for a player.</summary>
sealed class Days(World world)
{
    readonly Dictionary<long, int> _known = [];

    /// <summary>Before a command, with which it is stored and told to the client.</summary>
    public void Begin(long player, Func<Call> newCall)
    {
        int today = world.Now / Seconds.Day;
        if (_known.GetValueOrDefault(player) == today)
            return;
        Call call = newCall();
        Row seen = call.Me["days"]["seen"];
        if (seen.Int("day") == today)
        {
            _known[player] = today; // it was stored for good
            return;
        }
        seen["day"] = today;
        EndWaits(call.Me);
        call.Save();
        foreach (NewDay feature in world.Features.Each<NewDay>(call))
            Begin(feature, today, newCall());
    }

    static void Begin(NewDay feature, int today, Call call)
    {
        feature.Call = call;
        if (!call.Let(feature, () => feature.Begin(today)))
            return;
        call.Save();
        foreach (Action next in call.Afterwards)
            next();
    }

    /// <summary>Whoever once played with a date in the future would wait for it with all that comes back after a while.</summary>
    void EndWaits(GameObject player)
    {
        foreach ((string set, string column, int most, string[] along) in world.RowSets.Ahead)
            foreach (Row row in player[set])
                if (row.Int(column) - world.Now is var late && late > most)
                {
                    row[column] = world.Now;
                    foreach (string other in along)
                        row.Add(other, -late);
                }
    }
}
