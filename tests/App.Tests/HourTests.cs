using Ridar;

namespace AppTests;

public sealed class HourTests
{
    [Fact]
    public void Protocol_of_the_first_hour()
    {
        string file = Environment.GetEnvironmentVariable("RIDAR_HOUR") ?? "/tmp/fh_hour.txt";
        using Gamer gamer = new() { IsInHurry = true };
        Diary diary = Diary.Keep();
        gamer.Diary = diary;
        try
        {
            gamer.PlayUntil(() => Clock.Now - diary.Begin > 3600);
        }
        finally
        {
            File.WriteAllLines(file, [.. diary.Lines, "", .. diary.Waits.Where(static w => w.Seconds > 5).Select(static w => $"{w.From / 60:0.0} min: {w.Seconds:0.0} s  {w.Shown}")]);
        }
    }
}
