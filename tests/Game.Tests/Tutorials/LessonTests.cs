using GameServer;

namespace GameTests;

public sealed class LessonTests
{
    /// <summary>Times that a long one is left in its middle.</summary>
    const int Leaves = 4;

    /// <summary>What is looked at with pictures, such as "ftue_main ftue_teams de 960x720". Without a name it is all of them.</summary>
    static readonly string[] _asked = (Environment.GetEnvironmentVariable("RIDAR_LESSON") ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries);

    public static IEnumerable<TheoryDataRow<string, bool>> Lessons => Design.Rows("tutorials").Select(static one => one.Row)
        .Where(static row => Values.Int(row["active"]) == 1)
        .Select(static row => new TheoryDataRow<string, bool>(Values.Text(row["key_name"]), Values.Int(row["max_starts"]) == -1 && !row.ContainsKey("payout_seen")));

    /// <summary>
    /// Who follows a tutorial gets to its end, and who leaves it anywhere is free and never sees it again, unless something is given for it. Who knows it already needs two taps
    /// for all that Ridar says.
    /// </summary>
    [Theory]
    [MemberData(nameof(Lessons))]
    public void Nobody_is_held_by_a_lesson(string lesson, bool comesBack)
    {
        Assert.True(Pupil.Known.Contains(lesson), $"Write a static method [Lesson(\"{lesson}\")] beside its feature's tests that goes to where it begins.");
        using var pupil = new Pupil(lesson);
        Assert.True(pupil.Follow(int.MaxValue));
        pupil.LookAround();
        for (int taps = 0; !comesBack && taps < Leaves && !pupil.Follow(taps); taps++)
        {
            pupil.Leave();
            pupil.LookAround();
        }
        Assert.True(pupil.Faults.Count == 0, string.Join('\n', pupil.Faults));
        if (!comesBack)
            Assert.InRange(pupil.Hurry(), 0, 2);
    }

    /// <summary>One that is called otherwise would never come, and nobody would notice.</summary>
    [Fact]
    public void What_leads_to_a_lesson_names_one_that_there_is()
    {
        using Play play = new();
        IEnumerable<string> named =
        [
            .. Pupil.Known, .. Ridar.Features.Of<LobbyLesson>().Select(static lesson => lesson.Key),
            .. TypeSelect.Select("feature_unlocks")!.rows.Where(static row => row.hasColumn("tutorial_key")).Select(static row => row.getString("tutorial_key")),
        ];
        Assert.Empty(named.Where(static key => key.Length > 0).Except(TypeSelect.Select("tutorials")!.rows.Select(static row => row.getString("key_name"))));
    }

    [Fact]
    public void One_tap_on_the_lit_button_turns_the_cards()
    {
        using var pupil = new Pupil("ftue_four_card_switch");
        pupil.Follow(1);
        Assert.True(RoomPlayer.Open<ModalBingo>()!.Get<RoomPages>()!.paged);
    }

    [Fact]
    public void The_lessons_that_were_asked_for_have_no_fault()
    {
        Assert.SkipWhen(_asked.Length == 0, "RIDAR_LESSON asks for none.");
        string[] sizes = [.. _asked.Where(static word => char.IsDigit(word[0]))], languages = [.. _asked.Where(static word => word.Length == 2)];
        string[] lessons = [.. _asked.Except(sizes).Except(languages).Where(static word => word != "all")];
        string folder = Environment.GetEnvironmentVariable("RIDAR_PICTURES") ?? Path.Combine(Scratch.OnDisk, "lessons");
        List<string> faults = [];
        foreach (string language in languages.Length > 0 ? languages : ["en", "de"])
            foreach (string size in sizes.Length > 0 ? sizes : ["1280x720", "960x720"])
            {
                int[] sides = [.. size.Split('x').Select(int.Parse)];
                using var album = new Album(Path.Combine(folder, $"{language}-{size}"));
                foreach (string lesson in lessons.Length > 0 ? lessons : [.. Lessons.Select(static row => row.Data.Item1)])
                {
                    int pictures = 0;
                    using var pupil = new Pupil(lesson, language, sides[0], sides[1], picture => album.Add($"{lesson}-{++pictures}", picture));
                    try
                    {
                        pupil.Follow(int.MaxValue);
                    }
                    catch (Exception error)
                    {
                        faults.Add($"{language} {size} {lesson}: {error.Message}");
                        pupil.Show();
                    }
                    faults.AddRange(pupil.Faults.Select(fault => $"{language} {size} {lesson}: {fault}"));
                }
            }
        Assert.True(faults.Count == 0, $"Pictures are in {folder}.\n{string.Join('\n', faults)}");
    }
}
