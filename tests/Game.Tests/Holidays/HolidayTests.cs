/*
 * Checks that holiday themes follow the clock: on the first screen, in the lobby with its music
 * and loading screen, and where several themes overlap. The first two tests move a ManualTime to
 * the wanted day before the game starts, while the last writes the themes' times into the player's
 * rows. The first-screen test keeps one folder through three starts, because what one visit stores
 * decides what the next one shows first.
 */
namespace GameTests;

public sealed class HolidayTests
{
    /// <summary>
    /// The later visits count from here: one day on is 21 December, twenty days on is 9 January,
    /// when the holiday is over.
    /// </summary>
    static readonly DateTimeOffset Winter = new(2026, 12, 20, 12, 0, 0, TimeSpan.Zero);

    static string Background => MonoModal.OpenModals.OfType<ModalWelcome>().Single().Object.Find("Background")!.Get<Image>()!.Picture!.Name;

    /// <summary>The first screen is there before the server can say what day it is.</summary>
    [Fact]
    public void The_first_screen_is_festive_from_the_second_start_until_the_holidays_end()
    {
        string folder = Directory.CreateTempSubdirectory("winter").FullName;
        string ordinary = Visit(Winter);
        // Nothing is stored yet at the first start, so the ordinary picture shows although it is
        // winter already.
        Assert.EndsWith("lobby.svg", ordinary);
        Assert.EndsWith("winter.svg", Visit(Winter.AddDays(1)));
        Assert.NotEmpty(Directory.GetFiles(Path.Combine(folder, "player", "imageCache")));
        Assert.Equal(ordinary, Visit(Winter.AddDays(20)));
        // The visit after the holiday has also cleared the stored picture, so a later start can't
        // show it.
        Assert.Empty(Directory.GetFiles(Path.Combine(folder, "player", "imageCache")));
        Directory.Delete(folder, recursive: true);

        string Visit(DateTimeOffset when)
        {
            ManualTime time = new();
            // Advance takes a span, so this adds the distance from the clock's own start to the
            // wanted moment.
            time.Advance(when - time.GetUtcNow());
            using Play play = new(folder: folder, time: time);
            Scene.Load("Game");
            play.Host.Until(static () => MonoModal.OpenModals.OfType<ModalWelcome>().Any());
            // Read before the boot completes, as later steps replace this screen.
            string seen = Background;
            play.Host.Until(static () => BootStrap.Complete);
            play.Ask(static done => _ = new ServerBase.TutorialSeen2("", Constants.Tutorial.MainFtue.Key, _ => done()));
            Game.loadContext(Constants.Contexts.Lobby);
            play.Host.Until(static () => Context.Get<LobbyMainQueue>() is { completed: true });
            play.Host.Run(1);
            return seen;
        }
    }

    [Theory]
    [InlineData(12, 30, "winter")]
    [InlineData(3, 30, "spring")]
    [InlineData(7, 3, "summer")]
    [InlineData(10, 30, "pumpkins")]
    public void The_year_has_its_holidays(int month, int day, string name)
    {
        ManualTime time = new();
        time.Advance(new DateTimeOffset(2027, month, day, 12, 0, 0, TimeSpan.Zero) - time.GetUtcNow());
        using Play play = new(time: time);
        Scene.Load("Game");
        play.Host.Until(static () => BootStrap.Complete);
        play.Ask(static done => _ = new ServerBase.TutorialSeen2("", Constants.Tutorial.MainFtue.Key, _ => done()));
        Game.loadContext(Constants.Contexts.Lobby);
        play.Host.Until(static () => Context.Get<LobbyMainQueue>() is { completed: true });
        play.Host.Run(1);
        // The theme's name ties its assets together: for winter the picture ends in winter.svg,
        // the music in winter, and the loading screen is loading_screen_winter.
        Assert.Contains(MonoModal.OpenModals.OfType<ModalLobby>().Single().Object.GetAllBelow<Image>(), image => image.Picture?.Name.EndsWith($"{name}.svg") == true);
        TypeRow theme = HolidayThemes.getActiveHolidayTheme()!.type!;
        Assert.EndsWith(name, theme.getString("lobby_music"));
        Assert.True(Assets.Has<Sound>(theme.getString("lobby_music")));
        string loading = Helpers.GetPrefabKey(theme.getInt("logo_loading"))!;
        Assert.Equal($"loading_screen_{name}", loading);
        Assert.True(Assets.Has<Template>(Helpers.GetPrefabRow(loading)!.getString("path")));
    }

    /// <summary>Their days may overlap, and the ordinary ones come back after them.</summary>
    [Fact]
    public void The_latest_holiday_is_the_one_that_is_seen()
    {
        using Play play = new(Give.Allow());
        // Start and end are seconds from now. The loop below looks at 0, 150, 300 and 900 seconds:
        // first 1 and 2 are on and 2 began later, then 3 joins, then only 1 is left, and at last
        // none.
        foreach ((int theme, int start, int end) in new[] { (1, -300, 800), (2, -100, 250), (3, 100, 200) })
        {
            Give.Cell(play, "holiday_themes", theme, "active", 1);
            Give.Cell(play, "holiday_themes", theme, "start_time", ServerTime.Now + start);
            Give.Cell(play, "holiday_themes", theme, "end_time", ServerTime.Now + end);
        }
        List<string?> seen = [];
        // i is raised before Step reads it, so the long step comes before the fourth look.
        for (int i = 0; i < 4; i++, play.Host.Step(i == 3 ? 600 : 150))
            seen.Add(HolidayThemes.getActiveHolidayTheme()?.storedKey);
        Assert.Equal(["2", "3", "1", null], seen);
    }
}
