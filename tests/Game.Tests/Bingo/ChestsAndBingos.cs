/*
 * Tallies collected chests and calls of updateValues for one icon, while the static Counts answers
 * IsDue for all instances alike and keeps its value between rounds.
 */
using static Ridar.BingoCardItems;

namespace Ridar;

/// <summary>An icon as another feature would have it.</summary>
public sealed class ChestsAndBingos : RoomProgressIcon
{
    public static bool Counts { get; set; }
    public int Chests { get; private set; }
    public int Bingos { get; private set; }

    public override bool IsDue(BingoGameInfo round) => Counts;

    public override bool Takes(CardItem item) => RoomFinds.isChest(item);

    public override void itemCollected(CardItem item) => Chests++;

    public override void updateValues() => Bingos++;
}
