namespace GameServer;

/// <summary>
/// The residents in the player's room. The best of them play about as much and as well as the player did in the week before, the others as is usual
/// in that league. Nothing that the player does changes what the others do in the same week.
/// </summary>
sealed class Rivals(Tournament tournament, Call call)
{
    /// <summary>The best one does more than the player did, in some rooms little and in others a third, and each after them a little less.</summary>
    const double Least = 1, Most = 1.32, Next = 0.9;

    /// <summary>Everybody has better days and worse ones: from half of what is usual for them to half as much again.</summary>
    const double WorstDay = 0.5;

    /// <summary>Where better rooms bring more: the best room that there is, and after how many days others open the next one.</summary>
    const int BestRoom = 6, DaysForRoom = 7;

    /// <summary>What the player had at the end of each week of a tournament that is longer. Who joined before this was written down has none.</summary>
    public const string Weeks = "weeks";

    const int Week = 7;

    readonly Row? _join = tournament.Join(call);

    int Seed => tournament.Id % 100_000 * 31;

    /// <summary>The boards of all time are older than the player: nobody there keeps pace with them.</summary>
    bool IsForATime => tournament.Start > 1;

    static int FirstDay(Tournament tournament, Row? join) => Math.Max(tournament.Start, join?.Int(League.Joined) ?? 0) / Seconds.Day * Seconds.Day;

    /// <summary>Before the player gets more: weeks that have ended since they last did are over for them.</summary>
    public static void Note(Tournament tournament, Row join, int now)
    {
        int over = (now - FirstDay(tournament, join)) / Seconds.Week;
        if (tournament.Start > 1 && join[Weeks] is List<object?> weeks && over > weeks.Count)
            join[Weeks] = new List<object?>([.. weeks, .. Enumerable.Repeat<object?>(join.Long("score"), over - weeks.Count)]);
    }

    /// <summary>Their scores in a tournament that rounds count for. They begin on the day when the player does.</summary>
    public IEnumerable<(DesignRow Resident, long Score, int Time)> In(int league)
    {
        int until = Math.Min(call.World.Now, tournament.End), from = IsForATime ? FirstDay(tournament, _join) : call.Me.Personal.Int("creation_time") - 30 * Seconds.Day;
        double[] paces = [.. Enumerable.Range(0, Math.Max(0, until - from) / Seconds.Week + 1).Select(Pace)];
        return Room(tournament.CountsPlay ? league : Among).Select(one =>
        {
            Random luck = Luck(one.Resident);
            double score = 0;
            for (int day = from; day < until; day += Seconds.Day)
            {
                double usual = League.Habit(one.Resident) * tournament.ScoreARound * RoomAfter((day - from) / Seconds.Day);
                double done = (double)Residents.Rounds(one.Resident, day, Math.Min(until, day + Seconds.Day)) / one.Resident.Int("rounds_a_day");
                score += Form(luck) * done * Math.Max(usual, paces[(day - from) / Seconds.Week] * one.Share);
            }
            return (one.Resident, (long)score, until);
        });
    }

    /// <summary>What the player brought on a day of the week before the given one of the tournament.</summary>
    double Pace(int week)
    {
        if (!IsForATime || _join == null)
            return 0;
        if (week == 0 || _join[Weeks] is not List<object?> weeks)
            return Values.Double(_join[League.Pace] ?? 0) * tournament.ScoreARound / League.Type(call.World.Design).Number("score_a_round") * RoomAfter(week * Week);
        return (double)(Until(week) - Until(week - 1)) / Week;

        long Until(int week) => week == 0 ? 0 : week <= weeks.Count ? Values.Long(weeks[week - 1]) : _join.Long("score");
    }

    int RoomAfter(int days) => tournament.Type.Int("rooms_count") == 0 ? 1 : Math.Min(BestRoom, Math.Max(1, _join?.Int(League.Room) ?? 1) + days / DaysForRoom);

    /// <summary>Who plays there, and how much of what the player does each of them does at least.</summary>
    public IEnumerable<(DesignRow Resident, double Share)> Room(int league)
    {
        DesignTables design = call.World.Design;
        DesignRow[] all = [.. design["residents"]];
        if (IsForATime)
            all = League.Players(all, League.Type(design), league, design);
        Random luck = new(Seed + league);
        luck.Shuffle(all);
        double share = IsForATime ? Least + (Most - Least) * luck.NextDouble() : 0;
        foreach (DesignRow resident in all.Take(tournament.Type.Int("room_size") - 1).OrderByDescending(League.Habit))
        {
            yield return (resident, share);
            share *= Next;
        }
    }

    /// <summary>The player's league when they came: in tournaments without leagues, too, they are among those who play as much.</summary>
    public int Among => _join?.Int(League.Among) is > 0 and var league ? league : League.Of(call.Me, League.Type(call.World.Design));

    /// <summary>The same for one of them whenever somebody looks.</summary>
    public Random Luck(DesignRow resident) => new(Seed + resident.Id);

    /// <summary>How good their next day is.</summary>
    public static double Form(Random luck) => WorstDay + luck.NextDouble();
}
