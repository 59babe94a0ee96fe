/*
 * Runs the tour through the game's windows and fails with a list of what it found wrong with their
 * texts. Visiting a window adds to the tour's faults instead of throwing, so one run reports on
 * all its windows before the assertion at the end. One test makes the plain run, another checks
 * the text checker itself on a made-up window, and the last runs only when an environment variable
 * asks for it, and also takes pictures.
 */
namespace GameTests;

public sealed class TourTests
{
    /// <summary>
    /// What is asked for besides the plain run, with pictures: window keys, languages and sizes, such as "modal_vip de 960x720", in any
    /// order. Without a key it is all windows, without a language English and German, without a size all three shapes.
    /// </summary>
    static readonly string[] _asked = (Environment.GetEnvironmentVariable("RIDAR_TOUR") ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries);

    static readonly string _folder = Environment.GetEnvironmentVariable("RIDAR_PICTURES") ?? Path.Combine(Scratch.OnDisk, "tour");

    /// <summary>They take a while.</summary>
    public static readonly string[] Rounds = ["modal_bingo", "modal_additional_daubs", "modal_post_game"];

    [Theory]
    [InlineData("en", 1680, 720)]
    [InlineData("de", 960, 720)]
    public void Texts_can_be_read_in_every_window(string language, int width, int height)
    {
        using var tour = new Tour(language, width, height, areTricky: language == "en");
        // The tour puts the tag into the residents' names only, so the player's own name has to
        // get it here, before the first window is opened.
        if (language == "en")
            tour.Play.Ask(static done => _ = new ServerBase.SetName($"Otter{TextCheck.Tag}", 2, _ => done()));
        foreach (string window in Tour.Windows.Except(Rounds))
            tour.Visit(window);
        Assert.True(tour.Faults.Count == 0, string.Join('\n', tour.Faults));
    }

    [Fact]
    public void It_sees_what_players_would()
    {
        using var host = new HeadlessHost(1280, 720);
        SceneObject window = Scene.Add("window");
        window.Stretch();
        Put("Fine", 30, 0, 0);
        Put("Tiny", 15, 0, 200);
        Put("Above", 30, 0, 400);
        Put("Below", 30, 10, 405);
        Put("Outside", 30, 950, 0);
        Put("Gone", 30, 1500, 0);
        Put("Sticks out", 30, 0, -1200, new("row", Template.Create("kit/ScrollList", window).Find("window/content")!) { Size = new(300, 100) });
        host.Step();
        // The screen is 1920 units wide here, so its edge is at 960: "Outside" at 950 crosses it,
        // "Gone" at 1500 lies beyond. Cutting at " at " drops the path and, for an overlap, the
        // second text, which is why "Below" isn't named. "Fine" must not turn up.
        Assert.Equal(["below 14 px: \"Tiny\"", "on top of each other: \"Above\"", "out of sight: \"Gone\"", "out of sight: \"Sticks out\"", "partly out of sight: \"Outside\""],
            TextCheck.Of(window).Select(static fault => fault.Split(" at ")[0]).Order());

        void Put(string words, float size, float x, float y, SceneObject? parent = null)
        {
            SceneObject o = new(words, parent ?? window) { Size = new(300, 60), Position = new(x, y, 0) };
            o.Add<Text>(text => (text.Value, text.Size) = (words, size));
        }
    }

    [Fact]
    public void The_tour_that_was_asked_for_finds_no_fault()
    {
        Assert.SkipWhen(_asked.Length == 0, "RIDAR_TOUR asks for none.");
        // A word is a size if it starts with a digit, a language if it has two letters, else a
        // window. "all" only keeps the list from being empty, which would skip the test.
        string[] sizes = [.. _asked.Where(static word => char.IsDigit(word[0]))], languages = [.. _asked.Where(static word => word.Length == 2)];
        string[] windows = [.. _asked.Except(sizes).Except(languages).Where(static word => word != "all")];
        List<string> faults = [];
        foreach (string language in languages.Length > 0 ? languages : ["en", "de"])
            foreach (string size in sizes.Length > 0 ? sizes : ["1280x720", "960x720", "1680x720"])
            {
                int[] sides = [.. size.Split('x').Select(int.Parse)];
                using var album = new Album(Path.Combine(_folder, $"{language}-{size}"));
                using var tour = new Tour(language, sides[0], sides[1], album.Add);
                foreach (string window in windows.Length > 0 ? windows : Tour.Windows)
                    tour.Visit(window);
                faults.AddRange(tour.Faults.Select(fault => $"{language} {size} {fault}"));
            }
        Assert.True(faults.Count == 0, $"Pictures are in {_folder}.\n{string.Join('\n', faults)}");
    }
}
