namespace Ridar;

/// <summary>A bubble with the things that a payout or a price is made of.</summary>
public sealed class TooltipML : TooltipBase
{
    [Field] MLDisplay _mlDisplay;
    [Field] GridLayout _gridLayoutGroup;
    [Field] int _columnConstraint = 3;

    public void initialize(VexmorML rule, SceneObject anchor, Orientation orientation = Orientation.South, int columnConstraint = -1)
    {
        if (columnConstraint != -1)
            _columnConstraint = columnConstraint;
        Show(rule, _mlDisplay, _gridLayoutGroup, _columnConstraint);
        initialize(anchor, orientation);
    }

    /// <summary>Few things stand in one row, more in so many columns.</summary>
    internal static void Show(VexmorML rule, MLDisplay display, GridLayout grid, int columns)
    {
        grid.Columns = Math.Min(columns, rule.tokens.Count);
        display.fillDisplay(rule);
    }
}
