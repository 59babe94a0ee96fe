namespace Ridar;

/// <summary>A chest that was collected in the round, with what is in it.</summary>
sealed class ChestAnimation
{
    readonly List<PuzzlePiece> _puzzlePiecesEarned = [];

    /// <param name="prefabKey">The template of the chest.</param>
    public ChestAnimation(string prefabKey, VexmorML payout)
    {
        this.prefabKey = prefabKey;
        foreach (VexmorML token in payout.tokens)
            if (PuzzlePiece.Of(token) is { Count: > 0 } pieces)
                _puzzlePiecesEarned.AddRange(pieces);
            else if (token is VexmorMLLeaf { hasDisplay: true } item)
                itemPayouts.Add(item);
    }

    public string prefabKey { get; }

    /// <summary>All but the pieces.</summary>
    public List<VexmorMLLeaf> itemPayouts { get; } = [];
    public IReadOnlyList<PuzzlePiece> puzzlePiecesEarned => _puzzlePiecesEarned;

    /// <summary>Whether it is the one with the great prize, which is opened last.</summary>
    public bool IsSuperJackpot { get; init; }
}
