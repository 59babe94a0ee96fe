namespace Ridar;

/// <summary>One thing that a card shows. It is a component beside the card's own.</summary>
public abstract class CardPart : Component
{
    protected AnimatedBingoCard card => field ??= Get<AnimatedBingoCard>()!;
    protected BingoCard bingoCard => card.bingoCard;
    protected BingoGameInfo bingoGameInfo => card.bingoGameInfo;
}
