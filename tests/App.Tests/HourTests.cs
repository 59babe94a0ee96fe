namespace AppTests;

/// <summary>
/// The first hour as a new player has it. RIDAR_HOUR=hour.txt writes down what they see, minute by minute; RIDAR_ROUNDS=30 lets them play
/// longer, RIDAR_SEED=3 with other luck.
/// </summary>
public sealed class HourTests
{
    const double Patience = 25; // the first day has a new level, two gifts and the map at once

    /// <summary>So many they play in events, when they come back.</summary>
    const int EventRounds = 4;

    static readonly string? file = Environment.GetEnvironmentVariable("RIDAR_HOUR");
    static readonly int rounds = int.Parse(Environment.GetEnvironmentVariable("RIDAR_ROUNDS") ?? "12"), seed = int.Parse(Environment.GetEnvironmentVariable("RIDAR_SEED") ?? "2");

    [Fact]
    public void Who_is_new_meets_one_thing_at_a_time_and_can_always_play_on()
    {
        using Computer computer = new();
        Play(computer, rounds, likesEvents: false, static diary =>
        {
            string[] lessons = [.. diary.Lessons.Select(static lesson => lesson.Key)];
            Assert.Equal(lessons.Distinct(), lessons);
            Assert.Equal([Constants.Tutorial.MainFtue.Key, Constants.Tutorial.SecondGame.Key], lessons[..2]);
            Assert.False(ZEMBTutorials.TutorialAvailable(Constants.Tutorial.FourCardUnlock.Key)); // who taps at once is through with it before the diary has noticed
            Assert.Contains("ftue_missions", lessons);
            Assert.Contains(("ftue_quessant", 2, true), diary.Lessons);
            Assert.Contains(nameof(ModalLobby), diary.Lines.TakeWhile(static line => !line.Contains(nameof(ModalDailyLogin)))
                .Last(static line => line.Contains(nameof(ModalLobby)) || line.Contains(nameof(ModalPregame1)))); // the gifts of the day wait there
            Assert.All(diary.Lessons.Where(static lesson => lesson.IsBetweenRounds).CountBy(static lesson => lesson.Round), static round => Assert.Equal(1, round.Value));
            AssertShort(diary, seconds: 20, windows: 3);
        });
        Play(computer, rounds + EventRounds, likesEvents: true, static diary => AssertShort(diary, seconds: 22, windows: 5));
    }

    /// <summary>They close the program after so many rounds.</summary>
    static void Play(Computer computer, int until, bool likesEvents, Action<Diary> check)
    {
        using Gamer gamer = new(seed: seed, at: computer) { IsInHurry = true, LikesEvents = likesEvents };
        Diary diary = gamer.Diary = Diary.Keep();
        try
        {
            gamer.PlayUntil(() => Diary.Rounds >= until, minutes: 5 * until);
        }
        finally
        {
            if (file != null)
                File.AppendAllLines(file, diary.Lines);
        }
        check(diary);
    }

    /// <summary>Nobody waits long, and the way from one round to the next is short on average.</summary>
    static void AssertShort(Diary diary, double seconds, double windows)
    {
        Assert.True(diary.Waits.TrueForAll(static wait => wait.Seconds < Patience), string.Join('\n', diary.Waits.Where(static wait => wait.Seconds >= Patience)));
        Assert.InRange(diary.Breaks.Average(static pause => pause.Seconds), 1, seconds);
        Assert.InRange(diary.Breaks.Average(static pause => pause.Windows), 0, windows);
    }
}
