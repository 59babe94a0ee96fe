namespace GameServer;

/// <summary>
/// The residents in the player's room. Some of them play about as much and as well as the player did in the week before, the others as is usual
/// in that league. All of it is settled when the player joins: nothing that they do then changes what the others do.
/// </summary>
sealed class Rivals(Tournament tournament, Call call)
{
    /// <summary>The room's best does a little more than the player did, and each after them a little less.</summary>
    const double Best = 1.1, Next = 0.92;

    /// <summary>Everybody has better days and worse ones: at least so much of what is usual for them, at most that and as much again as is usual.</summary>
    const double WorstDay = 0.5;

    /// <summary>Racers sit down when the player does, and play as many rounds in twenty minutes as others do on a day.</summary>
    const int RacersHurry = 30;

    /// <summary>Where better rooms bring more: the best room that there is, and after how many days others open the next one.</summary>
    const int BestRoom = 6, DaysForRoom = 9;

    const int Day = 86400;

    readonly Row? _join = tournament.Join(call);
    readonly DesignRow? _cup = Race.Cup(tournament.Type, call.World.Design);

    int Until => Math.Min(call.World.Now, tournament.End);

    /// <summary>Who they are, what they have, and since when.</summary>
    public IEnumerable<(DesignRow Who, long Score, int Time)> In(int league)
    {
        DesignTables design = call.World.Design;
        DesignRow play = League.Type(design);
        DesignRow[] all = _cup == null ? League.Players([.. design["residents"]], tournament.Type, league, design) : League.Players([.. design["residents"]], play, League.Of(call.Me, play), design);
        new Random(tournament.Id % 100_000 * 31 + (_cup?.Id ?? league)).Shuffle(all);
        double pace = (_join?.Int(League.Pace) ?? 0) / play.Number("score_a_round") * Best;
        foreach (DesignRow who in all.Take(tournament.Type.Int("room_size") - 1).OrderByDescending(Habit))
        {
            double rounds = Math.Max(Habit(who), pace);
            pace *= Next;
            long score = Score(who, rounds, Until);
            yield return (who, score, _cup == null ? Until : Since(score, time => Score(who, rounds, time)));
        }
    }

    /// <summary>Rounds a day, counted as those of a good player.</summary>
    static double Habit(DesignRow resident) => resident.Int("rounds_a_day") * resident.Number("skill");

    long Score(DesignRow who, double roundsADay, int time)
    {
        int joined = _join?.Int(League.Joined) is > 0 and var then ? then : tournament.Start;
        int from = tournament.Start <= 1 ? call.Me.Personal.Int("creation_time") - 30 * Day : joined / Day * Day;
        if (_cup != null)
        {
            from = who.Int("first_hour") * 3600;
            time = Math.Max(0, time - joined) is var since ? from + since / Day * Day + Math.Min(Day - 1, since % Day * RacersHurry) : 0;
        }
        Random luck = new(tournament.Id % 100_000 * 31 + who.Id);
        double rounds = 0;
        for (int day = from; day < time; day += Day)
            rounds += (WorstDay + luck.NextDouble()) * Residents.Rounds(who, day, Math.Min(time, day + Day)) * Room((day - from) / Day);
        long score = (long)(rounds / who.Int("rounds_a_day") * roundsADay * tournament.Type.Number("score_a_round"));
        return _cup == null ? score : Math.Min(_cup.Int("max_score"), score);

        int Room(int days) => tournament.Type.Int("rooms_count") == 0 ? 1 : Math.Min(BestRoom, Math.Max(1, _join?.Int(League.Room) ?? 1) + days / DaysForRoom);
    }

    int Since(long score, Func<int, long> at)
    {
        int early = tournament.Start, late = Until;
        while (early < late)
        {
            int middle = early + (late - early) / 2;
            if (at(middle) >= score)
                late = middle;
            else
                early = middle + 1;
        }
        return late;
    }
}
