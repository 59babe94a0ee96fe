/*
 * Opens the windows, icons and questions about streaks and drives them as a player would, with
 * taps, the back button and passing time. StreakTests.Begin and Round prepare the state through
 * the server, and MakeLayers has to come before anything is put on screen. Front and Button reach
 * the topmost window, and Look walks the mirrendo road until it rests. The tests compare what is
 * shown with the static streak state, and many end by checking that no window is left open.
 */
namespace GameTests;

/// <summary>What players see of their streaks outside of the rounds.</summary>
public class StreakWindowTests
{
    /// <summary>
    /// The last opened window is on top. With none open this throws, so loops check the count
    /// first.
    /// </summary>
    static MonoModal Front => MonoModal.OpenModals[^1];

    /// <summary>
    /// Looks in the window that is on top at that moment, so after one closes the same name may
    /// find another button.
    /// </summary>
    static SceneObject Button(string name) => Front.Object.Find($"panel/{name}")!;

    [Theory]
    [InlineData(1, 0, "1")] // the second banner rolls down alone
    [InlineData(0, 3, "")]
    public void A_streak_that_has_changed_is_shown_once(int won, int before, string lit)
    {
        using Play play = StreakTests.Begin("bingo_streaks");
        play.MakeLayers();
        for (int i = 0; i < before; i++)
            StreakTests.Round(play, isWon: true);
        // Confirms what came before, so that only the change of the next round is news to the
        // window.
        play.Ask(static done => _ = new Server.BingoStreaksConfirm(_ => done()));
        StreakTests.Round(play, isWon: won > 0);
        _ = ModalBingoStreaks.Make();
        play.Host.Run(1);
        // The button stays locked while the change is being shown, and must be usable after the
        // three seconds that follow.
        Assert.False(Button("go").Get<Button>()!.Interactable);
        play.Host.Run(3);
        // Joins the numbers of the banners with a check, counted from 1: one win lights "1", and a
        // loss after three wins leaves an empty string.
        Assert.Equal(lit, string.Concat(Front.Object.GetAllBelow<VuzavoviBingoStreak>().Select(static (item, i) => item.Object.Find("bottom/check")!.Active ? $"{i + 1}" : "")));
        // The window confirms the streak by itself, which is why the change isn't shown again.
        Assert.Equal(BingoStreaks.getCurrentStreak(), BingoStreaks.getStreaksConfirmed());
        play.Host.Tap(Button("go"));
        play.Host.Run(1);
        Assert.Empty(MonoModal.OpenModals);
    }

    [Fact]
    public void The_window_of_a_streak_goes_with_it()
    {
        using Play play = StreakTests.Begin("bingo_streaks");
        play.MakeLayers();
        for (int i = 0; i < 4; i++)
            StreakTests.Round(play, isWon: true);
        _ = ModalBingoStreaksTindrel.Make();
        play.Host.Run(1);
        // Opening the window is what marks the launch and the full streak as seen.
        Assert.Equal((1, 1), (BingoStreaks.BingoStreaksPRow!.getInt("launch_seen"), BingoStreaks.BingoStreaksPRow.getInt("max_seen")));
        Assert.Equal(4, Front.Object.GetAllBelow<VuzavoviBingoStreakTindrel>().Count(static item => item.Object.Find("step/earned")!.Active));
        // The streak ends while its window is open, and the window has to close without a tap.
        play.Time.Advance(TimeSpan.FromDays(2));
        play.Host.Run(3);
        Assert.Empty(MonoModal.OpenModals);
    }

    /// <summary>As often as it has to be won, each streak is something to lose.</summary>
    [Theory]
    [InlineData("bingo_streaks", 1)]
    [InlineData("progress_streaks", 5)]
    [InlineData("mirrendo", 1)]
    public void Who_leaves_a_round_is_told_what_is_lost_with_it(string feature, int wins)
    {
        // The two rooms differ in their costs row, and only the question for the second one
        // mentions what was paid.
        const int free = 91, paid = 92;
        const string streak = ", and your streak ends.";
        const string loses = "Leave the round? You'll lose what you've won", losesCoins = "Leave the round? You'll lose what you've paid and won";
        using Play play = StreakTests.Begin(feature, more: ("bingo_rooms", """{"like": 1, "id": 92, "bingo_room_costs": 1}"""));
        play.MakeLayers();
        for (int won = 0; won < wins; won++)
        {
            // Asked before each win, so with five wins needed the streak must still be left out
            // after four.
            Assert.Equal((loses + ".", losesCoins + "."), (Question(free), Question(paid)));
            StreakTests.Round(play, isWon: true);
        }
        Assert.Equal((loses + streak, losesCoins + streak), (Question(free), Question(paid)));

        // Opens the question, reads it and closes it again. The extra second lets the window go,
        // so that the next question is the one on top.
        string Question(int room)
        {
            Assert.True(LeaveQuestion.Ask(Exchanges.Get(Constants.ExchangeIds.BingoRooms).getNode(room)!, static () => { }));
            string text = Front.Object.Find("panel/message")!.Get<Text>()!.Value;
            LeaveQuestion.Close();
            play.Host.Run(1);
            return text;
        }
    }

    [Fact]
    public void The_icon_begins_the_first_streak_when_its_player_is_ready()
    {
        using Play play = StreakTests.Begin("mirrendo", more: [
            ("new_player", """{"id": 992, "row_set": "personal", "key": "", "data": {"economy_level": 1, "bingo_streak_ftue_completed": 0}}"""),
            ("bingo_streaks", """
                {"group": "int", "streak_bonuses_order": "list", "req_ml": "rule"}
                {"id": 4, "group": 1, "streak_bonuses_order": [1, 3],
                "req_ml": [{"type": "cell", "rowSet": "stats", "rowKey": "games_played", "column": "c", "operator": ">=", "target": 2}]}
                """)]);
        play.MakeLayers();
        // The icon is made before any round is played, so it has to notice by itself when the
        // requirement is met.
        BingoStreaksLobbyIcon icon = Template.Create("streaks/BingoStreaksLobbyIcon", CanvasManager.GetLayer(CanvasManager.Layer.UI)).Get<BingoStreaksLobbyIcon>()!;
        StreakTests.Round(play, isWon: true);
        // One game played of the two required: the icon is still locked.
        Assert.Equal("Soon", icon.Object.Find("StateLocked/level/text")!.Get<Text>()!.Value);
        StreakTests.Round(play, isWon: true);
        play.Host.Run(1);
        Assert.Equal(4, BingoStreaks.getCurrentlyRunningBingoStreak());
        Assert.True(icon.Object.Find("StateActive")!.Active);
        // The icon sent the start itself, and only once, though it was updated for a while.
        Assert.Single(play.Posts, "BingoStreaksFtueStart");
    }

    [Fact]
    public void Diamond_daubs_are_shown_on_their_way_and_celebrated_once()
    {
        using Play play = StreakTests.Begin("progress_streaks");
        play.MakeLayers();
        SceneObject count = Template.Create("streaks/SharedDiamondDaubsLobbyIcon", CanvasManager.GetLayer(CanvasManager.Layer.UI)).Find("content/count")!;
        for (int i = 0; i < 3; i++)
            StreakTests.Round(play, isWon: true);
        play.Host.Run(0.1f);
        // Switching the parent off and on breaks off whatever the count was doing, and it must
        // still come to show 3.
        count.Parent!.Active = false; // a window covers the lobby for a moment
        count.Parent.Active = true;
        Assert.Equal("3", count.Find("now")!.Get<Text>()!.Value);
        _ = ModalDiamondDaubs.Make();
        play.Host.Run(2);
        Assert.True(count.Active);
        SceneObject way = Front.Object.Find("panel/paper/StateUnfilled")!;
        Assert.Equal(("3/5", true), (way.Find("bar/text")!.Get<Text>()!.Value, way.Active));
        // Of the five places on the way, the second and fourth hold a prize, which matches the two
        // paid in StreakTests.
        Assert.Equal([false, true, false, true, false], way.Find("prizes")!.Children.Select(static cell => cell.Find("token")!.Active));
        play.Host.Tap(Button("go"));
        play.Host.Run(1);

        // Two more wins make five, the goal, and the window now has a celebration to show instead
        // of the way.
        for (int i = 0; i < 2; i++)
            StreakTests.Round(play, isWon: true);
        Assert.False(ProgressStreaks.hasSeenBoostAnimation());
        _ = ModalDiamondDaubs.Make();
        play.Host.Run(1.5f);
        // Going back during the celebration must do nothing; the tap further down still needs this
        // window.
        Front.processBackInput(); // not before it was seen
        play.Host.Run(4);
        play.Host.Tap(Front.Object.Find("show/tap")!);
        play.Host.Run(1);
        // Only the tap marks the celebration as seen, and after it the back button works again.
        Assert.True(ProgressStreaks.hasSeenBoostAnimation());
        Assert.False(count.Active); // there is nothing left to count
        Front.processBackInput();
        play.Host.Run(1);
        Assert.Empty(MonoModal.OpenModals);
    }

    /// <summary>Looks at the road until nothing moves there any more, and takes what there is.</summary>
    static List<string> Look(Play play)
    {
        List<string> seen = [];
        _ = ModalMirrendo.Make();
        // Goes on until the road is the only window and can be used, or until none is left. At
        // least three passes give the walk time to begin, and 300 half seconds are the limit.
        for (int i = 0; i < 300 && (MonoModal.OpenModals.Count != 1 || !Front.isInteractable || Front is not ModalMirrendo || i < 3) && MonoModal.OpenModals.Count > 0; i++)
        {
            play.Host.Run(0.5f);
            if (MonoModal.OpenModals.Count == 0 || Front is ModalMirrendo || !Front.isInteractable)
                continue;
            // A window that needs several taps is noted once, since only a change of type adds a
            // name.
            if (seen.Count == 0 || seen[^1] != Front.GetType().Name)
                seen.Add(Front.GetType().Name);
            // Rewards are taken by their own target; any other window, such as the one for a fall,
            // is closed with the back button.
            switch (Front)
            {
                case ModalPinataReward: play.Host.Tap(Front.Object.Find("hit")!); break;
                case ModalItemsReceived: play.Host.Tap(Front.Object.Find("collect")!); break;
                default: Front.processBackInput(); break;
            }
        }
        return seen;
    }

    [Fact]
    public void The_road_is_walked_to_where_the_rounds_have_led()
    {
        using Play play = StreakTests.Begin("mirrendo");
        play.MakeLayers();
        for (int i = 0; i < 3; i++)
            StreakTests.Round(play, isWon: true);
        Assert.True(Mirrendo.HasNews);
        // Step 3 holds a pinata, so the walk there leads to hitting it and then to collecting what
        // was in it.
        Assert.Equal(["ModalPinataReward", "ModalItemsReceived"], Look(play));
        Assert.False(Mirrendo.HasNews);
        for (int look = 0; look < 2; look++) // they come back, and it is as they left it
        {
            // The avatar has to hang below the node of the third step, on the first look as well
            // as after coming back.
            Assert.Equal("three", Front.Object.GetBelow<VuzavoviMirrendoAvatar>()!.Object.GetAbove<VuzavoviMirrendoNode>()!.Object.Name);
            Assert.Contains(Front.Object.GetAllBelow<Text>(), static text => text.Value == "Step 3 of 10");
            // The player is one of the 100, but not among the counted avatars, hence the 1 added.
            Assert.Contains(Front.Object.GetAllBelow<Text>(), static text => text.Value == $"{Mirrendo.getCurrentAvatarCount() + 1} of 100 players");
            // With the pinata of step 3 taken, the one at step 6 is the only one still visible.
            Assert.Equal(["six"], Front.Object.GetAllBelow<VuzavoviMirrendoNodePinata>()
                .Where(static step => step.Object.Find("pinata") is { IsLive: true } pinata && pinata.Get<Image>()!.Color.A > 0).Select(static step => step.Object.Name));
            Front.processBackInput();
            play.Host.Run(1);
            // The second look must bring no rewards again. It leaves the road open for the second
            // pass, which closes it for good.
            if (look == 0)
                Assert.Empty(Look(play));
        }

        StreakTests.Round(play, isWon: true);
        Assert.False(Mirrendo.HasNews); // nothing stands at that step
        // Without this setting a step counts as news even where no prize stands.
        Give.NoSettings("mirrendo_prizes_only");
        Assert.True(Mirrendo.HasNews);
        StreakTests.Round(play, isWon: false);
        Assert.True(Mirrendo.HasNews);
        Assert.Equal(["ModalMirrendoFail"], Look(play));
        Assert.Empty(MonoModal.OpenModals);
        Assert.Null(Mirrendo.GetActiveMirrendo(skipCompleted: false));
    }

    [Fact]
    public void The_road_closes_behind_its_grand_prize()
    {
        using Play play = StreakTests.Begin("mirrendo");
        play.MakeLayers();
        SceneObject icon = Template.Create("streaks/MirrendoLobbyIcon", CanvasManager.GetLayer(CanvasManager.Layer.UI));
        for (int i = 0; i < 10; i++)
            StreakTests.Round(play, isWon: true);
        // All ten steps are won but not claimed yet, so the icon stays active until the look below
        // has taken the prizes.
        Assert.True(icon.Find("StateActive")!.Active);
        Look(play);
        Assert.Empty(MonoModal.OpenModals);
        Assert.False(Mirrendo.HasNews);
        Assert.True(icon.Find("StateOff")!.Active);
    }

    /// <summary>Beside a prize, and at the step where the player stands.</summary>
    [Theory]
    [InlineData(0, "", "You're the only one still on the road!")]
    [InlineData(1, "One other player is still in", "You're here, along with 1 other.")]
    [InlineData(2, "2 of the players still in", "You're here, along with 2 others.")]
    public void Who_is_still_on_the_road_is_counted(int others, string besidePrize, string atStep)
    {
        using Play play = StreakTests.Begin("mirrendo");
        play.MakeLayers();
        // The first look walks the road to rest and settles the others, so that the list can be
        // cut to a known length.
        Look(play);
        VexmorRow road = Mirrendo.GetActiveMirrendo(skipCompleted: true)!;
        // Keeps just the first few of the others. The window is closed and opened again
        // afterwards, so that it is built from the shortened list.
        road["cached_avatar_ids"] = ((List<object?>)road["cached_avatar_ids"]!)[..others];
        Front.processBackInput();
        play.Host.Run(1);
        Look(play);
        Front.Object.GetBelow<VuzavoviMirrendoAvatar>()!.Object.GetAbove<VuzavoviMirrendoNode>()!.openToolTip();
        // The text is broken into lines to fit its bubble, so the breaks are turned into spaces
        // before comparing.
        Assert.Equal(atStep, Scene.Root.GetAllBelow<Text>().First(static text => text.Value.StartsWith("You're")).Value.Replace('\n', ' '));
        Front.processBackInput();
        play.Host.Run(1);
        ModalItemsReceived.Make(VexmorML.Make($"[{Design.Coins(5)}]"), prefabKey: "modal_items_received_mirrendo");
        play.Host.Run(1);
        SceneObject panel = Front.Object.GetBelow<MirrendoMIRDisplay>()!.Object.Find("content")!;
        // With nobody else left the panel beside the prize isn't shown at all, which stands here
        // as an empty string.
        Assert.Equal(besidePrize, panel.IsLive ? panel.Find("text")!.Get<Text>()!.Value : "");
    }

    /// <summary>At any moment of the walk: before it, while everybody jumps, and over a prize.</summary>
    [Theory]
    [InlineData(0.3f)]
    [InlineData(2)]
    [InlineData(9)]
    public void A_road_may_end_while_its_player_looks_at_it(float after)
    {
        using Play play = StreakTests.Begin("mirrendo");
        play.MakeLayers();
        for (int i = 0; i < 3; i++)
            StreakTests.Round(play, isWon: true);
        _ = ModalMirrendo.Make();
        play.Host.Run(after);
        // Two days take the road past its end in the middle of whatever the window is doing.
        play.Time.Advance(TimeSpan.FromDays(2));
        // Only rewards are tapped, so every other window has to close by itself within these 30
        // seconds.
        for (int i = 0; i < 60 && MonoModal.OpenModals.Count > 0; i++)
        {
            play.Host.Run(0.5f);
            if (MonoModal.OpenModals.Count > 0 && Front.isInteractable && Front is ModalItemsReceived)
                play.Host.Tap(Front.Object.Find("collect")!);
            else if (MonoModal.OpenModals.Count > 0 && Front.isInteractable && Front is ModalPinataReward)
                play.Host.Tap(Front.Object.Find("hit")!);
        }
        Assert.Empty(MonoModal.OpenModals);
        // A walk that is broken off must not leave the game's updates paused.
        Assert.False(MonoShared.AreUpdatesPaused);
    }
}
