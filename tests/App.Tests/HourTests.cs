namespace AppTests;

/// <summary>
/// The first hour as a new player has it. RIDAR_HOUR=hour.txt writes down what they see, minute by minute; RIDAR_ROUNDS=30 lets them play
/// longer, RIDAR_SEED=3 with other luck.
/// </summary>
public sealed class HourTests
{
    const double Patience = 20;

    static readonly string? file = Environment.GetEnvironmentVariable("RIDAR_HOUR");
    static readonly int rounds = int.Parse(Environment.GetEnvironmentVariable("RIDAR_ROUNDS") ?? "12"), seed = int.Parse(Environment.GetEnvironmentVariable("RIDAR_SEED") ?? "2");

    [Fact]
    public void Who_is_new_meets_one_thing_at_a_time_and_can_always_play_on()
    {
        using Gamer gamer = new(seed: seed) { IsInHurry = true };
        Diary diary = gamer.Diary = Diary.Keep();
        try
        {
            gamer.PlayUntil(static () => Diary.Rounds >= rounds);
        }
        finally
        {
            if (file != null)
                File.WriteAllLines(file, diary.Lines);
        }
        string[] lessons = [.. diary.Lessons.Select(static lesson => lesson.Key)];
        Assert.Equal(lessons.Distinct(), lessons);
        Assert.Equal([Constants.Tutorial.MainFtue.Key, Constants.Tutorial.SecondGame.Key], lessons[..2]);
        Assert.False(ZEMBTutorials.TutorialAvailable(Constants.Tutorial.FourCardUnlock.Key)); // who taps at once is through with it before the diary has noticed
        Assert.Contains("ftue_missions", lessons);
        Assert.All(diary.Lessons.Where(static lesson => lesson.IsBetweenRounds).CountBy(static lesson => lesson.Round), static round => Assert.Equal(1, round.Value));
        Assert.True(diary.Waits.TrueForAll(static wait => wait.Seconds < Patience), string.Join('\n', diary.Waits.Where(static wait => wait.Seconds >= Patience)));
    }
}
