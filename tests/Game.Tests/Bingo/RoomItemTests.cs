/*
 * Puts chosen items on a card by hand and checks what can be seen of them: an icon keeps its
 * opacity after taps that daub nothing, and a counter comes to life when its item is collected.
 * Begin opens a one-card round, Put adds the item to the card's data and then to its view, and
 * Shown measures the opacity that results. Each test disposes the player it gets from Begin.
 */
namespace GameTests;

/// <summary>What lies on the cards, as the player sees it.</summary>
public sealed class RoomItemTests
{
    /// <summary>A round with one card and nothing on it but what is put there.</summary>
    static (RoomPlayer Player, AnimatedBingoCard Card) Begin()
    {
        // The empty item list leaves the card to the test. With 9 seconds between balls, the 4.2
        // seconds of the tapping test fit between two of them.
        var player = new RoomPlayer(Design.With(
            ("bingo_room_rules", """{"like": 1, "id": 91, "ball_call_interval": 9}"""),
            ("bingo_room_odds", """{"like": 1, "id": 91, "items": {}}"""),
            ("bingo_rooms", """{"like": 1, "id": 91, "bingo_room_rules": 91, "bingo_room_odds": 91}""")));
        player.Enter(91, 1);
        player.PlayTo<BingoState.StateGame>();
        return (player, player.Room.animatedBingoCards[0]);
    }

    /// <summary>On a cell whose ball hasn't come.</summary>
    static AnimatedBingoCardCell Put(RoomPlayer player, AnimatedBingoCard card, int item)
    {
        // A cell whose ball was called would be daubed by a tap, and one with an item has no place
        // for another.
        BingoCardCell cell = card.bingoCard.cells.First(cell => !cell.daubed && !cell.isMissedCell && !card.bingoCard.bingoCardItems.itemMap.ContainsKey(cell));
        card.animateItemIn(card.bingoCard.bingoCardItems.addCardItem(cell, item)!);
        player.Run(1.5f);
        return card.getAnimatedCell(cell);
    }

    static float Shown(SceneObject? o)
    {
        // Opacity multiplies up through the parents, and an object without a Group counts as 1: a
        // half-clear icon in a half-clear panel gives 0.25. Null gives 1.
        float alpha = 1;
        for (; o != null; o = o.Parent)
            alpha *= o.Get<Group>()?.Alpha ?? 1;
        return alpha;
    }

    [Theory]
    [InlineData(1)]
    [InlineData(14)]
    [InlineData(17)]
    public void It_stays_in_sight_however_often_it_is_tapped_in_vain(int item)
    {
        (RoomPlayer player, AnimatedBingoCard card) = Begin();
        using (player)
        {
            AnimatedBingoCardCell cell = Put(player, card, item);
            SceneObject icon = cell.animatedCardItem!.iconCanvas.Object;
            float before = Shown(icon);
            for (int i = 0; i < 3; i++)
            {
                player.Host.Tap(cell.Object);
                player.Run(0.4f);
            }
            player.Run(1.5f);
            Assert.Equal(before, Shown(icon), 0.01f);
        }
    }

    /// <summary>Chests that nobody has expected are counted beside the card, where there is room for the counter.</summary>
    [Theory]
    [InlineData(1, "chests")]
    [InlineData(39, "jackpot")]
    public void A_chest_flies_to_a_place_that_is_seen(int item, string place)
    {
        (RoomPlayer player, AnimatedBingoCard card) = Begin();
        using (player)
        {
            SceneObject tools = player.Room.Object.Find("room/tools")!, counter = tools.Find(place)!;
            Assert.False(counter.IsLive);
            Put(player, card, item).cell.forceDaub(BingoCardCell.DaubReason.BallCalled);
            player.Run(4);
            Assert.True(Shown(counter) > 0.9f && counter.IsLive);
            // Bottom is the smaller value here, so a tool passes if it lies right of the card,
            // inside the right edge and above the lower one.
            foreach (SceneObject tool in tools.Children.Where(static tool => tool.IsLive))
                Assert.True(tool.WorldRect.Left > card.Object.WorldRect.Right && tool.WorldRect.Right < Scene.Root.Rect.Right && tool.WorldRect.Bottom > Scene.Root.Rect.Bottom,
                    $"{tool.Name} is at {tool.WorldRect}");
        }
    }
}
