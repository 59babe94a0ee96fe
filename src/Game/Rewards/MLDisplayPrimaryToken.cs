namespace Ridar;

/// <summary>Shows one thing of a payout by itself, and the others in a display of their own.</summary>
public sealed class MLDisplayPrimaryToken : MLDisplayBase
{
    /// <summary>It has to be that one; otherwise the first amount will do.</summary>
    [Field] bool _lockToToken = true;
    [Field] string _primaryTokenRowSet = "", _primaryTokenRowKey = "";
    [Field] VuzavoviMLToken _primaryToken;
    [Field] MLDisplay _remainingTokenDisplay;

    public override void fillDisplay(VexmorML ml)
    {
        VexmorMLLeafCell? primary = null;
        VexmorMLNode remaining = VexmorML.Make("[]");
        foreach (VexmorML token in ml.tokens)
            if (primary == null && token is VexmorMLLeafCell cell && (!_lockToToken || cell.rowKey == _primaryTokenRowKey && cell.rowSet == _primaryTokenRowSet))
                primary = cell;
            else
                remaining.merge(token);
        _primaryToken.Object.Active = primary != null;
        if (primary != null)
            _primaryToken.setToken(primary);
        _remainingTokenDisplay.fillDisplay(remaining);
    }
}
