/*
 * Checks the counters and displays that mirror the player's rows: they follow a change, hold it
 * back while a reward is on its way, and show the true amount in the end. A test changes the rows
 * of Game.Me, lets the host run for some seconds and reads the texts or the visible counters.
 * Animating a payout changes only what is seen, so tests that expect a new amount in the row set
 * it themselves or call pay(). Many expected values rest on the player's first 1,000 in currency
 * 1.
 */
using System.Text;

namespace GameTests;

/// <summary>What follows the player's rows, and waits while rewards are on their way.</summary>
public sealed class CountedTests : IDisposable
{
    readonly Play play = new();

    /// <summary>
    /// xUnit makes a new instance for each test, so each one has a game of its own with the layers
    /// ready, and Dispose ends it.
    /// </summary>
    public CountedTests() => play.MakeLayers();

    public void Dispose() => play.Dispose();

    static VexmorRow Coins => Game.Me!.getRowSet("currencies").getOrCreate(1);

    static string Text(SceneObject o, string path) => o.Find(path)!.Get<Text>()!.Value;

    /// <summary>
    /// Also covers a counter that was inactive during a change, and one that is pointed at another
    /// row.
    /// </summary>
    [Fact]
    public void A_counter_follows_its_row_and_waits_while_it_is_held()
    {
        SceneObject counter = Template.Create("inventory/Counter", Scene.Root);
        Action first = MonoShared.PauseUpdates(0), second = MonoShared.PauseUpdates(1);
        Coins["amount"] = 600;
        play.Host.Run(0.9f);
        first();
        // A second call of the same release must not end the other hold, so the text still says
        // 1,000 although the row has 600.
        first();
        Assert.Equal("1,000", Text(counter, "body/amount"));
        play.Host.Run(0.5f);
        second();
        Assert.Equal(("600", false), (Text(counter, "body/amount"), MonoShared.AreUpdatesPaused));

        // The change to 700 comes while the counter is inactive, so it has to catch up when it is
        // active again.
        counter.Active = false;
        Coins["amount"] = 700;
        play.Host.Run(0.5f);
        counter.Active = true;
        play.Host.Run(0.5f);
        Assert.Equal("700", Text(counter, "body/amount"));

        // The same counter now reads row 27. It shows that row's 10 at once, with no frame
        // between, and then follows it.
        counter.Get<SharedInventoryVexmorRow>()!.overrideSetupValues("currencies", "27", "amount");
        Assert.Equal("10", Text(counter, "body/amount"));
        Game.Me!.getRowSet("currencies").getOrCreate(27)["amount"] = 12;
        play.Host.Run(0.5f);
        Assert.Equal("12", Text(counter, "body/amount"));
    }

    /// <summary>
    /// Seven currencies are paid at once, but the bar shows only five counters together.
    /// </summary>
    [Fact]
    public void More_things_than_places_are_all_counted_in_the_end()
    {
        var bar = InventoryBar.GetInstance();
        VexmorMLNode payout = VexmorML.Make($"[{string.Join(',', new[] { 1, 27, 9, 22, 37, 44, 46 }.Select(static key =>
            $$"""{"type": "cell", "rowSet": "currencies", "rowKey": "{{key}}", "column": "amount", "operator": "+=", "target": 5, "sprite": "kit/star"}"""))}]");
        // Paid once, before both passes: the rows already hold the new amounts, while the counters
        // begin with the old ones.
        payout.pay();
        int done = 0;
        for (int i = 0; i < 2; i++) // the second time places and counters have to be free again
        {
            InventoryBarUpdateRequest request = bar.initialize(payout, animateImmediately: true);
            play.Host.Run(1);
            SharedInventory[] shown = [.. bar.Object.GetAllBelow<SharedInventory>().Where(static one => one.isVisible())];
            // Row 1 has 1,005 by now, and its counter starts at 1,000, which is the amount less
            // the 5 still to arrive.
            Assert.Equal((5, 1000), (shown.Length, shown[0].getDisplayedValue()));
            request.updateSlots(0.2f, () => done++);
            // A request is used up by its first update, so this callback must not run.
            request.updateSlots(0.2f, () => done += 10);
            play.Host.Run(0.4f);
            Assert.All(shown, static one => Assert.Equal(one.getCurrentValue(), one.getDisplayedValue()));
            play.Host.Run(2);
            Assert.DoesNotContain(bar.Object.GetAllBelow<SharedInventory>(), static one => one.isVisible());
        }
        // Each pass adds 1. Had a second callback run, 10 more would have been added.
        Assert.Equal(2, done);
    }

    /// <summary>
    /// Covers two currencies and each kind of expirable. These payouts name no sprite, so the
    /// picture has to follow from the kind of thing.
    /// </summary>
    [Fact]
    public void Each_counter_has_the_picture_of_what_it_counts()
    {
        var bar = InventoryBar.GetInstance();
        string[] things =
        [
            .. new[] { 1, 27 }.Select(static key => $$"""{"type": "cell", "rowSet": "currencies", "rowKey": "{{key}}", "column": "amount", "operator": "+=", "target": 5}"""),
            .. TypeSelect.Select("expirables")!.rows.Select(static kind =>
                $$$"""{"type": "row", "rowSet": "expirables", "operation": "insert", "key": {}, "amount": 1, "data": {"type": {{{kind.id}}}}}"""),
        ];
        foreach (string thing in things)
        {
            VexmorMLNode payout = VexmorML.Make($"[{thing}]");
            InventoryBarUpdateRequest request = bar.initialize(payout, animateImmediately: true);
            play.Host.Run(1);
            SharedInventory counter = bar.Object.GetAllBelow<SharedInventory>().Single(static one => one.isVisible());
            Image icon = counter.Object.GetAllBelow<Image>().First(static image => image.Object.Name == "icon");
            Assert.EndsWith($"/{Helpers.GetSprite((VexmorMLLeaf)payout.tokens[0])}.svg", icon.Picture!.Name);
            request.updateSlots(0.2f);
            // Long enough for the counter to leave, as Single above allows only one visible
            // counter in the next pass.
            play.Host.Run(3);
        }
    }

    /// <summary>Two windows of rewards in a row: the second one opens while the counter of the first is on its way out.</summary>
    [Fact]
    public void A_counter_that_is_leaving_comes_back_for_what_follows()
    {
        var bar = InventoryBar.GetInstance();
        VexmorMLNode payout = VexmorML.Make("""[{"type": "cell", "rowSet": "currencies", "rowKey": "1", "column": "amount", "operator": "+=", "target": 5}]""");
        bar.initialize(payout, animateImmediately: true).updateSlots(0.2f);
        play.Host.Run(0.9f);
        // Without animateImmediately the request only waits, until animateOnScreen below brings
        // its counter in.
        InventoryBarUpdateRequest second = bar.initialize(payout);
        // The first request's counter finishes leaving in this time, which must not spoil the one
        // that the second request needs.
        play.Host.Run(2);
        _ = bar.animateOnScreen(0.5f);
        play.Host.Run(1);
        // Both requests are for the same currency, so one counter has to serve and not two.
        Assert.Single(bar.Object.GetAllBelow<SharedInventory>(), static one => one.isVisible());
        second.updateSlots(0.2f);
        play.Host.Run(3);
        Assert.DoesNotContain(bar.Object.GetAllBelow<SharedInventory>(), static one => one.isVisible());
    }

    /// <summary>
    /// The bar's sliding counter takes the reward while a window is in front, and the screen's own
    /// counter takes over when that window closes.
    /// </summary>
    [Fact]
    public void What_flies_goes_to_the_counter_of_the_screen_when_the_window_in_front_of_it_goes()
    {
        SceneObject counter = Template.Create("inventory/Counter", CanvasManager.GetLayer(CanvasManager.Layer.UI));
        // Makes the counter on the UI layer a place where rewards can land. Its updates aren't
        // paused by the slot.
        counter.Add<InventorySlotStatic>(slot => slot.setInventory(counter.GetBelow<SharedInventory>()!, pauseUpdates: false));
        SharedInventory sliding = InventoryBar.GetInstance().bingoTokenInventoryItem;
        ModalMessage.Make(new("Hats off!"));
        play.Host.Run(1);
        // The row has the whole 1,500 before anything flies, so a counter that says 1,000 is
        // really holding back.
        Coins["amount"] = 1500;
        Helpers.AnimatePayout(VexmorML.Make("""[{"type": "cell", "rowSet": "currencies", "rowKey": "1", "column": "amount", "operator": "+=", "target": 500}]"""));
        play.Host.Run(0.9f);
        Assert.True(sliding.isVisible());
        MonoModal.OpenModals[^1].close();
        play.Host.Run(0.1f);
        // The window closed while the reward was in flight: the sliding counter leaves at once,
        // and the other waits with 1,000 until the reward lands.
        Assert.Equal((false, "1,000"), (sliding.isVisible(), Text(counter, "body/amount")));
        play.Host.Run(3);
        Assert.Equal((false, "1,500"), (sliding.isVisible(), Text(counter, "body/amount")));

        _ = ModalPinataParty.Make(1); // covers all of the screen
        play.Host.Run(1);
        Coins["amount"] = 2000;
        Helpers.AnimatePayout(VexmorML.Make("""[{"type": "cell", "rowSet": "currencies", "rowKey": "1", "column": "amount", "operator": "+=", "target": 500}]"""));
        // This time the window closes only after the landing, when the sliding counter has reached
        // 1,500 + 500.
        play.Host.Until(() => sliding.getDisplayedValue() == 2000); // it has landed there
        Assert.True(sliding.isVisible());
        _ = new Sequence().AppendInterval(0.1f).Append(MonoModal.OpenModals[^1].close); // in the middle of a frame, which then has one of them already
        play.Host.Until(static () => MonoModal.OpenModals.Count == 0);
        // No frame is run after the window has gone, so the counter must have left together with
        // it.
        Assert.False(sliding.isVisible());
    }

    /// <summary>
    /// Expirables show how many there are and the time left of the one that ends first; a counter
    /// of time shows how long its row still runs.
    /// </summary>
    [Fact]
    public void What_does_not_last_is_counted_down()
    {
        VexmorRowSet things = Game.Me!.getRowSet("expirables");
        foreach ((int key, int seconds) in new[] { (11, 50), (12, 7200), (13, 300_000) })
            things.create(new() { ["type"] = 4, ["expiry"] = ServerTime.Now + seconds }, key);
        SceneObject display = Make("""
            <SharedExpirableDisplay _expirableTypeId="4" _balance="amount" _timeLeft="time"/>
            <text name="amount"/><text name="time"><Countdown/></text>
            """);
        play.Host.Run(2);
        // After 2 of its 50 seconds the first of the three has 48 left.
        Assert.Equal(("3", "48s"), (Text(display, "amount"), Text(display, "time")));
        things.delete(things.get(11)!);
        play.Host.Step();
        // With row 11 gone the next to end is row 12: 7,200 less 2 seconds is 1h 59m 58s, shown
        // without the seconds.
        Assert.Equal(("2", "1h 59m"), (Text(display, "amount"), Text(display, "time")));
        // This row holds the moment when the time ends and not a number of things. 90 seconds
        // ahead reads as 1m, and after 95 seconds it has passed, which reads as Off.
        Game.Me!.getRowSet("currencies").getOrCreate(6)["amount"] = ServerTime.Now + 90;
        SceneObject highlighter = Template.Create("inventory/CounterOfTime", Scene.Root);
        highlighter.Get<SharedInventoryVexmorRow>()!.overrideSetupValues("currencies", "6", "amount");
        Assert.Equal("1m", Text(highlighter, "body/amount"));
        play.Host.Run(95, 0.5f);
        Assert.Equal("Off", Text(highlighter, "body/amount"));
    }

    [Fact]
    public void Levels_rules_and_statistics_are_followed()
    {
        SceneObject all = Make("""
            <object name="level">
              <SharedPlayerLevel _playerLevelText="next" _progressFill="bar" _playerLevelCurrentText="now"/>
              <text name="next"><PolishingTextTween/></text><text name="now"><PolishingTextTween/></text><image name="bar"/>
            </object>
            <object name="rule"><SharedVXMProgressText _displayText="text"/><text name="text"/></object>
            <object name="stat"><SharedStatDisplay _statKey="bingos" _initForMe="true" _textAmount="text"/><text name="text"/></object>
            """);
        // Set once, outside the loop, so the display has to keep its rule while it is inactive.
        all.GetBelow<SharedVXMProgressText>()!.initialize(VexmorML.Make($"[{Design.Cell("currencies", 1, ">=", 900)}]"));
        // The second pass comes after everything was inactive for a frame, so it shows that the
        // displays follow their rows again.
        for (int i = 0; i < 2; i++)
        {
            Coins["amount"] = 600 + i;
            // 60 is half of the way from level 1 to level 2, so the bar is expected at 0.5.
            Game.Me!.getRowSet("currencies").getOrCreate(2)["amount"] = 60;
            Game.Me!.getRowSet("stats").getOrCreate("bingos")["c"] = 1234 + i;
            play.Host.Run(0.5f);
            Assert.Equal(("2", "1", $"{600 + i}/900", $"1,23{4 + i}"), (Text(all, "level/next"), Text(all, "level/now"), Text(all, "rule/text"), Text(all, "stat/text")));
            Assert.Equal(0.5f, all.Find("level/bar")!.Get<Image>()!.Filled);
            all.Active = false;
            play.Host.Step();
            all.Active = true;
        }
    }

    /// <summary>
    /// Two taps lead on only once, and the callback given to animate comes once, after the tap's.
    /// </summary>
    [Fact]
    public void A_toast_leads_on_once_and_leaves()
    {
        SceneObject toast = Make("""<SharedToast _text="frame/text" _frame="frame"/><object name="frame" rect="bottom 600 100 0 -300"><text name="text"/></object>""");
        List<string> said = [];
        SharedToast it = toast.Get<SharedToast>()!;
        it.setCallback(() => said.Add("tapped"));
        it.animate(() => said.Add("gone"));
        // Gives the toast time to come in from below the edge, where its frame starts, before it
        // is tapped.
        play.Host.Run(1.5f);
        it.tapMe();
        it.tapMe();
        play.Host.Run(5);
        Assert.Equal(["tapped", "gone"], said);
    }

    /// <summary>
    /// Wraps the elements in one object under the scene's root. Attributes such as
    /// _balance="amount" name objects inside it, so a test has to give those along with the
    /// component.
    /// </summary>
    static SceneObject Make(string inside) =>
        Template.Load("test", new MemoryStream(Encoding.UTF8.GetBytes($"<template><object>{inside}</object></template>"))).Create(Scene.Root);
}
