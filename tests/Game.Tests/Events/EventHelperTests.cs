/*
 * Checks the helpers on the cards of two events, which act on the tenth daub. Enter takes a player
 * into a round and stops in StateGame; Daub then marks plain cells of the first card directly, so
 * the tests know which daubs are theirs and which the helper added. Those added count at once,
 * while the pictures of the helper need time to run before they are checked.
 */
using static Common.Constants;

namespace GameTests;

/// <summary>What waits in the middle of the cards of some events, and helps with every tenth daub.</summary>
public class EventHelperTests
{
    static BingoCard Card => RoomPlayer.Cards.bingoCards[0];

    static int Daubs => Card.cells.Count(static cell => cell.daubed);

    static RoomPlayer Enter(int group)
    {
        var player = new RoomPlayer(EventRoundTests.Events(group)) { Skips = true, Claims = false };
        player.Enter(group, 1, ExchangeIds.EventBingoRooms);
        player.PlayTo<BingoState.StateGame>();
        return player;
    }

    /// <summary>Only cells that are nothing special.</summary>
    static void Daub(int count)
    {
        // Cells with an item are passed over, as they could set off daubs of their own. First
        // throws when no plain cell is left.
        for (; count > 0; count--)
            Card.cells.First(static cell => !cell.daubed && !Card.bingoCardItems.itemMap.ContainsKey(cell)).forceDaub(BingoCardCell.DaubReason.BallCalled);
    }

    [Fact]
    public void The_lock_of_the_castle_opens_once_and_daubs_three_more()
    {
        using RoomPlayer player = Enter(EventBingoRoomGroups.Oskerin);
        SceneObject helper = player.Room.animatedBingoCards[0].Object.Find("face/helper")!;
        Image meter = helper.Find("StateProgress/meter")!.Get<Image>()!;
        int before = Daubs;
        Assert.Equal(0.2f, meter.Filled, 2);
        Daub(9);
        player.Run(0.6f);
        // The meter starts at 0.2 and gains 0.06 with each daub: 0.2 + 9 × 0.06 = 0.74.
        Assert.Equal((0.74f, before + 9), (MathF.Round(meter.Filled, 2), Daubs));
        Daub(1);
        int opened = Daubs;
        // Nine daubs, the tenth and three from the lock make 13.
        Assert.InRange(opened, before + 13, before + 16); // something that daubs may lie there
        player.Run(4);
        Assert.True(helper.Find("StateComplete")!.Active);
        Daub(4);
        player.Run(1);
        // Only the four new daubs are added, so the open lock gives nothing more.
        Assert.Equal(opened + 4, Daubs);
    }

    [Fact]
    public void Every_tenth_daub_sends_a_boat_over_the_card_which_brings_a_thing()
    {
        using RoomPlayer player = Enter(EventBingoRoomGroups.Lunnet);
        SceneObject card = player.Room.animatedBingoCards[0].Object, meter = card.Find("face/helper/meter")!;
        int found = Card.numOfCollectionBingoCardItems;
        Daub(9);
        Assert.Equal(found, Card.numOfCollectionBingoCardItems);
        int before = Daubs;
        Daub(1);
        // Counted from the ninth daub: the tenth is one, and the boat has to bring at least
        // another.
        Assert.InRange(Daubs, before + 2, before + 5);
        Assert.InRange(Card.numOfCollectionBingoCardItems, found + 1, found + 5);
        player.Run(0.3f);
        Assert.False(meter.Active);
        player.Run(3);
        // After the trip the meter is back and empty, and no skeleton of the boat is left on the
        // layer.
        Assert.Equal((true, 0), (meter.Active, meter.Get<Image>()!.Filled));
        Assert.DoesNotContain(card.Find("layer")!.Children, static left => left.GetBelow<AnimationSequenceSkeleton>() != null);
        player.PlayTo<BingoState.StateAdditionalDaubs>();
    }
}
