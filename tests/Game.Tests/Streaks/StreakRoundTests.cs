/*
 * Plays whole rounds in a room whose odds are fixed, and checks what streak bonuses do to cards,
 * items and coins. Begin replaces the design rows so that the streak is as long as the list of
 * bonuses given, already confirmed and running. Each test then lets PostGameTests.Round play to
 * the results and reads BingoGameInfo and BingoCards from the shared Context, which holds the
 * round just played.
 */
using static Common.Constants;

namespace GameTests;

/// <summary>Whole rounds with what a streak brings to them.</summary>
public class StreakRoundTests
{
    /// <summary>
    /// Read anew at each use, so it gives the balance at the moment of the assertion.
    /// </summary>
    static int Coins => Game.Me!.getRowSet("currencies").getOrCreate(1).getInt("amount");

    /// <summary>Two bingos on each of two cards, each with a chest, played with that bonus.</summary>
    static Play Begin(params int[] bonuses) => PostGameTests.Start(Give.Allow(),
        ("bingo_streaks", $$"""
            {"group": "int", "streak_bonuses_order": "list", "req_ml": "rule"}
            {"id": 1, "group": 1, "streak_bonuses_order": [{{string.Join(", ", bonuses)}}], "req_ml": []}
            """),
        ("new_player", Design.Row(990, "bingo_streaks", "5", $$"""
            {"type": 1, "start_time": 1, "end_time": 2000000000, "launch_seen": 1, "current_streak": {{bonuses.Length}}, "streak_confirmed": {{bonuses.Length}}}
            """)),
        ("bingo_room_odds", """{"like": 1, "id": 90, "bingos": [0, 0, 100], "daubs": [15, 17], "items": {"1": {"amount": 2, "forced": 1}, "40": {"amount": 1}}}"""),
        ("bingo_rooms", """{"like": 1, "id": 90, "bingo_room_odds": 90}"""));

    [Theory]
    [InlineData(StreakBonuses.DoubleCoins)]
    [InlineData(StreakBonuses.FireCard)]
    [InlineData(StreakBonuses.DoubleItems)]
    public void A_bonus_is_seen_in_the_room_and_ends_in_the_purse(int bonus)
    {
        using Play play = Begin(bonus);
        ModalPostGame results = PostGameTests.Round(play, 90, 2);
        BingoGameInfo round = Context.Get<BingoGameInfo>()!;
        Assert.Equal((bonus == StreakBonuses.DoubleCoins, bonus == StreakBonuses.DoubleItems), (round.doubleCoinPayoutClaimed, round.doubleCardItemsPayoutClaimed));
        Assert.Equal(bonus == StreakBonuses.FireCard ? 1 : 0, Context.Get<BingoCards>()!.bingoCards.Count(static card => card.isFireCard));
        Assert.All(round.bingoPayouts, card =>
        {
            bool burns = Context.Get<BingoCards>()!.bingoCards[card.cardNum].isFireCard;
            // The payout is kept at three stages, and each quotient isolates one bonus: fire card
            // first, doubled coins after it. A burning card with 100 before has 200 after the
            // first stage, and stays at 200 unless coins are doubled too.
            Assert.Equal((bonus == StreakBonuses.DoubleCoins ? 2 : 1, burns ? 2 : 1),
                ((int)(card.payout.target() / card.preDoublePayout.target()), (int)(card.preDoublePayout.target() / card.preFireCardPayout.target())));
        });
        double shown = 0;
        // The results play out in half seconds until the game leaves the bingo context. 200 looks
        // are 100 seconds, after which the test fails instead of hanging.
        for (int look = 0; Game.CurrentContext == Contexts.Bingo; look++)
        {
            Assert.True(look < 200, "the results don't end");
            play.Host.Run(0.5f);
            // The purse goes away with the results, so its last value is kept to compare with the
            // real balance.
            shown = Exists(results) ? results.purse.getDisplayedValue() : shown;
        }
        Assert.Equal(Coins, shown);
        Assert.Equal(1, BingoStreaks.getCurrentStreak());
    }

    /// <summary>All of it ends before the cards are there.</summary>
    [Fact]
    public void What_runs_when_the_player_begins_a_round_counts_in_it()
    {
        using Play play = Begin(StreakBonuses.DoubleCoins);
        Give.Cell(play, "feature_unlocks", ExchangeNodeIds.FeatureUnlocks.SeasonsPass, "claims", 1);
        Give.Cell(play, "feature_unlocks", ExchangeNodeIds.FeatureUnlocks.DuzAdade, "claims", 1);
        // Everything set below runs out five seconds from now, inside the round, so the assertions
        // hold only if it was taken into account when the round began.
        int end = ServerTime.Now + 5;
        foreach ((string rows, int key, string column) in ((string, int, string)[])
            [("bingo_streaks", 5, "end_time"), ("seasons", 1, "end_time"), ("payouts_milestones", 15, "end_time"), ("payouts_milestones", 15, "doubler_end_time")])
            Give.Cell(play, rows, key, column, end);
        PostGameTests.Round(play, 90, 2, way: 5);
        BingoGameInfo round = Context.Get<BingoGameInfo>()!;
        Assert.True(round.doubleCoinPayoutClaimed);
        Assert.Contains(40, round.availableCardItems);
        // Both placed items of this kind carry a multiplier of 2, so the doubler counted although
        // its time ran out on the way.
        Assert.Equal([2, 2], round.bingoCardItems.cardItems.Where(static item => item.id == 40).Select(static item => item.multiplier));
        Assert.All(Scene.Root.GetAllBelow<AnimatedBingo>(), static bingo => Assert.True(bingo.Object.Find("StateBingo/content/rewards/list/season")!.Active));
        Assert.NotNull(round.bingoGameEndResult!.parsed!.GetValueOrDefault("seasons_pass_points_payout"));
    }

    [Fact]
    public void What_a_streak_daubs_and_places_may_win_more_than_was_planned()
    {
        using Play play = Begin(1, 3, 2, 6);
        PostGameTests.Round(play, 90, 2);
        BingoGameInfo round = Context.Get<BingoGameInfo>()!;
        // Each card needs at least one cell daubed for free.
        Assert.True(Context.Get<BingoCards>()!.bingoCards.All(static card => card.cells.Any(static cell => cell.daubReason == BingoCardCell.DaubReason.Free)));
        Assert.Equal((2, 1), (Count(34), Count(39)));
        // What the claimed bingos of a card are worth must add up to what that card paid, even
        // where extra daubs brought unplanned bingos. A card without a payout entry counts as 0,
        // so it may have no coins claimed.
        foreach (BingoCard card in Context.Get<BingoCards>()!.bingoCards)
            Assert.Equal(round.bingosClaimed.Where(bingo => bingo.bingoCard == card).Sum(round.getCoinsOfBingo),
                (int)(round.bingoPayouts.FirstOrDefault(paid => paid.cardNum == card.cardNum)?.payout.target() ?? 0));

        int Count(int item) => round.bingoCardItems.cardItems.Count(placed => placed.id == item);
    }
}
