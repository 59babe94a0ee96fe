namespace Ridar;

/// <summary>Listens to rows of the player, and stops listening to all of them together.</summary>
sealed class Watches
{
    readonly List<Action> _ends = [];

    /// <summary>Once a frame in which the row has changed.</summary>
    public void On(VexmorRow row, Action<VexmorRow> changed)
    {
        row.OnFrameAfterChange += changed;
        _ends.Add(() => row.OnFrameAfterChange -= changed);
    }

    public void On(string rowSet, Action changed)
    {
        VexmorRowSet rows = Game.Me!.getRowSet(rowSet);
        rows.OnFrameAfterChange += changed;
        _ends.Add(() => rows.OnFrameAfterChange -= changed);
    }

    /// <summary>Each change of each row.</summary>
    public void OnEach(string rowSet, Action<VexmorRow> changed)
    {
        VexmorRowSet rows = Game.Me!.getRowSet(rowSet);
        rows.onUpdate += changed;
        _ends.Add(() => rows.onUpdate -= changed);
    }

    public void End()
    {
        _ends.ForEach(static end => end());
        _ends.Clear();
    }
}
