namespace Ridar;

/// <summary>
/// What a feature counts while a round is played, as an icon beside the cards: items that are found, or bingos. It has a template that
/// is called like its class; nobody lists it.
/// </summary>
public abstract class RoomProgressIcon : Component
{
    /// <summary>Whether it counts in that round. It is asked before the icon is made.</summary>
    public abstract bool IsDue(BingoGameInfo round);

    public virtual void initialize(ModalBingo room, BingoGameInfo round) { }

    /// <summary>How it comes before the first ball, where it doesn't just stand there.</summary>
    public virtual Sequence animateIntro() => new();

    /// <summary>Items that it counts fly to it.</summary>
    public virtual bool Takes(BingoCardItems.CardItem item) => false;

    /// <summary>One of them is there.</summary>
    public virtual void itemCollected(BingoCardItems.CardItem item) { }

    /// <summary>Bingos were celebrated.</summary>
    public virtual void updateValues() { }
}
