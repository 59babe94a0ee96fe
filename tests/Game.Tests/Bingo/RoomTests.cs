/*
 * Plays whole rounds through RoomPlayer in room 91, which Rooms builds by changing a few fields of
 * existing rows. The Default pattern allows two bingos on a card and the others one, and CardItem
 * takes its odds and payouts from row 5 instead of 3. The tests play until the last shots begin,
 * compare the claimed bingos with what each card wants, and then leave the room.
 */
namespace GameTests;

/// <summary>Rounds as players play them.</summary>
public sealed class RoomTests
{
    /// <summary>Rooms of each kind, with balls that come quickly.</summary>
    internal static Func<GameServer.ServerOptions, GameServer.ServerOptions> Rooms(string pattern, string end, string claim, string interval = "0.9") =>
        Design.With(Design.FourCards,
        ("bingo_room_rules", $$"""
            {"like": 1, "id": 91, "end_game_condition": "{{end}}", "bingos_allowed": "{{pattern}}", "bingo_claim_method": "{{claim}}",
            "max_bingos_per_card": {{(pattern == "Default" ? 2 : 1)}}, "ball_call_count": 45, "cards_lock_at_max": 1, "ball_call_interval": {{interval}}}
            """),
        ("bingo_room_odds", $$"""{"like": {{(pattern == "CardItem" ? 5 : 3)}}, "id": 91, "bingos": [30, 70]}"""),
        ("bingo_rooms", $$"""
            {"like": 1, "id": 91, "bingo_room_rules": 91, "bingo_room_payouts": {{(pattern == "CardItem" ? 5 : 3)}}, "bingo_room_costs": 4, "bingo_room_odds": 91}
            """));

    /// <summary>
    /// The rows pair each pattern with both ways to end a round, and spread claiming, number of
    /// cards and window size over them.
    /// </summary>
    [Theory]
    [InlineData("Default", "BingosRemaining", "Manual", 4, 1280, 720)]
    [InlineData("Default", "BallsRemaining", "Auto", 1, 2340, 1080)]
    [InlineData("Blackout", "BallsRemaining", "Manual", 1, 1280, 720)]
    [InlineData("Blackout", "BingosRemaining", "Auto", 4, 2340, 1080)]
    [InlineData("CardItem", "BallsRemaining", "Manual", 4, 2340, 1080)]
    [InlineData("CardItem", "BingosRemaining", "Manual", 1, 1280, 720)]
    [InlineData("Wendrake", "BingosRemaining", "Manual", 4, 1280, 720)]
    [InlineData("Wendrake", "BallsRemaining", "Auto", 1, 2340, 1080)]
    public void Every_kind_of_room_can_be_played(string pattern, string end, string claim, int cards, int width, int height)
    {
        using var player = new RoomPlayer(Rooms(pattern, end, claim), width, height) { Skips = true };
        // The second round runs in the same session, so anything the first leaves behind would
        // show.
        for (int i = 0; i < 2; i++)
        {
            player.Enter(91, cards);
            player.PlayTo<BingoState.StateAdditionalDaubs>();
            Assert.All(RoomPlayer.Cards.bingoCards, static card =>
                Assert.True(card.bingosClaimed >= card.desiredBingoTotal, $"{card.bingosClaimed} of {card.desiredBingoTotal} bingos"));
            player.PlayOut();
        }
    }

    [Fact]
    public void A_ball_that_comes_with_more_balls_is_counted()
    {
        using var player = new RoomPlayer(Rooms("Default", "BallsRemaining", "Manual", interval: "2"));
        player.Enter(91, 1);
        int balls = 0;
        Context.Get<BingoBallCaller>()!.onBallCalled += _ => balls++;
        BingoCardCell? cell = null;
        player.Host.Until(() => (cell = RoomPlayer.Cards.bingoCards[0].cells.FirstOrDefault(static cell => cell.isMissedCell)) != null, 60);
        // Waiting for one more ball sets the clock: the next is due 2 seconds after it. Nobody
        // taps meanwhile, so the cell stays open.
        int before = balls;
        player.Host.Until(() => balls > before);
        player.Run(1.8f);
        // After 1.8 of the 2 seconds the item is collected, so the next ball falls 0.2 seconds
        // later, while the item is still fresh.
        cell!.card.bingoCardItems.addCardItem(cell, BingoCardItems.CardItemMoreBalls.Item);
        cell.requestDaub(BingoCardCell.DaubReason.BallCalled);
        player.Run(1.2f);
        // Two balls have come since the count was taken: the one waited for and the one at 2
        // seconds. The run ends at 3, before the next at 4. The number on screen must agree with
        // the rule that ends the round.
        Assert.Equal((before + 2, Context.Get<BingoEnderBallsCalled>()!.ballsRemaining), (balls, (int)player.Room.Get<RoomEnd>()!.endGameRemainingText.value));
    }

    [Fact]
    public void Four_cards_can_be_played_two_at_a_time()
    {
        using var player = new RoomPlayer(Rooms("Default", "BallsRemaining", "Manual", interval: "2")) { Skips = true };
        // Without the four-card layout some cards lie on a hidden page. The player turns to it
        // when a card there has a called cell or a bingo waiting.
        _ = new Server.ToggleFourCardLayout(false);
        player.Run(1);
        player.Enter(91, 4);
        player.PlayTo<BingoState.StateAdditionalDaubs>();
        Assert.All(RoomPlayer.Cards.bingoCards, static card =>
            Assert.True(card.bingosClaimed >= card.desiredBingoTotal, $"{card.bingosClaimed} of {card.desiredBingoTotal} bingos"));
        player.PlayOut();
    }
}
