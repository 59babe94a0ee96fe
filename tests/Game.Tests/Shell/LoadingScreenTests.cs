/*
 * Tests how loading screens open, cover the picture, finish their work and close. Show asks the
 * controller for a screen and writes its two callbacks into told, so the tests can compare the
 * order of events. The callbacks come while the host is stepped or, when a finished screen is
 * already up, within the call itself. ContentServer supplies the running game and the files for
 * the group test.
 */
using SkiaSharp;

namespace GameTests;

public sealed class LoadingScreenTests : IDisposable
{
    readonly ContentServer content = new();
    readonly List<string> told = [];

    public LoadingScreenTests()
    {
        Scene.Add("layers").Add<CanvasManager>();
        host.Step();
    }

    public void Dispose() => content.Dispose();

    /// <summary>
    /// Read through content each time, because Restart replaces the Play and with it the host.
    /// </summary>
    HeadlessHost host => content.Play.Host;

    void Show(string key, string name, Action<SharedLoadingScreen>? init = null, bool atOnce = false) => SharedLoadingScreenController.ShowLoadingScreenPrefab(
        key, atOnce, init ?? (static screen => screen.initialize(null)), () => told.Add($"{name} open"), () => told.Add($"{name} loaded"));

    [Theory]
    [InlineData(Constants.LoadingScreens.LogoLoadingScreen, false)]
    [InlineData(Constants.LoadingScreens.LoadingScreenVantorels, true)]
    [InlineData(Constants.LoadingScreens.PanelLoadingScreen, false)]
    [InlineData(Constants.LoadingScreens.PanelLoadingScreen, true)]
    public void A_screen_covers_everything_while_its_work_is_done_and_goes(string key, bool atOnce)
    {
        Show(key, "it", screen =>
        {
            (screen as LoadingScreenPanels)?.initializePanels(playMascot: true);
            screen.initialize(new TimedLoadingController(2));
        }, atOnce);
        string said = "";
        host.Until(() =>
        {
            // The mascot's line is sampled while waiting, and the last one seen before the screen
            // opens is kept for the check below.
            if (SharedMascot.GetInstance().Object.IsLive)
                said = string.Concat(SharedMascot.GetInstance().Object.GetAllBelow<Text>().Select(static line => line.Value));
            return told.Contains("it open");
        }, 6);
        Assert.DoesNotContain("it loaded", told);
        if (key == Constants.LoadingScreens.PanelLoadingScreen)
            Assert.Contains(said, Helpers.GetPrefabData(key)!.GetList<string>("mascot_dialogs"));
        bool closed = false;
        SharedLoadingScreenController.CloseLoadingScreen(() => closed = true);
        // The close was asked for right after opening, so the screen must first finish its timed
        // work of 2; closed is still false after 1.5 seconds.
        host.Run(1.5f);
        Assert.False(closed);
        host.Until(() => closed, 4);
        host.Step();
        Assert.Equal(["it open", "it loaded"], told);
        Assert.False(SharedLoadingScreenController.hasOpenScreen);
        Assert.Null(Scene.Root.GetBelow<SharedLoadingScreen>(inactiveToo: true));
    }

    /// <summary>Whoever opens it late in a frame would let it flash up before it begins to come.</summary>
    [Fact]
    public void Nothing_is_covered_before_a_screen_comes()
    {
        foreach (TypeRow row in TypeSelect.Select("prefabs")!.rows.Where(static row => row.getString("key").StartsWith("loading_screen_", StringComparison.Ordinal)))
        {
            using SKImage before = host.Picture();
            Show(row.getString("key"), "it");
            using SKImage after = host.Picture();
            using SKPixmap was = before.PeekPixels(), now = after.PeekPixels();
            // Takes 1000 sample points, with rows spread from top to bottom and columns stepping
            // by 7 and wrapping at the width. A count of 250 is reported as 25 %, and the limit of
            // 100 is a tenth of the picture.
            int covered = Enumerable.Range(0, 1000).Select(i => (X: i * 7 % was.Width, Y: i * was.Height / 1000))
                .Count(at => was.GetPixelColor(at.X, at.Y) != now.GetPixelColor(at.X, at.Y));
            Assert.True(covered < 100, $"{row.getString("key")} covers {covered / 10} % of the picture at once.");
            SharedLoadingScreenController.CloseLoadingScreen();
            // Wait until this screen is gone, or it would be in the next row's before picture.
            host.Until(static () => !SharedLoadingScreenController.hasOpenScreen);
        }
    }

    [Fact]
    public void A_second_screen_never_keeps_anybody_waiting()
    {
        Show(Constants.LoadingScreens.LogoLoadingScreen, "first", static screen => screen.initialize(new TimedLoadingController(1)));
        // The second request shares the first screen, so both are told open before either is told
        // loaded.
        Show(Constants.LoadingScreens.PanelLoadingScreen, "second");
        host.Until(() => told.Count == 4, 5);
        Show(Constants.LoadingScreens.PanelLoadingScreen, "third");
        // The third request comes when the work is done and gets both calls before Show returns.
        Assert.Equal(["first open", "second open", "first loaded", "second loaded", "third open", "third loaded"], told);

        SharedLoadingScreenController.CloseLoadingScreen(() => told.Add("closed"));
        // A request made during closing must wait until the old screen has closed.
        Show(Constants.LoadingScreens.PanelLoadingScreen, "fourth");
        host.Until(() => told.Contains("fourth loaded"), 5);
        Assert.True(told.IndexOf("closed") < told.IndexOf("fourth open"));
    }

    [Fact]
    public void Groups_are_exchanged_behind_the_screen()
    {
        content.WriteTemplates("groups", ("party/templates/Hat.xml", "hat"), ("beach/templates/Sand.xml", "sand"));
        Task learning = AddressableLoader.initializeAddressables();
        host.Until(() => learning.IsCompleted);
        AddressableLoader.preloadAssets(["party"]);
        // The controller's first list is loaded and its second released, so Sand comes in as Hat
        // goes.
        Show(Constants.LoadingScreens.LogoLoadingScreen, "it", static screen => screen.initialize(new AddressableLoadingController(["beach"], ["party"])));
        host.Until(() => told.Contains("it loaded"), 5);
        Assert.Equal((false, true), (AddressableLoader.isAddressableAssetPreloaded("Hat"), AddressableLoader.isAddressableAssetPreloaded("Sand")));
    }

    [Fact]
    public void A_screen_that_is_kept_can_open_again_at_once()
    {
        // With the field set, closing keeps the screen object instead of destroying it, which the
        // Same check relies on.
        Scene.Root.Add<SharedLoadingScreenController>().SetField("_cacheLoadingScreens", "true");
        Show(Constants.LoadingScreens.LogoLoadingScreen, "first");
        host.Until(() => told.Contains("first loaded"), 5);
        SharedLoadingScreen? first = SharedLoadingScreenController.liveLoadingScreen;
        SharedLoadingScreenController.CloseLoadingScreen(() => Show(Constants.LoadingScreens.LogoLoadingScreen, "again"));
        host.Until(() => told.Contains("again loaded"), 5);
        Assert.Same(first, SharedLoadingScreenController.liveLoadingScreen);
        Assert.True(first!.Object.IsLive);
    }
}
