using GameServer;

namespace GameTests;

public sealed class LessonTests
{
    /// <summary>Times that a long one is left in its middle.</summary>
    const int Leaves = 4;

    /// <summary>The only one, for who works on it: RIDAR_LESSON=ftue_main.</summary>
    static readonly string? _asked = Environment.GetEnvironmentVariable("RIDAR_LESSON");

    public static IEnumerable<TheoryDataRow<string, bool>> Lessons => Directory.GetFiles(new ServerOptions { DataFolder = "" }.DesignFolder, "tutorials.jsonl", SearchOption.AllDirectories)
        .SelectMany(File.ReadLines).Where(static line => line.StartsWith('{')).Select(static line => Json.ParseMap(line)!)
        .Where(static row => row.ContainsKey("id") && Values.Int(row["active"]) == 1 && Values.Text(row["asset_name"]) == "" && Values.Text(row["key_name"]) == (_asked ?? Values.Text(row["key_name"])))
        .Select(static row => new TheoryDataRow<string, bool>(Values.Text(row["key_name"]), Values.Int(row["max_starts"]) == -1));

    /// <summary>Who follows a tutorial gets to its end, and who leaves it anywhere is free and never sees it again.</summary>
    [Theory]
    [MemberData(nameof(Lessons))]
    public void Nobody_is_held_by_a_lesson(string lesson, bool comesBack)
    {
        Assert.True(Pupil.Known.Contains(lesson), $"Write a static method [Lesson(\"{lesson}\")] beside its feature's tests that goes to where it begins.");
        using var pupil = new Pupil(lesson);
        bool hasEnded = false;
        for (int taps = 0; !hasEnded; taps++)
        {
            hasEnded = pupil.Follow(comesBack || taps == Leaves ? int.MaxValue : taps);
            if (!hasEnded)
                pupil.Leave();
            pupil.LookAround();
        }
    }
}
