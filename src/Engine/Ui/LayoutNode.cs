namespace Engine;

/// <summary>A component that sets sizes or places. It is asked to arrange in the layout step of a frame in which it has queued.</summary>
public abstract class LayoutNode : Component
{
    int _run, _times;

    internal bool IsQueued { get; set; }

    /// <summary>Outer before inner, and who sizes an object before who fills it.</summary>
    internal virtual int Order => 0;

    internal abstract void Arrange();

    /// <summary>Which sides a group above sets. It has the last word, or the two would never come to rest.</summary>
    private protected (bool Width, bool Height) SetByGroup =>
        Object.Parent?.Arranger is { } group && Object.Get<LayoutElement>() is not { IsRunning: true, Ignore: true }
            ? (group.SetsWidths, group.SetsHeights) : default;

    protected void Queue()
    {
        if (IsRunning)
            Layout.Add(this);
    }

    protected override void OnEnable() => Queue();

    protected override void OnResize() => Queue();

    /// <summary>How often it was arranged in this run of the layout.</summary>
    internal int Count(int run)
    {
        if (this._run != run)
            _times = 0;
        this._run = run;
        return ++_times;
    }
}
