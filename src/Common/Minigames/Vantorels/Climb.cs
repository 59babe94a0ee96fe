namespace Common;

/// <summary>How a climb goes, throw after throw: the same for the screen that shows it and for the server that pays it.</summary>
/// <param name="bingos">As many of the highest steps are jackpots.</param>
public sealed class Climb(int steps, int bingos)
{
    readonly List<int> _landings = [];

    /// <summary>The step that the player stands on; 0 at the foot.</summary>
    public int position { get; private set; }

    /// <summary>The last throw went past the summit. It counts for nothing.</summary>
    public bool isBust { get; private set; }
    public bool isJackpot => position >= firstJackpot;
    public int firstJackpot => steps - bingos + 1;

    /// <summary>The steps that pay.</summary>
    public IReadOnlyList<int> landings => _landings;

    /// <summary>A jackpot ends a climb, whatever throws are left.</summary>
    public Climb Throw(int die)
    {
        if (isJackpot)
            return this;
        isBust = position + die > steps;
        if (!isBust)
            _landings.Add(position += die);
        return this;
    }

    public Climb Throw(IEnumerable<int> dice)
    {
        foreach (int die in dice)
            Throw(die);
        return this;
    }
}
