/*
 * Tries the helpers for scene objects against a HeadlessHost, whose time the tests move with Run
 * and Step. xUnit creates the class anew for each case, so each one starts with a host of its own.
 * Add builds the objects; paths and visibility are then read at once, tweens and callbacks after a
 * chosen time.
 */
namespace GameTests;

public class SceneTests
{
    readonly HeadlessHost host = new();

    static SceneObject Add(string path)
    {
        SceneObject at = Scene.Root;
        // A part of the path that exists is used again, so Board/a and Board/b end up under the
        // same Board.
        foreach (string name in path.Split('/'))
            at = at.Find(name) ?? new(name, at);
        return at;
    }

    /// <summary>
    /// A plain path may leave out its beginning. After @, a part may also be an index from 0, so 1
    /// leads to b, the second child of Board. With ? the search goes on past screen/Panel, which
    /// has no title, to other/Panel.
    /// </summary>
    [Theory]
    [InlineData("screen/Board/b/button", "screen/Board/b/button")]
    [InlineData("Board", "screen/Board")]
    [InlineData("@Board/1/button", "screen/Board/b/button")]
    [InlineData("@Board/a", "screen/Board/a")]
    [InlineData("?/Panel/title", "other/Panel/title")]
    [InlineData("?/Panel/nothing", null)]
    [InlineData("@Board/7", null)]
    [InlineData("hidden", null)]
    [InlineData("", null)]
    public void Paths_lead_to_what_players_can_see(string path, string? found)
    {
        Add("screen/Board/a");
        Add("screen/Board/b/button");
        Add("screen/Panel");
        Add("other/Panel/title");
        Add("screen/hidden").Active = false;
        Assert.Equal(found, Helpers.findByPath(path)?.Path);
    }

    [Fact]
    public void Objects_are_within_a_window_or_beside_it()
    {
        SceneObject window = Add("window"), item = Add("item");
        (window.Size, item.Size) = (new(100, 100), new(20, 20));
        string Seen(float y)
        {
            item.Position = new(0, y, 0);
            return $"{item.IsVisibleFrom(window)} {item.IsFullyVisibleFrom(window)} {item.IsAboveOf(window)} {item.IsBelowOf(window)}";
        }
        // The window reaches from -50 to 50 and the item 10 to either side of y. At 50 it covers
        // 40 to 60 and is cut by the edge; at 70 it starts at 60, wholly outside.
        Assert.Equal(["True True False False", "True False False False", "False False True False", "False False False True"], new float[] { 0, 50, 70, -70 }.Select(Seen));
        item.Active = false;
        Assert.Equal("False False False False", Seen(70));
    }

    [Fact]
    public void A_flash_gives_the_picture_its_colours_back()
    {
        Image image = Add("image").Add<Image>();
        image.DOFadeToColour(Color.Black, 0.5f, 1);
        host.Run(1.1f);
        Assert.Equal(Color.Black.WithAlpha(0.5f), image.Blend);
        Tween flash = image.DOFlashWhite(1);
        host.Step();
        Assert.InRange(image.Blend.A, 0.9f, 1);
        host.Run(1.1f);
        // The flash started from a blend of 0.5 black but ends at alpha 0, which shows the picture
        // without any blend.
        Assert.Equal((0, false), (image.Blend.A, flash.IsAlive));
    }

    [Fact]
    public void Pulses_last_as_long_as_they_should()
    {
        Image image = Add("image").Add<Image>();
        Sequence pulses = image.DOPulseAndFlash(1, 0.25f);
        Assert.Equal(0.9f, pulses.Length, 3);
        host.Run(0.08f);
        Assert.Equal((1.2f, 0.5f), (MathF.Round(image.Object.Scale.X, 1), MathF.Round(image.Blend.A, 1)));
        host.Run(1);
        Assert.Equal((1, 0), (image.Object.Scale.X, image.Blend.A));
    }

    [Fact]
    public void Every_named_ease_goes_all_the_way()
    {
        foreach (AnimationEase ease in Enum.GetValues<AnimationEase>())
            Assert.Equal((0, 1), (AnimationCurveLibrary.GetCurve(ease).At(0), AnimationCurveLibrary.GetCurve(ease).At(1)));
    }

    [Fact]
    public void Callbacks_wait_for_their_component_and_go_with_it()
    {
        Image stays = Add("stays").Add<Image>(), goes = Add("goes").Add<Image>();
        int called = 0;
        Helpers.DelayedCallback(stays, () => called++, 1);
        Helpers.DelayedCallback(goes, () => called += 10, 1);
        goes.Object.Active = false;
        host.Run(0.9f);
        Assert.Equal(0, called);
        host.Run(0.2f);
        // After 1.1 seconds only the active component's callback has run; with the other one the
        // sum would be 11.
        Assert.Equal(1, called);
    }
}
