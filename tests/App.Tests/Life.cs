namespace AppTests;

/// <summary>
/// Somebody's days with the game. They follow their whims, close the window or lose the program at any moment and come back, and are refused
/// something now and then. On Mondays they are away.
/// </summary>
sealed class Life(int seed, Eyes eyes, string language = "en") : IDisposable
{
    /// <summary>Minutes in which a day's rounds can be played, whatever comes between.</summary>
    const int Longest = 120;

    /// <summary>Taps after which the program ends, on average: in windows, where something may be under way, and in a round.</summary>
    const int TapsBetween = 80, TapsInRound = 1500;

    readonly Computer computer = new() { Language = language, Time = new(new(2026, 1, 3, 18, 0, 0, TimeSpan.Zero)) };
    readonly Random chance = new(seed);
    readonly Books books = new();
    int day, runs;

    public IReadOnlyList<string> Losses => books.Faults;

    public void Dispose() => computer.Dispose();

    public void Live(int days, int rounds)
    {
        for (day = 1; day <= days; day++)
        {
            DateTimeOffset now = computer.Time.GetUtcNow();
            if (now.DayOfWeek != DayOfWeek.Monday)
                Play(rounds);
            books.Sleep();
            computer.Time.Advance(now.AddDays(1) - computer.Time.GetUtcNow());
        }
        using (Gamer calm = new(at: computer) { IsInHurry = true })
            calm.PlayUntil(static () => Context.Get<LobbyMainQueue>() is { completed: true });
        books.CheckOrders(computer.ServerFolder);
    }

    void Play(int rounds)
    {
        DateTimeOffset end = computer.Time.GetUtcNow().AddMinutes(Longest);
        for (int? before = null; before == null || Diary.Rounds < before + rounds;)
        {
            bool isUnlucky = false;
            Random luck = new(chance.Next());
            using Gamer gamer = new(_ => isUnlucky && luck.Next(50) == 0, seed * 1000 + ++runs, _ => isUnlucky && luck.Next(50) == 0, computer)
            {
                Whims = new(chance.Next()), Eyes = eyes, IsInHurry = true, LikesEvents = chance.Next(2) == 0,
            };
            try
            {
                while (!(Diary.Rounds >= before + rounds) && chance.Next(Gamer.IsInRound ? TapsInRound : TapsBetween) > 0)
                {
                    gamer.Act();
                    books.Look();
                    if (isUnlucky = Game.Me != null && BootStrap.Complete)
                        before ??= Diary.Rounds;
                    if (computer.Time.GetUtcNow() > end)
                        throw new TimeoutException($"Nobody comes to {rounds} rounds within {Longest} minutes.");
                }
                books.Leave();
                if (chance.Next(2) == 0)
                    gamer.Host.Close();
            }
            catch (Exception error) when (error is TimeoutException or InvalidOperationException)
            {
                throw new InvalidOperationException($"On day {day}, after {string.Join(", ", gamer.LastTaps)} in {Progress.Where}: {error.Message}", error);
            }
        }
    }
}
