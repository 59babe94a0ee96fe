/*
 * Plays the weekly team collection and checks what can be revealed, claimed and seen while days
 * pass. Each test makes its own Play, prepares the player with Give and TeamStops, and then either
 * claims exchange nodes through Claim or taps in the window of ModalTeams. The small helpers look
 * into Game.Me anew at each call, so they show what the last reply has left there. Moving
 * play.Time alone isn't enough: a request or a run of the host has to follow before a new day or
 * week shows.
 */
namespace GameTests;

/// <summary>A week of the collection, as somebody plays it who has other things to do.</summary>
public class WeekTests
{
    const int Gems = 27;

    /// <summary>
    /// Adds up the amounts of all kinds, so 5 may be one of each or five of the same.
    /// </summary>
    static int Symbols => Game.Me!.getRowSet("teams_collection_symbols").Sum(static symbol => symbol.getInt("amount"));

    static ExchangeNode Item(int day) => Exchanges.Get(Constants.ExchangeIds.TeamsCollectionItems).getNode(day)!;

    static ExchangeNode Prize(int number) => Exchanges.Get(Constants.ExchangeIds.TeamsCollectionWeekly).getNode(number)!;

    /// <summary>
    /// A currency without a row counts as 0, so that it can be compared before the player has ever
    /// had any.
    /// </summary>
    static int Of(int currency) => Game.Me!.getRowSet("currencies").get(currency)?.getInt("amount") ?? 0;

    /// <summary>
    /// A refusal comes back as false and doesn't fail the test, because many of the checks expect
    /// one. The result is stored before done() lets Ask go on.
    /// </summary>
    static bool Claim(Play play, ExchangeNode node)
    {
        bool claimed = false;
        play.Ask(done => node.claim(null, reply =>
        {
            claimed = reply.wasSuccessful;
            done();
        }));
        return claimed;
    }

    /// <summary>
    /// A whole round without a bingo or an item; the host runs between its begin and its end.
    /// </summary>
    static void Round(Play play)
    {
        play.Ask(static done => _ = new Server.BingoGameBegin(2, 1, 1, after: _ => done()));
        play.Host.Run(20);
        play.Ask(static done => _ = new Server.BingoGameEnd(2, 1, [new() { ["bingos"] = 0, ["items"] = new Map() }],
            9, 0, false, false, false, false, 0, 0, 0, 0, 0, 0, 1, 0, after: _ => done()));
    }

    /// <summary>
    /// The continuation runs whether the sync succeeded or not, so a failed one isn't noticed here
    /// but by the checks that follow.
    /// </summary>
    static void Sync(Play play) => play.Ask(static done => LiveOpsSync.syncAll().ContinueWith(_ => done(), TaskContinuationOptions.ExecuteSynchronously));

    static void Join(Play play, int team) => play.Ask(done => _ = new ServerBase.AlliancesJoin(team, "", reply =>
    {
        Assert.True(reply.wasSuccessful);
        done();
    }));

    /// <summary>Who has the peg board before teams open reveals for chips, which are won once, however many weeks begin.</summary>
    [Fact]
    public void Before_teams_open_reveals_bring_chips()
    {
        const int Chips = 37;
        // The first claim is refused before anything is unlocked, although the symbols are there.
        // That shows that the unlock, and not the stock, makes the difference.
        using var play = new Play(Give.Allow());
        ExchangeNode first = Exchanges.Get(Constants.ExchangeIds.FtueZobrikItems).getNode(1)!;
        TeamStops.Stock(play);
        Assert.False(Claim(play, first));
        Give.Cell(play, "feature_unlocks", 3, "claims", 1);
        Sync(play);
        for (int reveal = 1; reveal <= 5; reveal++)
        {
            // Asked after 0, 1, 2, 3 and 4 reveals, the prize is refused each time; only after the
            // loop, with five, is it given.
            Assert.False(Claim(play, Prize(3)));
            TeamStops.Stock(play);
            Assert.True(Claim(play, first));
        }
        Assert.True(Claim(play, Prize(3)));
        Assert.Equal(5, Of(Chips));
        // A week later the prize is still refused, which shows that its claim isn't reset as those
        // of the weekly prizes are.
        play.Time.Advance(TimeSpan.FromDays(7));
        Sync(play);
        Assert.False(Claim(play, Prize(3)));
        TeamStops.Unlock(play);
        // Stocked again, so that the refusal that follows can't come from missing symbols: once
        // teams are unlocked, this node is closed.
        TeamStops.Stock(play);
        Assert.False(Claim(play, first));
    }

    [Fact]
    public void Without_a_team_only_the_first_reveal_of_a_day_is_paid_for()
    {
        using var play = new Play(Give.Allow());
        play.MakeLayers();
        Scene.Add("context").Add<AllianceSync>();
        TeamStops.Unlock(play);
        TeamStops.Stock(play);
        // Marks the introduction to teams as seen before the window is made.
        Give.Cell(play, "tutorials", "ftue_teams", "seen", 1);
        Sync(play);
        ModalTeams.Make();
        play.Host.Run(3);
        SceneObject reveal = MonoModal.OpenModals[0].Object.Find("panel/paper/day/item/reveal")!;
        int symbols = Symbols;
        play.Host.Tap(reveal);
        play.Host.Run(10);
        Assert.True(Symbols < symbols);
        // The cost could still be paid, so the button below must be off for another reason than
        // the symbols: the day's one reveal without a team is used.
        Assert.True(Item(1).typeRow.getVXM("cost_ml").canAfford());
        Assert.False(reveal.Get<Button>()!.Interactable);
        TeamStops.Join(play);
        play.Host.Run(5);
        // Looked up afresh and not taken from the variable, so that the check holds for what the
        // window shows after joining.
        Assert.True(MonoModal.OpenModals[0].Object.Find("panel/paper/day/item/reveal")!.Get<Button>()!.Interactable);
    }

    [Fact]
    public void Between_two_weeks_the_screen_waits_for_the_next_and_shows_nothing_that_is_over()
    {
        // Every 14 days a week of 7 days begins, which leaves 7 days in between without one. The
        // test needs this gap.
        using var play = new Play(Give.Allow(Design.With(
            ("calendar", """
                {"thread": "int", "every": "int", "from": "int", "days": "int", "data": "map"}
                {"id": 901, "thread": 9, "every": 14, "from": 6, "days": 7, "data": {"teams_collection_weekly": 1, "tournament": 5}}
                """))));
        play.MakeLayers();
        Scene.Add("context").Add<AllianceSync>();
        TeamStops.Join(play);
        TeamStops.Stock(play);
        Sync(play);
        // Goes on day by day until the server has given the week an end. A missing row and an end
        // of 0 both mean that none is running.
        while (Game.Me!.getRowSet("teams_collection_weekly").get(1)?.getInt("end_time") is null or 0)
        {
            play.Time.Advance(TimeSpan.FromDays(1));
            Sync(play);
        }
        int end = Game.Me.getRowSet("teams_collection_weekly").get(1)!.getInt("end_time");
        // Stops 20 seconds before the end, so that the window is opened while the week still runs
        // and is over during the longer run below.
        play.Time.Advance(TimeSpan.FromSeconds(end - ServerTime.Now - 20));
        Game.Me.getRowSet("tutorials").getOrCreate("ftue_teams")["seen"] = 1;
        ModalTeams.Make();
        play.Host.Run(5);
        SceneObject window = MonoModal.OpenModals[0].Object, reveal = window.Find("panel/paper/day/item/reveal")!;
        Assert.Equal((true, false, true), (window.Find("panel/paper/week")!.IsLive, window.Find("panel/paper/next")!.IsLive, reveal.Get<Button>()!.Interactable));

        play.Host.Run(30);
        // While it waits, the window mustn't keep asking the server: ten more steps of the host
        // may not add a single post.
        int asked = play.Posts.Count;
        play.Host.Run(10);
        Assert.Equal(asked, play.Posts.Count);
        Assert.Equal((false, true, false), (window.Find("panel/paper/week")!.IsLive, window.Find("panel/paper/next")!.IsLive, reveal.Get<Button>()!.Interactable));
        // The run has gone 5 + 30 + 10 - 20 = 25 seconds past the end, and the pause lasts 7 days,
        // so a little less than that is left: 6d 23h.
        Assert.Equal("New week in 6d 23h", window.Find("panel/paper/next")!.Get<Text>()!.Value);
        Assert.False(window.Find("panel/paper/day/item/points")!.IsLive || window.Find("panel/paper/day/item/time")!.IsLive || window.Find("panel/paper/day/days")!.IsLive);

        // The next week begins 14 - 7 = 7 days after the end of this one. The window stays open
        // and has to change by itself.
        play.Time.Advance(TimeSpan.FromSeconds(end + 7 * 86400 - ServerTime.Now));
        play.Host.Run(5);
        Assert.True(window.Find("panel/paper/week")!.IsLive && window.Find("panel/paper/day/days")!.IsLive);
    }

    [Fact]
    public void Days_may_be_missed_and_the_team_may_change()
    {
        using var play = new Play(Give.Allow());
        TeamStops.Unlock(play);
        Give.Cell(play, "currencies", 1, "amount", 5000);
        play.Time.Advance(TimeSpan.FromDays(2)); // to a Wednesday, when a week begins
        Sync(play);
        int before = 0, firstTeam = 0;
        // Time advances in the head of the loop, so the day that is skipped by continue passes as
        // well.
        for (int day = 1; day <= 7; day++, play.Time.Advance(TimeSpan.FromDays(1)))
        {
            if (day == 3)
                Join(play, 1_000_001);
            if (day == 4)
                continue;
            if (day == 5)
            {
                // Kept before the change of team, because afterwards Game.Me.alliance is the
                // second team. By now the first has only the reveal of day 3.
                firstTeam = Game.Me!.alliance!.teamPoints;
                Join(play, 1_000_002);
            }
            // Fetches the team's points before they are compared; on days 1 and 2 there is no team
            // to ask for.
            if (Game.Me!.alliance != null)
                play.Ask(static done => _ = new ServerBase.AlliancesSync(_ => done()));
            Round(play);
            Round(play); // the second brings none
            Assert.Equal(5, Symbols);
            // Tomorrow's item can't be taken today. On day 7 the remainder leads back to item 1,
            // which was taken on the first day: 7 % 7 + 1 = 1.
            Assert.False(Claim(play, Item(day % 7 + 1)));
            // Read right before the claim, since the difference afterwards has to be exactly what
            // the item pays to the team.
            before = Game.Me.alliance?.teamPoints ?? 0;
            int coins = Of(1), gems = Of(Gems);
            Assert.True(Claim(play, Item(day)));
            Assert.Equal(0, Symbols);
            // Items pay in coins or in gems, so one of the two has to grow.
            Assert.True(Of(1) > coins || Of(Gems) > gems);
            if (Game.Me.alliance != null)
                Assert.Equal(Item(day).typeRow.getVXM("alliance_payout_ml", 0).target(), Game.Me.alliance.teamPoints - before);
            Assert.Equal((day > 5, false), (Prize(1).isClaimable(), Prize(2).isClaimable())); // with the fourth day missed, five are full on the sixth
        }
        Assert.True(firstTeam > 0);

        // The prize was left lying. The new week gives it, and begins with nothing revealed.
        int left = Of(Gems);
        // The loop has moved time on by seven days, so this sync meets the next week. The gems are
        // counted before it, because the sync itself brings the prize.
        Sync(play);
        Assert.Equal(left + 10, Of(Gems));
        Assert.All(Enumerable.Range(1, 7), static day => Assert.False(Item(day).claimed));
        Assert.False(Prize(1).claimed || Prize(1).isClaimable());
        play.Ask(static done => _ = new ServerBase.AlliancesSync(_ => done()));
        // Here before is what the team had ahead of the last reveal; fewer points now mean that
        // the team has started anew too.
        Assert.True(Game.Me!.alliance!.teamPoints < before);
        Assert.DoesNotContain(play.Lines, static line => line.Contains("Exception"));
    }
}
