namespace Ridar;

/// <summary>One cell of a card.</summary>
public sealed class BingoCardCell(BingoCard card, int column, int row, int number)
{
    public enum DaubReason { NotDaubed = 0, BallCalled = 1, Free = 2, AdditionalDaubs = 3 }

    readonly List<BingoCardCell> _adjacentCells = [];
    readonly List<BingoCardItems.CardItemBlockerAdjacent> _adjacentBlockerCardItems = [];

    public event Action<BingoCardCell>? onDaubEvent;

    /// <summary>The player daubed it although its ball had not been called.</summary>
    public event Action<BingoCardCell>? onBadDaubEvent;

    public BingoCard card { get; } = card;
    public int column { get; } = column;
    public int row { get; } = row;

    /// <summary>The ball, from 1 to 75. A cell without a ball has a key of its own, 0 or below.</summary>
    public int number { get; } = number;
    public Daub? currentDaub { get; private set; }
    public bool daubed => currentDaub != null;
    public DaubReason daubReason { get; private set; }
    public int badDaubs { get; private set; }

    /// <summary>A path leads from this start cell to the goal.</summary>
    public bool hasCompletedPath { get; internal set; }
    public IReadOnlyList<BingoCardCell> adjacentCells => _adjacentCells;
    public IReadOnlyList<BingoCardItems.CardItemBlockerAdjacent> adjacentBlockerCardItems => _adjacentBlockerCardItems;

    public bool isMissedCell => !daubed && card.WasCalled(this);
    public bool isBlockingBingo => card.LacksOnly(this);

    /// <summary>Its daub is a bingo.</summary>
    internal bool Wins => isBlockingBingo || card.bingoCardItems.hasInstantBingo(this);

    /// <summary>A lucky shot leaves cells open that would win more than it brings their card.</summary>
    internal bool IsLeftOpen => card.InAdditionalDaubs && !card.canEarnBingos && Wins;

    /// <summary>Daubs the cell if the rules let it; null when they don't. The player's tap comes in here.</summary>
    public Daub? requestDaub(DaubReason reason, bool force = false)
    {
        if (daubed || card.complete || !(card.active || force) || card.bingoCardItems.isBlockingCell(this) || IsLeftOpen)
            return null;
        if (reason == DaubReason.BallCalled)
        {
            if (card.InAdditionalDaubs)
                return null;
            if (!card.WasCalled(this) && Game.Me?.personal.getInt("dev_daub_mode") != 1)
            {
                badDaubs++;
                onBadDaubEvent?.Invoke(this);
                return null;
            }
        }
        card.CountRacingBall(this);
        return daub(reason);
    }

    /// <summary>Daubs the cell whatever lies on it and wherever the round is.</summary>
    public Daub? forceDaub(DaubReason reason) => daubed ? null : daub(reason);

    internal Daub daub(DaubReason reason)
    {
        daubReason = reason;
        currentDaub = new(this);
        onDaubEvent?.Invoke(this);
        return currentDaub;
    }

    internal void addAdjacentCell(BingoCardCell other) => _adjacentCells.Add(other);

    internal void addAdjacentBlocker(BingoCardItems.CardItemBlockerAdjacent blocker) => _adjacentBlockerCardItems.Add(blocker);
}
