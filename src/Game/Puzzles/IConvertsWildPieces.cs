namespace Ridar;

/// <summary>Lets players put a joker in the place of a piece that they lack.</summary>
public interface IConvertsWildPieces
{
    /// <summary>How many jokers the player has.</summary>
    int Balance { get; }

    /// <summary>Asks the player; calls back with the piece when it was put in, and at the end in any case.</summary>
    void Convert(ExchangeNode node, TypeRow piece, string key, Action<PuzzlePiece> converted, Action closed);
}
