namespace GameServer;

/// <summary>
/// The residents in the player's room. Some of them play about as much and as well as the player did in the week before, the others as is usual
/// in that league. All of it is settled when the player joins: nothing that they do then changes what the others do.
/// </summary>
sealed class Rivals(Tournament tournament, Call call)
{
    /// <summary>The room's best does a little more than the player did, and each after them a little less.</summary>
    const double Best = 1.1, Next = 0.92;

    /// <summary>Everybody has better days and worse ones: from half of what is usual for them to half as much again.</summary>
    const double WorstDay = 0.5;

    /// <summary>Where better rooms bring more: the best room that there is, and after how many days others open the next one.</summary>
    const int BestRoom = 6, DaysForRoom = 7;

    const int Day = 86400;

    readonly Row? _join = tournament.Join(call);

    int Seed => tournament.Id % 100_000 * 31;

    /// <summary>The boards of all time are older than the player: nobody there keeps pace with them.</summary>
    bool IsForATime => tournament.Start > 1;

    /// <summary>Their scores in a tournament that rounds count for. They begin on the day when the player does.</summary>
    public IEnumerable<(DesignRow Resident, long Score, int Time)> In(int league)
    {
        int until = Math.Min(call.World.Now, tournament.End);
        int from = IsForATime ? Math.Max(tournament.Start, _join?.Int(League.Joined) ?? 0) / Day * Day : call.Me.Personal.Int("creation_time") - 30 * Day;
        return Room(tournament.Type, league).Select(one => (one.Resident, (long)(Rounds(one.Resident, one.RoundsADay, from, until) * tournament.ScoreARound), until));
    }

    /// <summary>Who plays there, and how many rounds a day, counted as those of a good player.</summary>
    public IEnumerable<(DesignRow Resident, double RoundsADay)> Room(DesignRow type, int league)
    {
        DesignTables design = call.World.Design;
        DesignRow[] all = League.Players([.. design["residents"]], type, league, design);
        new Random(Seed + league).Shuffle(all);
        double pace = (IsForATime ? _join?.Int(League.Pace) ?? 0 : 0) / League.Type(design).Number("score_a_round") * Best;
        foreach (DesignRow resident in all.Take(tournament.Type.Int("room_size") - 1).OrderByDescending(League.Habit))
        {
            yield return (resident, Math.Max(League.Habit(resident), pace));
            pace *= Next;
        }
    }

    /// <summary>What one has played between two times; in better rooms rounds may count for several.</summary>
    public double Rounds(DesignRow resident, double roundsADay, int from, int until)
    {
        Random luck = new(Seed + resident.Id);
        double days = 0;
        for (int day = from; day < until; day += Day)
            days += (WorstDay + luck.NextDouble()) * Residents.Rounds(resident, day, Math.Min(until, day + Day)) / resident.Int("rounds_a_day") * BestRoomAfter((day - from) / Day);
        return days * roundsADay;

        int BestRoomAfter(int days) => tournament.Type.Int("rooms_count") == 0 ? 1 : Math.Min(BestRoom, Math.Max(1, _join?.Int(League.Room) ?? 1) + days / DaysForRoom);
    }
}
