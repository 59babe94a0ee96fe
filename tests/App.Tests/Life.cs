namespace AppTests;

/// <summary>
/// Somebody's days with the game. They follow their whims, close the window or lose the program at any moment and come back, and now and then
/// something is refused or lost on the way. On Mondays they are away.
/// </summary>
sealed class Life(int seed, Eyes eyes, string language = "en") : IDisposable
{
    /// <summary>Minutes that they have for it in a day, and coins with which somebody plays at least one round.</summary>
    const int Longest = 120, Enough = 60;

    /// <summary>Taps after which the program ends, on average: in windows, where something may be under way, and in a round.</summary>
    const int TapsBetween = 80, TapsInRound = 1500;

    /// <summary>Whoever has to start the program more often than that in a day gives up.</summary>
    const int MostRuns = 40;

    /// <summary>Of so many commands one is refused, on average, and one's reply is lost.</summary>
    const int Luck = 50;

    readonly Computer computer = new() { Language = language, Time = new(new(2026, 1, 3, 18, 0, 0, TimeSpan.Zero)) };
    readonly Random chance = new(seed);
    readonly Books books = new();
    int day, runs;
    string where = "";

    public IReadOnlyList<string> Losses => books.Faults;

    public void Dispose() => computer.Dispose();

    public void Live(int days, int rounds)
    {
        for (day = 1; day <= days; day++)
        {
            DateTimeOffset now = computer.Time.GetUtcNow(), end = now.AddMinutes(Longest);
            int? before = null;
            int first = runs;
            while (now.DayOfWeek != DayOfWeek.Monday && !(Diary.Rounds >= before + rounds) && computer.Time.GetUtcNow() < end)
            {
                if (runs - first >= MostRuns && Books.Owned().GetValueOrDefault("currencies 1") <= Enough)
                    break; // whoever has spent all their coins plays on tomorrow
                if (runs - first == MostRuns)
                    throw new InvalidOperationException($"On day {day} nobody gets to {rounds} rounds, however often they start the program. They were last in {where}, with " +
                        $"{Books.Owned().GetValueOrDefault("currencies 1")} coins.");
                Start(isUnlucky: true, gamer => before = Play(gamer, before, rounds, end));
            }
            if (Diary.Rounds == before && Books.Owned().GetValueOrDefault("currencies 1") > Enough)
                books.Note($"on day {day} nobody came to a round");
            books.Sleep();
            computer.Time.Advance(now.AddDays(1) - computer.Time.GetUtcNow());
        }
        Start(isUnlucky: false, gamer => Visits.Check(gamer, books));
        books.CheckOrders(computer.ServerFolder);
    }

    /// <summary>The program runs once, and ends as it likes.</summary>
    void Start(bool isUnlucky, Action<Gamer> play)
    {
        Random luck = new(chance.Next());
        bool IsBad(string command) => isUnlucky && BootStrap.Complete && luck.Next(Luck) == 0;
        using Gamer gamer = new(IsBad, seed * 1000 + ++runs, IsBad, computer)
        {
            Whims = isUnlucky ? new(chance.Next()) : null, Eyes = eyes, IsInHurry = true, LikesEvents = chance.Next(2) == 0,
        };
        gamer.Host.DrawsEvery = 3;
        Log.Written += (_, line, _) => books.Hear(line);
        if (isUnlucky) // the last visits come without a loading screen
            eyes.Open(gamer.Host);
        try
        {
            play(gamer);
            where = $"{Progress.Where}";
            books.Leave();
            if (chance.Next(2) == 0)
                gamer.Host.Close();
        }
        catch (Exception error) when (error is TimeoutException or InvalidOperationException or Xunit.Sdk.XunitException)
        {
            throw new InvalidOperationException($"On day {day}, after {string.Join(", ", gamer.LastTaps)} in {Progress.Where}: {error.Message}", error);
        }
    }

    /// <summary>Until the day's rounds are played, or the program ends before that.</summary>
    /// <param name="before">Rounds before this day; null when nobody has been in the lobby yet.</param>
    int? Play(Gamer gamer, int? before, int rounds, DateTimeOffset end)
    {
        while (!(Diary.Rounds >= before + rounds) && computer.Time.GetUtcNow() < end && chance.Next(Gamer.IsInRound ? TapsInRound : TapsBetween) > 0)
        {
            gamer.Act();
            books.Look();
            if (Game.Me != null && BootStrap.Complete)
                before ??= Diary.Rounds;
        }
        return before;
    }
}
