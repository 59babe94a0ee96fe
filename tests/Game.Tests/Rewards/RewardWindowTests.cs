/*
 * Plays reward windows on a simulated host and checks what they show, when they close and whether
 * they let go of the pause on updates. xUnit makes a new instance for each test, so every test
 * starts with its own Play, layers and an open lobby, and ends with Dispose. Payout writes what a
 * window is to show, Open brings one up and lets a second pass, and the tests then tap, resize or
 * run the clock on.
 */
namespace GameTests;

public sealed class RewardWindowTests : IDisposable
{
    readonly Play play = new();

    public RewardWindowTests()
    {
        play.MakeLayers();
        ModalLobby.Make();
        play.Host.Run(0.5f);
    }

    public void Dispose() => play.Dispose();

    /// <summary>
    /// A text of exactly three words becomes a cell: "currencies 1 90" adds 90 to the amount of row
    /// 1. Any other text goes into the array as it stands, and no texts at all make an empty array.
    /// </summary>
    static VexmorMLNode Payout(params string[] things) => VexmorML.Make($"[{string.Join(',', things.Select(static thing => thing.Split(' ') is [var set, var key, var amount]
        ? $$"""{"type": "cell", "rowSet": "{{set}}", "rowKey": "{{key}}", "column": "amount", "operator": "+=", "target": {{amount}}}""" : thing))}]");

    /// <summary>
    /// Single throws unless exactly one such window is open, so an earlier one must be gone before
    /// this is called again. The prepare step is handed to Make, for handlers and titles that have
    /// to be in place early.
    /// </summary>
    ModalItemsReceived Open(VexmorMLNode payout, Action<ModalItemsReceived>? prepare = null)
    {
        ModalItemsReceived.Make(payout, prepare);
        play.Host.Run(1);
        return MonoModal.OpenModals.OfType<ModalItemsReceived>().Single();
    }

    static string Listed(Component window) => string.Join(", ", window.Object.GetAllBelow<VuzavoviMLToken>().Select(static item =>
        $"{item.Object.Find("name")!.Get<Text>()!.Value} {item.amountText.Value}"));

    /// <summary>
    /// Measures simulated time from the first tap until the window no longer exists.
    /// </summary>
    float TimeUntilClosed(bool twice)
    {
        ModalItemsReceived window = Open(Payout("currencies 1 90", "currencies 27 3"));
        double start = Clock.Now;
        window.tapClaim();
        if (twice)
            window.tapClaim();
        play.Host.Until(() => !Exists(window));
        // Leaves two quiet seconds before whatever is opened next; the return line takes them off
        // again.
        play.Host.Run(2);
        return (float)(Clock.Now - start - 2);
    }

    [Fact]
    public void A_second_tap_doubles_the_speed()
    {
        float usual = TimeUntilClosed(twice: false), fast = TimeUntilClosed(twice: true);
        Assert.InRange(usual, 1, 3);
        // Double speed would give half the usual time. The range leaves room around that: with a
        // usual 2 seconds, the fast close has to take 0.8 to 1.4.
        Assert.InRange(fast, usual * 0.4f, usual * 0.7f);
    }

    [Fact]
    public void An_open_window_follows_the_language_and_the_size_of_the_screen()
    {
        ModalItemsReceived window = Open(Payout("currencies 1 1500", "currencies 27 3"), static modal => modal.setTitleText(new("For you!")));
        Assert.Equal("Coins 1,500, Gems 3", Listed(window));
        play.Ask(done => Localizations2.SetLanguage(2, done));
        // The window was opened before the language changed, so names, digit grouping and the
        // title set in the prepare step must all have been renewed in place.
        Assert.Equal(("Münzen 1.500, Edelsteine 3", "Für dich!"), (Listed(window), window.Object.Find("ribbon/label")!.Get<Text>()!.Value));

        Screen.Resize(1440, 1080);
        play.Host.Run(0.2f);
        Rect screen = Scene.Root.WorldRect;
        // Both corners of every item have to lie inside the root's rectangle after the change to a
        // narrower shape.
        Assert.All(window.Object.GetAllBelow<VuzavoviMLToken>(), item => Assert.True(screen.Contains(item.Object.WorldRect.Min) && screen.Contains(item.Object.WorldRect.Max)));
        window.tapClaim();
        play.Host.Run(0.6f);
        // Resizes again 0.6 seconds after the tap, while the claim is still playing, as a usual
        // close takes at least a second. It must still finish and release the pause.
        Screen.Resize(2340, 1080);
        play.Host.Until(() => !Exists(window));
        play.Host.Run(1);
        Assert.False(MonoShared.AreUpdatesPaused);
    }

    [Fact]
    public void What_follows_comes_in_its_turn_and_the_window_closes_behind_it()
    {
        List<string> told = [];
        ModalItemsReceived window = Open(Payout("currencies 1 20", "gyrvanes 1 1"), modal =>
        {
            modal.onClaimStart += () => told.Add("taken");
            modal.onClaimComplete += () => told.Add("landed");
            modal.onClose += () => told.Add("closed");
            // This display closes the window itself, so "closed" can only be told after "extra".
            modal.extraDisplays.Add(new MIRDisplayRedirect(() =>
            {
                told.Add("extra");
                modal.close();
            }));
        });
        Game.Me!.getRowSet("gyrvanes").getOrCreate(1)["amount"] = 1;
        window.tapClaim();
        play.Host.Until(static () => MonoModal.OpenModals.Any(static modal => modal is ModalGyrvane));
        // While the window of the gyrvane is open, neither the extra display nor the close may
        // have had its turn. Closing it lets both go on.
        Assert.Equal("taken landed", string.Join(' ', told));
        MonoModal.OpenModals.OfType<ModalGyrvane>().Single().close();
        play.Host.Run(1);
        Assert.Equal("taken landed extra closed", string.Join(' ', told));
    }

    [Fact]
    public void A_new_look_comes_when_the_things_beside_it_are_gone()
    {
        ModalItemsReceived window = Open(Payout("name_tags 1 1", "customizations 1 1"));
        window.tapClaim();
        play.Host.Until(() => window.Object.GetBelow<MIRDisplayFrameCollection>() != null);
        // By the time the display for the customization exists, the ribbon must already be fully
        // faded, not just on its way.
        Assert.Equal(0, window.Object.Find("ribbon")!.Get<Group>()!.Alpha);
    }

    [Theory]
    [InlineData("currencies 68 5")] // nothing that players are shown
    [InlineData("")]
    public void A_window_with_nothing_to_show_is_gone_at_once(string thing)
    {
        bool closed = false;
        // The handler is attached in the prepare step because the window closes within moments of
        // being made.
        ModalItemsReceived.Make(thing.Length > 0 ? Payout(thing) : Payout(), modal => modal.onClose += () => closed = true);
        play.Host.Run(0.2f);
        Assert.Equal((true, false), (closed, MonoShared.AreUpdatesPaused));
    }

    [Fact]
    public void A_gift_is_opened_once_and_one_that_stays_shut_holds_nobody_up()
    {
        // The pause is handed over to the gift window and the test never releases it, so the last
        // assertion holds only if the window does.
        ModalGiftboxOpen.Make(Payout("currencies 1 20"), MonoShared.PauseUpdates(0));
        play.Host.Run(2);
        ModalGiftboxOpen gift = MonoModal.OpenModals.OfType<ModalGiftboxOpen>().Single();
        gift.tapOpen();
        gift.tapOpen();
        play.Host.Run(4);
        Assert.IsType<ModalItemsReceived>(MonoModal.OpenModals[^1]);
        // The two are the lobby and the received window. A second tap that also counted would
        // leave a third.
        Assert.Equal(2, MonoModal.OpenModals.Count);
        ((ModalItemsReceived)MonoModal.OpenModals[^1]).close();

        ModalGiftboxOpen.Make(Payout("currencies 1 20"), MonoShared.PauseUpdates(0));
        play.Host.Run(0.5f);
        // Closed without a tap on the gift: the pause must end on this path too.
        MonoModal.OpenModals[^1].close();
        play.Host.Run(0.5f);
        Assert.False(MonoShared.AreUpdatesPaused);
    }

    [Fact]
    public void One_thing_is_presented_with_the_answers_that_there_are()
    {
        int checks = 0;
        ModalItemsReceivedGeneric.Make("kit/trophy", new("Yes"), () => checks++, null);
        play.Host.Run(3);
        SceneObject window = MonoModal.OpenModals[^1].Object;
        // The missing second callback is what hides the dismiss button.
        Assert.Equal((true, false), (window.Find("buttons/check")!.Active, window.Find("buttons/dismiss")!.Active));
        play.Host.Tap(window.Find("buttons/check")!);
        play.Host.Run(1);
        // One check, only the lobby left open, and updates running again.
        Assert.Equal((1, 1, false), (checks, MonoModal.OpenModals.Count, MonoShared.AreUpdatesPaused));
    }
}
