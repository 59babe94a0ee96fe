namespace GameServer;

/// <summary>
/// The residents in the player's room. Each morning the best of them set out to be where the player will be that evening, as far as the days before
/// tell; the others play as is usual in that league. Nothing that the player does changes what the others do on the same day.
/// </summary>
sealed class Rivals(Tournament tournament, Call call)
{
    /// <summary>The best one does more than the player, in some rooms little and in others a third, and each after them up to so much less.</summary>
    const double Least = 1, Most = 1.32, Next = 0.2;

    /// <summary>In some weeks the best one wants to be that far behind the player, in others ahead, in days of play.</summary>
    const double Behind = 0.6, Ahead = 0.8;

    /// <summary>Where better rooms bring more, players do that much more on a day than they did on the last ones.</summary>
    const double Growth = 0.15;

    /// <summary>Nobody wants to do more on a day than so many times what the player does on one.</summary>
    const double Haste = 1.8;

    /// <summary>Everybody has better days and worse ones: from half of what is usual for them to half as much again.</summary>
    const double WorstDay = 0.5;

    /// <summary>So many days say how much the player does on one.</summary>
    const int Telling = 4;

    /// <summary>Where better rooms bring more: the best room that there is, and after how many days others open the next one.</summary>
    const int BestRoom = 6, DaysForRoom = 7;

    /// <summary>On the boards of all time they have played for so many days before the player came, and take it easier since.</summary>
    const int DaysBefore = 45;
    const double Easy = 0.3;

    const int Week = 7;

    readonly Row? _join = tournament.Join(call);

    int Seed => tournament.Id % 100_000 * 31;

    /// <summary>The boards of all time are older than the player.</summary>
    bool IsForATime => tournament.Start > 1;

    int FirstDay => Math.Max(Math.Max(tournament.Start, call.Me.Personal.Int("creation_time")), _join?.Int(League.Joined) ?? 0) / Seconds.Day;

    int Until => Math.Min(call.World.Now, tournament.End);

    /// <summary>Their scores in a tournament that rounds count for. They begin on the day when the player does.</summary>
    public IEnumerable<(DesignRow Resident, long Score, int Time)> In(int league)
    {
        (DesignRow Resident, double Share)[] room = [.. Room(tournament.CountsPlay ? league : Among)];
        Morning morning = Today(room);
        return room.Select(one => (one.Resident, (long)(morning.Of(one.Resident) + Gain(one, room[0].Share, morning, Until)), Until));
    }

    /// <summary>Before the player gets more: what they have had until today is known by then.</summary>
    public void Note()
    {
        if (Morning.Read(call.Me["tournament_counts"][tournament.Id])?.Day != Until / Seconds.Day)
            Today([.. Room(tournament.CountsPlay ? _join!.Int("league") : Among)]);
    }

    /// <summary>How it stood this morning, for which the days are lived through since somebody has looked.</summary>
    Morning Today((DesignRow Resident, double Share)[] room)
    {
        int today = Until / Seconds.Day;
        Row? notes = _join == null ? null : call.Me["tournament_counts"][tournament.Id];
        double has = _join?.Long("score") ?? 0;
        Morning? known = notes == null ? null : Morning.Read(notes);
        Morning morning = known ?? new(FirstDay, 0, Promised,
            room.ToDictionary(static one => one.Resident.Key, object? (one) => IsForATime ? 0 : (long)(DaysBefore * Usual(one.Resident))));
        double aDay = known == null ? has / Math.Max(1, today - FirstDay) : has; // who has played before there were notes did as much each day
        while (morning.Day < today)
        {
            double gained = Math.Clamp(has - morning.Score, 0, aDay);
            morning = new(morning.Day + 1, morning.Score + gained, morning.Pace + (gained - morning.Pace) / Math.Clamp(morning.Day - FirstDay + 2, 2, Telling),
                room.ToDictionary(static one => one.Resident.Key,
                    object? (one) => (long)(morning.Of(one.Resident) + Gain(one, room[0].Share, morning, (morning.Day + 1) * Seconds.Day))));
        }
        if (notes != null && morning != known)
            morning.Write(notes);
        return morning;
    }

    /// <summary>What one gets from that morning on, at most until the next.</summary>
    double Gain((DesignRow Resident, double Share) one, double best, Morning morning, int until)
    {
        int start = morning.Day * Seconds.Day;
        double done = (double)Residents.Rounds(one.Resident, start, until) / one.Resident.Int("rounds_a_day");
        double usual = IsForATime ? Usual(one.Resident) * RoomAfter(morning.Day - FirstDay) : Math.Min(Usual(one.Resident), morning.Pace) * Easy;
        double ahead = Luck(morning.Day / Week).NextDouble() * (Ahead + Behind) - Behind;
        double day = morning.Pace * (1 + ahead + (tournament.Type.Int("rooms_count") == 1 ? Growth : 0));
        double goal = (morning.Score + day) * one.Share / best;
        return Form(Luck(morning.Day * 1000 + one.Resident.Id)) * done * Math.Max(usual, Math.Min(goal - morning.Of(one.Resident), morning.Pace * Haste));
    }

    double Usual(DesignRow resident) => League.Habit(resident) * tournament.ScoreARound;

    /// <summary>What the player may do on a day, when they come.</summary>
    double Promised => Values.Double(_join?[League.Pace] ?? 0) * tournament.ScoreARound / League.Type(call.Design).Number("score_a_round") * RoomAfter(0);

    int RoomAfter(int days) => tournament.Type.Int("rooms_count") == 0 ? 1 : Math.Min(BestRoom, Math.Max(1, _join?.Int(League.Room) ?? 1) + days / DaysForRoom);

    /// <summary>Who plays there, and how much of what the player does each of them wants to do.</summary>
    public IEnumerable<(DesignRow Resident, double Share)> Room(int league)
    {
        DesignTables design = call.Design;
        DesignRow[] all = [.. design["residents"]];
        if (IsForATime)
            all = League.Players(all, League.Type(design), league, design);
        Random luck = new(Seed + league);
        luck.Shuffle(all);
        double share = Least + (Most - Least) * luck.NextDouble();
        foreach (DesignRow resident in all.Take(tournament.Type.Int("room_size") - 1).OrderByDescending(League.Habit))
        {
            yield return (resident, share);
            share *= 1 - Next * luck.NextDouble();
        }
    }

    /// <summary>The player's league when they came: in tournaments without leagues, too, they are among those who play as much.</summary>
    public int Among => _join?.Int(League.Among) is > 0 and var league ? league : League.Of(call.Me, League.Type(call.Design));

    /// <summary>The same for one of them whenever somebody looks.</summary>
    public Random Luck(DesignRow resident) => new(Seed + resident.Id);

    /// <summary>Other luck for each player, squared, or days would repeat soon.</summary>
    Random Luck(int of)
    {
        int seed = Seed + of + (_join?.Int(League.Joined) ?? 0);
        return new(unchecked(seed * seed));
    }

    /// <summary>How good their next day is.</summary>
    public static double Form(Random luck) => WorstDay + luck.NextDouble();

    /// <summary>How a day began: what the player had and does on a day, and what the others had.</summary>
    sealed record Morning(int Day, double Score, double Pace, Map Others)
    {
        public static Morning? Read(Row notes) => notes["others"] is Map others ? new(notes.Int("day"), notes.Long("score"), Values.Double(notes["pace"] ?? 0), others) : null;

        public void Write(Row notes) => (notes["day"], notes["score"], notes["pace"], notes["others"]) = (Day, (long)Score, Math.Round(Pace, 1), Others);

        public double Of(DesignRow resident) => Values.TryLong(Others.GetValueOrDefault(resident.Key), out long had) ? had : 0;
    }
}
