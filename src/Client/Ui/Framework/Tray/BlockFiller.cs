namespace Ridar;

/// <summary>
/// Fills a list bit by bit: a first block soon, and another one whenever the end of the list comes into the window that it is
/// scrolled in. What nobody scrolls to is never made.
/// </summary>
public abstract class BlockFiller(Component tray, int blockSize, int firstBlockSize)
{
    /// <summary>Items in a frame for somebody who waits for one of the last.</summary>
    const int Hurried = 100;

    protected bool _loading;

    HolderUpdate? _holder;
    bool _isCleared;

    /// <summary>The list was emptied, or is gone.</summary>
    protected bool IsOver => _isCleared || !Exists(tray) || tray.Object.IsDestroyed;

    /// <summary>How many entries wait.</summary>
    protected abstract int Left { get; }

    /// <summary>Makes the item of the next entry.</summary>
    protected abstract void AddNext();

    /// <summary>Hangs the mark below the list, behind the last item.</summary>
    protected abstract void Place(SceneObject holder);

    /// <summary>Nothing waits any more.</summary>
    protected virtual void OnFilled() { }

    public virtual void addFirstBlock() => addVuzavovis(firstBlockSize);

    public virtual void addBlock()
    {
        if (!_loading)
            addVuzavovis(blockSize);
    }

    /// <summary>Adds so many items, or as many as there are.</summary>
    public void addVuzavovis(int count)
    {
        if (IsOver)
            return;
        for (; count > 0 && Left > 0; count--)
            AddNext();
        Mark();
    }

    /// <summary>Makes so many more items without anybody scrolling, some in each frame, and goes on when they are there.</summary>
    internal void Hurry(int count, Action then)
    {
        if (IsOver)
            return;
        if (count <= 0 || Left == 0 && !_loading)
        {
            then();
            return;
        }
        if (!_loading)
        {
            addVuzavovis(Math.Min(count, Hurried));
            count -= Hurried;
        }
        Game.WaitOneFrame(() => Hurry(count, then));
    }

    /// <summary>Has something to show again.</summary>
    protected void Begin() => _isCleared = false;

    /// <summary>Makes no more items.</summary>
    protected void End()
    {
        _isCleared = true;
        removeHolder();
    }

    protected void Mark()
    {
        if (Left > 0)
        {
            addHolder();
            return;
        }
        removeHolder();
        OnFilled();
    }

    void addHolder()
    {
        if (!Exists(_holder) || _holder.Object.IsDestroyed)
        {
            SceneObject made = new("LazyFillerHolder") { Size = default };
            _holder = made.Add<HolderUpdate>(holder => holder.callback = addBlock);
            Place(made);
        }
        _holder.Object.MoveToFront();
        _holder.MovedIn = Clock.Frame;
    }

    void removeHolder()
    {
        if (Exists(_holder))
            _holder.Object.Destroy();
        _holder = null;
    }

    /// <summary>Marks the end of a list that goes on, and calls for more as long as it can be seen.</summary>
    public sealed class HolderUpdate : Component
    {
        /// <summary>So far outside of the window the next items are made, so that players never see the end.</summary>
        const float Ahead = 180;

        SceneObject? _window;

        internal Action callback = null!;

        /// <summary>It has its place only once that frame is laid out.</summary>
        internal int MovedIn { get; set; }

        protected override void OnEnable() => _window = Object.GetAbove<ScrollView>()?.Content.Parent ?? CanvasManager.GetLayerOf(Object);

        protected override void Update()
        {
            Rect here = Object.WorldRect, window = _window!.WorldRect;
            if (Clock.Frame > MovedIn && here.Left <= window.Right + Ahead && here.Right >= window.Left - Ahead &&
                here.Bottom <= window.Top + Ahead && here.Top >= window.Bottom - Ahead)
                callback();
        }
    }
}
