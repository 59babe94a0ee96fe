/*
 * Plays one two-card round with ChestsAndBingos switched on and checks that its chest count, in
 * the object and in the text on screen, equals the chests collected on all cards.
 */
namespace GameTests;

/// <summary>What another feature counts in a room.</summary>
public sealed class ProgressIconTests
{
    [Fact]
    public void Features_count_items_and_bingos_beside_the_cards()
    {
        // Counts is static, so it is switched on before the room is entered and set back at the
        // end.
        ChestsAndBingos.Counts = true;
        using var player = new RoomPlayer(RoomTests.Rooms("Default", "BallsRemaining", "Manual")) { Skips = true };
        Classes.Add(typeof(ChestsAndBingos).Assembly, "Ridar");
        player.Enter(91, 2);
        ChestsAndBingos icon = player.Room.Object.GetBelow<ChestsAndBingos>()!;
        Assert.True(icon.Object.IsLive);
        player.PlayTo<BingoState.StateGame>();
        BingoCard card = RoomPlayer.Cards.bingoCards[0];
        card.requestInstantBingo(card.cells[0]);
        player.PlayTo<BingoState.StateAdditionalDaubs>();
        player.Run(1);
        int chests = RoomPlayer.Cards.bingoCards.Sum(static card => card.bingoCardItems.collectedItemMap
            .Where(cell => cell.Key.card == card).Sum(static cell => cell.Value.Count(RoomFinds.isChest)));
        Assert.Equal((chests, $"{chests}"), (icon.Chests, player.Room.Object.Find("room/tools/chests/amount")!.Get<Text>()!.Value));
        // The instant bingo asked for above gives the lower bound, and the icon may not show more
        // than the cards have claimed.
        Assert.InRange(icon.Bingos, 1, RoomPlayer.Cards.bingoCards.Sum(static card => card.bingosClaimed));
        ChestsAndBingos.Counts = false;
    }
}
