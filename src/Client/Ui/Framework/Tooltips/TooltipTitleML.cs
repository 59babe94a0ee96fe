namespace Ridar;

/// <summary>A bubble that says something, with the things that a payout or a price is made of below.</summary>
public sealed class TooltipTitleML : TooltipText
{
    [Field] MLDisplay _mlDisplay;
    [Field] GridLayout _gridLayoutGroup;
    [Field] int _columnConstraint = 3;

    public void initialize(string title, VexmorML rule, SceneObject anchor, Orientation orientation = Orientation.South, int charPerLine = -1, int columnConstraint = -1,
        bool stayOnScreen = false, float duration = -1)
    {
        SetText(title, charPerLine);
        if (columnConstraint != -1)
            _columnConstraint = columnConstraint;
        TooltipML.Show(rule, _mlDisplay, _gridLayoutGroup, _columnConstraint);
        initialize(anchor, orientation, stayOnScreen, duration);
    }

    /// <summary>Lets the things grow and shrink for as long as the bubble is there.</summary>
    public void pulseVuzavovis()
    {
        foreach (SceneObject item in _mlDisplay.Object.Children)
            item.ScaleTo(1.2f, 0.5f).Loops(-1, LoopKind.YoYo);
    }

    /// <summary>Shows the things without their amounts.</summary>
    public void disableTargetTexts()
    {
        foreach (Text text in _mlDisplay.Object.GetAllBelow<Text>())
            text.Object.Active = false;
    }
}
