/*
 * Plays lessons whose pictures come by time or by tap, and checks what is seen, when they can be
 * closed and what a second visit changes. Open, Begin, Next and Tap drive the one open window,
 * while Window, Close and Seen look it up afresh on each use. The player's seen value for a lesson
 * decides between a first and a later visit, so some tests set or reset it before opening.
 */
namespace GameTests;

public sealed class EducationTests : IDisposable
{
    readonly Play play = new(Give.Allow());

    public void Dispose() => play.Dispose();

    static ModalEducationPanels Window => MonoModal.OpenModals.OfType<ModalEducationPanels>().Single();

    static SceneObject Close => Window.Object.Find("close")!;

    /// <summary>Which of the pictures can be seen.</summary>
    static string Seen => string.Concat(Window.Object.GetAllBelow<SharedEducationSubPanel>()
        .Select(static step => MathF.Abs(step.Object.Find("content")!.Offset.Y) < 1 ? 'x' : '.'));

    /// <summary>
    /// Counts the requests that report a lesson as seen; it must stay at 1 when the lesson is
    /// opened again.
    /// </summary>
    int Told => play.Posts.Count(static post => post == "EducationSeen");

    void Open()
    {
        play.MakeLayers();
        ModalEducationPanels.Make(prefabkey: "modal_education_bingo_streaks");
        play.Host.Run(0.1f);
    }

    void Tap(float then = 0.8f)
    {
        play.Host.Tap(Window.Object.Find("tap")!);
        play.Host.Run(then);
    }

    [Fact]
    public void Pictures_come_of_themselves_or_with_a_tap_and_later_at_once()
    {
        Open();
        Assert.False(Close.Active);
        // By the end of this 1.6 seconds have passed, enough for the first picture and not for the
        // second.
        play.Host.Run(1.5f);
        Assert.Equal(("x..", 1), (Seen, Told));
        play.Host.Run(2);
        Assert.Equal("xx.", Seen);
        Tap();
        Assert.Equal("xxx", Seen);
        play.Host.Run(20);
        Assert.Equal("xxx", Seen); // it waits for the player
        // With all the pictures in place, the same tap closes the lesson.
        Tap(1);
        Assert.Empty(MonoModal.OpenModals);

        ModalEducationPanels.Make(prefabkey: "modal_education_bingo_streaks");
        play.Host.Run(0.1f);
        Assert.Equal(("xxx", true, 1), (Seen, Close.Active, Told));
        play.Host.Run(1);
        Tap(1);
        Assert.Empty(MonoModal.OpenModals);
    }

    [Fact]
    public void Each_level_of_boost_has_a_card_with_the_coins_of_three_bingos_on_four_cards()
    {
        play.MakeLayers();
        Give.Cell(play, "educations", "modal_education_boost", "seen", 1);
        ExchangeNode episode = Exchanges.GetRootNodes(Constants.ExchangeIds.Episodes)[0];
        ModalEducationPanels.Make(pages => pages.setPanelData(Constants.EducationPanelKeys.BingoEpisode, episode), "modal_education_boost");
        play.Host.Run(1);
        play.Host.Tap(Window.Object.Find("right")!);
        play.Host.Run(1);
        string[] levels = ["Classic", "Super", "Mega", "Epic", "Legendary", "Mythic"];
        // A card promises the coins of four cards: the room's payout for three bingos times 4.
        Assert.Equal(levels.Select(level => (level, 4 * Bingos(level))), Window.Object.GetAllBelow<VuzavoviEducationBoost>()
            .Select(static card => (card.Object.Find("level")!.Get<Text>()!.Value, Promise.NumberAt(card.Object.Find("rows/coins")!))));

        // Goes from the room of that name in the episode to its payout row and evaluates the rule
        // there for 3 bingos. A level without a room throws, which fails the test.
        int Bingos(string level) => (int)TypeSelect.Select("bingo_room_payouts", episode.children.First(room => room.typeRow.getString("name") == level)
            .typeRow.getInt("bingo_room_payouts"))!.Rule("payout_per_bingo", RuleWorld.Instance, 3).target();
    }

    static IEnumerable<string> Lessons => Tour.Windows.Where(static key => key.Contains("education", StringComparison.Ordinal));

    /// <summary>From the first step to the last, then once more for each step to leave it there.</summary>
    [Fact]
    public void Every_lesson_can_be_played_to_its_end_and_left_at_each_step()
    {
        play.MakeLayers();
        // Guards against a filter that finds next to nothing and would let the loops pass
        // unchecked.
        Assert.True(Lessons.Count() > 40);
        foreach (string key in Lessons)
        {
            int steps = 0;
            for (Begin(key); MonoModal.OpenModals.Count > 0; steps++)
            {
                Assert.True(steps < 20, $"{key} has no end");
                Next();
            }
            // A lesson of 3 steps is played three more times and left after 0, 1 and 2 steps. The
            // third step is the one that closes it, so there is nothing to leave after it.
            for (int leave = 0; leave < steps; leave++)
            {
                Begin(key);
                for (int step = 0; step < leave; step++)
                    Next();
                Assert.True(MonoModal.OpenModals.Count == 1, $"{key} is gone after {leave} of {steps} steps");
                MonoModal.OpenModals[^1].processBackInput();
                play.Host.Run(1, 0.1f);
                Assert.True(MonoModal.OpenModals.Count == 0, $"{key} stays after {leave} steps");
            }
        }
    }

    /// <summary>As if for the first time.</summary>
    void Begin(string key)
    {
        // The reset has to come before the window is made, or the lesson would open as one already
        // seen.
        Give.Cell(play, "educations", key, "seen", 0);
        MonoModal.Make(null, key);
        play.Host.Run(1.5f, 0.1f);
    }

    void Next()
    {
        // Held before the tap, since the tap may close the window and it could then no longer be
        // found among the open ones.
        SceneObject window = MonoModal.OpenModals[^1].Object;
        int seen = window.Get<ModalEducationPanels>() is null ? 0 : Seen.Count('x');
        SceneObject area = (MonoModal.OpenModals[^1] is Modal4CardLayoutEducation ? window.Find("panel/try") : window.Find("tap"))!;
        play.Host.Until(() => area.Get<Button>()!.Interactable);
        play.Host.Tap(area);
        play.Host.Run(1.5f, 0.1f);
        // Counted just on a first page, which has no left arrow: turning a page moves other
        // pictures into view, so the count needn't grow by one there.
        if (window.Get<ModalEducationPanels>() is { IsClosed: false } pages && !pages.Object.Find("left")!.Active)
            Assert.Equal(seen + 1, Seen.Count('x')); // no tap is lost, and none skips a picture
    }

    [Fact]
    public void Arrows_lead_through_the_pages_that_were_seen()
    {
        play.MakeLayers();
        Begin("modal_education_seasons");
        Assert.Equal((false, false, true), (Close.Active, Window.Object.Find("left")!.Active, Window.Object.Find("right")!.Active));
        Window.close();
        play.Host.Run(1);

        ModalEducationPanels.Make(prefabkey: "modal_education_seasons");
        play.Host.Run(1);
        // Six pictures on two pages of three. On a later visit the whole page is there at once,
        // and the close button too.
        Assert.Equal(("xxx...", true), (Seen, Close.Active));
        play.Host.Tap(Window.Object.Find("right")!);
        play.Host.Run(1);
        Assert.Equal(("...xxx", false), (Seen, Window.Object.Find("right")!.Active));
        play.Host.Tap(Window.Object.Find("left")!);
        play.Host.Run(1);
        Assert.Equal("xxx...", Seen);
        play.Host.Tap(Window.Object.Find("right")!);
        play.Host.Run(1);
        play.Host.Tap(Window.Object.Find("done")!);
        play.Host.Run(1);
        Assert.Empty(MonoModal.OpenModals);
    }

    [Fact]
    public void Who_turns_pages_of_cards_is_offered_all_four_at_once()
    {
        play.MakeLayers();
        Give.Cell(play, "personal", "", "four_card_layout", 0);
        Fire();
        Assert.Empty(MonoModal.OpenModals);
        // This count is what brings up the offer: without it nothing came, with 3 it does.
        Give.Cell(play, "stats", "four_cards", "c", 3);
        Fire();
        play.Host.Tap(Assert.IsType<Modal4CardLayoutEducation>(MonoModal.OpenModals.Single()).Object.Find("panel/try")!);
        play.Host.Until(static () => Game.Me!.personal.getBool("four_card_layout"));
        // Turned off again, so that the setting isn't what holds the second offer back.
        Give.Cell(play, "personal", "", "four_card_layout", 0);
        Fire();
        Assert.Empty(MonoModal.OpenModals); // once is enough

        void Fire()
        {
            _ = RollCallLocation.Fire(Constants.RollCallLocations.Pregame);
            play.Host.Run(2, 0.1f);
        }
    }
}
