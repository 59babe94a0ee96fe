/*
 * Plays through the shared mascot's entrances, lines and exits, and above all who is told when
 * something cuts them short. The constructor gives him a place at x -500; the tests queue lines,
 * call animateIn and let simulated time pass. Tell makes callbacks that write into told, and
 * Bubbles lists his visible bubbles with their text, so order and display can be compared as
 * strings. There is one mascot, fetched with GetInstance, and he has to outlive the places he is
 * given.
 */
namespace GameTests;

public sealed class MascotTests : KitTest
{
    readonly SharedMascot ridar;
    readonly SceneObject place;
    readonly List<string> told = [];

    public MascotTests()
    {
        place = Make("""<object name="place" rect="center 420 509 -500 0"/>""");
        ridar = SharedMascot.GetInstance();
        ridar.setData(new(place));
    }

    /// <summary>
    /// His body is a child like the bubbles and is left out by name; an empty string means that no
    /// bubble is shown.
    /// </summary>
    string Bubbles => string.Join(' ', ridar.Object.Children.Where(static child => child is { Active: true, Name: not "body" }).Select(static child =>
        $"{child.Name}:{child.Find("row/text")!.Get<Text>()!.Value}"));

    Action Tell(string what) => () => told.Add(what);

    [Fact]
    public void He_comes_in_from_his_side_speaks_line_after_line_and_leaves()
    {
        Assert.False(ridar.Object.Active);
        // Lines asked for while he is away wait until he has come in, so one is told after in.
        ridar.playLocalizationHigh("One.", Tell("one"));
        ridar.playLocalizationLow("{0} two", Tell("two"), ["And"]);
        ridar.animateIn(Tell("in"));
        host.Step();
        // After one step he is still well to the left of his place at -500, the side he enters
        // from.
        Assert.InRange(ridar.Object.WorldPosition.X, -1200, -800);
        host.Run(0.5f);
        Assert.Equal((-500f, "high:One.", "in"), (ridar.Object.WorldPosition.X, Bubbles, string.Join(' ', told)));
        host.Run(2.2f);
        Assert.Equal(("low:And two", "in one"), (Bubbles, string.Join(' ', told)));
        ridar.animateOut(Tell("out"));
        host.Run(1);
        // Leaving cuts the second line short, but its callback still comes, and before that of the
        // exit.
        Assert.Equal((false, "in one two out"), (ridar.Object.Active, string.Join(' ', told)));
        ridar.PlayLocalizationAbove("Back!");
        ridar.animateIn();
        host.Run(0.5f);
        Assert.Equal((-500f, "above:Back!"), (ridar.Object.WorldPosition.X, Bubbles));
    }

    [Fact]
    public void Several_lines_share_a_bubble_that_may_stay()
    {
        ridar.animateIn();
        ridar.playLocalizationKeysListHigh(["a", "b"], Tell("list"), stayOnScreen: true);
        ridar.playLocalizationHigh("c", Tell("c"), stayOnScreen: true);
        host.Run(1);
        Assert.Equal("high:a", Bubbles);
        host.Run(1);
        // Both lines of the list use the same bubble, and its callback waits for the last of them.
        Assert.Equal(("high:b", 0), (Bubbles, told.Count));
        host.Run(4);
        // A line that may stay is told when its time is over while its bubble remains; the bubble
        // of the list made room for c.
        Assert.Equal(("high:c", "list c"), (Bubbles, string.Join(' ', told)));
        ridar.forceEndDialog(Tell("end"));
        host.Run(1);
        ridar.forceEndDialog(Tell("end"));
        // The second call finds nothing left to end and still tells its callback, while c is not
        // told again.
        Assert.Equal(("", "list c end end"), (Bubbles, string.Join(' ', told)));
    }

    [Fact]
    public void A_button_in_his_bubble_works_once()
    {
        ridar.animateIn();
        ridar.playLocalizationButton("Open it!", "Open", Tell("tap"), "kit/gift");
        host.Run(2);
        SceneObject button = ridar.Object.Find("button/button")!;
        host.Tap(button);
        host.Run(0.5f);
        host.Tap(button);
        Assert.Equal(["tap"], told);
        Assert.Equal("art/kit/gift.svg", ridar.blurbButtonIcon.Picture!.Name);
    }

    [Fact]
    public void He_turns_with_his_bubbles_and_outlives_the_screen_that_he_stood_on()
    {
        ridar.animateIn();
        ridar.playLocalizationHigh("Hello!", Tell("hello"));
        host.Run(1);
        float right = ridar.Object.Find("high")!.WorldRect.Left;
        ridar.flip();
        // Flipping mirrors the bubble about his x of -500: a left edge at -300 would become a
        // right edge at -700. Setting the data again, below, undoes the flip.
        Assert.Equal(-500 - (right + 500), ridar.Object.Find("high")!.WorldRect.Right, 1f);
        ridar.setData(new(place));
        Assert.Equal(right, ridar.Object.Find("high")!.WorldRect.Left, 1f);

        ridar.storeMascot();
        place.Destroy();
        host.Run(3);
        Assert.Same(ridar, SharedMascot.GetInstance());
        Assert.Equal(["hello"], told);
        ridar.playLocalizationHigh("Hello again!");
        ridar.animateIn();
        host.Run(1);
        Assert.Equal("high:Hello again!", Bubbles);
    }

    [Fact]
    public void Whoever_waits_for_him_is_told_once_when_he_is_silenced_or_wanted_elsewhere()
    {
        ridar.animateIn(() => ridar.playLocalizationHigh("Hello!", () => ridar.animateOut(Tell("gone"))));
        ridar.playLocalizationLow("And now…", Tell("second"));
        host.Run(0.1f);
        ridar.setData(new(Make("""<object name="elsewhere" rect="center 420 509 500 0"/>""")));
        // Nothing runs between setData and this check, so the whole chain is told inside that
        // call: coming in queues the greeting, its callback sends him away, and that tells gone.
        // The line queued separately follows.
        Assert.Equal(["gone", "second"], told);
        ridar.animateIn();
        host.Run(1);
        Assert.Equal((500f, ""), (ridar.Object.WorldPosition.X, Bubbles));

        ridar.playLocalizationHigh("One.", Tell("one"));
        ridar.playLocalizationHigh("Two.", Tell("two"));
        ridar.forceEndDialog();
        host.Run(1);
        // The waiting line is told before the one that was queued first.
        Assert.Equal(["gone", "second", "two", "one"], told);
    }

    [Fact]
    public void Whoever_waits_for_him_is_told_also_when_somebody_before_them_fails()
    {
        ridar.animateIn();
        ridar.playLocalizationHigh("One.", static () => throw new InvalidOperationException("nobody is there"));
        ridar.playLocalizationHigh("Two.", Tell("two"));
        ridar.setData(new(Make("""<object name="elsewhere" rect="center 420 509 500 0"/>""")));
        Assert.Equal(["two"], told);
        // The exception of the first callback ends up as one reported error and keeps neither
        // setData nor the second callback from finishing.
        Assert.Single(host.TakeErrors());
    }

    [Fact]
    public void What_he_says_stands_as_long_as_it_takes_to_read()
    {
        float Stands(string line)
        {
            bool done = false;
            ridar.playLocalizationHigh(line, () => done = true, playTypingAnim: false);
            double begin = Clock.Now;
            host.Until(() => done);
            return (float)(Clock.Now - begin);
        }
        ridar.animateIn();
        host.Run(0.5f);
        // Subtracting the two times cancels what every line has in common, leaving what the longer
        // text adds.
        Assert.InRange(Stands("Every few lucky shots bring a prize, and the last of them a token for the gumball machine!") - Stands("Well done!"), 2, 4);
    }

    [Fact]
    public void He_survives_the_window_that_he_stands_in_and_nobody_waits_for_him()
    {
        SceneObject window = Make("""<object name="window"><MonoModal/><object name="anchor" rect="center 420 509"/></object>""");
        ridar.setData(new(window.Find("anchor")));
        ridar.animateIn();
        host.Run(0.5f);
        ridar.playLocalizationHigh("Hello, and welcome!", Tell("first"));
        ridar.playLocalizationHigh("This is a window.", Tell("second"));
        host.Run(0.5f);
        ridar.animateOut(Tell("out"));
        window.Get<MonoModal>()!.close();
        host.Run(0.5f);
        // Sorted by name, so this checks that each was told once and not in which order.
        Assert.Equal(["first", "out", "second"], told.Order());
        Assert.Same(ridar, SharedMascot.GetInstance());
        Assert.False(ridar.Object.Active);
    }
}
