namespace Ridar;

/// <summary>A feature whose things have something to tell on their picture, wherever a payout or a price shows one.</summary>
public interface IMarksThing
{
    /// <summary>The rows that say how much the player has of them.</summary>
    string RowSet { get; }

    /// <summary>Puts it on the picture of that thing.</summary>
    SceneObject Mark(int id, SceneObject picture);
}
