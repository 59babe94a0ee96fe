namespace Ridar;

/// <summary>A cell that was daubed, and what by.</summary>
public sealed class Daub(BingoCardCell bingoCardCell)
{
    public enum DaubType { Normal = 0, FreeDaub = 1, Chest = 2, ExtraBall = 3, WildDaub = 4, ProgressStreakBonus = 5 }

    public BingoCardCell bingoCardCell { get; } = bingoCardCell;

    /// <summary>How the daub is shown.</summary>
    public DaubType daubType { get; private set; }

    public void setDaubType(DaubType type) => daubType = type;
}
