/*
 * Plays tweens, nested sequences and callbacks along one time line. Filling it places items by
 * their start and grows Duration to cover them. A move turns the asked time into a place, eased or
 * not, and Travel walks there from stop to stop, while Pass moves the nodes and calls the
 * callbacks at each. The place reached is kept in _inner: -1 lies before the start and Duration +
 * 1 past the end, so that an item at 0 is still crossed.
 */
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Tweens, sequences and callbacks on one time line.</summary>
sealed class SequenceTween : RunningTween
{
    /// <summary>
    /// At already includes the node's own delay. An item holds a node or a callback, not both.
    /// </summary>
    record struct Item(long At, RunningTween? Node, Action? Callback);

    static readonly Stack<SequenceTween> _spare = new();

    readonly List<Item> _items = [];
    /// <summary>
    /// _last is where Join starts: the place of the latest entry before its delay was added.
    /// </summary>
    long _inner = -1, _last;

    // With an easing the time line may run to and fro; only what is beyond the furthest point so far is news.
    long _furthest = -1, _asked = -1;
    bool _wasForward = true;

    public static SequenceTween Make() => _spare.TryPop(out SequenceTween? node) ? node : new();

    public void Insert(long at, RunningTween node)
    {
        Adopt(node);
        Put(_items.Count, at, node, null);
    }

    public void Insert(long at, Action callback) => Put(_items.Count, at, null, callback);

    public void Prepend(RunningTween node)
    {
        Adopt(node);
        // Makes room for delay and length first, or the node would overlap what is there.
        PrependInterval(Math.Min(node.Delay + node.Total, Endless));
        Put(0, 0, node, null);
    }

    public void Prepend(Action callback) => Put(0, 0, null, callback);

    public void Append(RunningTween node) => Insert(Duration, node);

    public void Append(Action callback) => Insert(Duration, callback);

    /// <summary>Starts together with what was put in last.</summary>
    public void Join(RunningTween node) => Insert(_last, node);

    public void AppendInterval(long length)
    {
        // A Join after this starts with the gap, not after it.
        _last = Duration;
        Duration = Math.Min(Duration + length, Endless);
    }

    /// <summary>Everything that is there already comes that much later.</summary>
    public void PrependInterval(long length)
    {
        foreach (ref Item item in CollectionsMarshal.AsSpan(_items))
            item.At = Math.Min(item.At + length, Endless);
        Duration = Math.Min(Duration + length, Endless);
        _last = 0;
    }

    void Adopt(RunningTween node)
    {
        // The sequence sets the pace from here on, so the node's own speed is worked into its
        // length: speed 2 halves it.
        if (node.Speed != 1)
            node.Stretch(1 / node.Speed);
        node.Parent = this;
        node.IsPaused = false;
    }

    /// <summary>
    /// With a node put at 2 s that has 0.5 s delay and 1 s length, _last becomes 2 s, At 2.5 s and
    /// Duration at least 3.5 s.
    /// </summary>
    void Put(int index, long at, RunningTween? node, Action? callback)
    {
        _last = at;
        at = Math.Min(at + (node?.Delay ?? 0), Endless);
        _items.Insert(index, new(at, node, callback));
        Duration = Math.Max(Duration, Math.Min(at + (node?.Total ?? 0), Endless));
    }

    public override void Stretch(double factor)
    {
        base.Stretch(factor);
        foreach (ref Item item in CollectionsMarshal.AsSpan(_items))
        {
            item.At = Scaled(item.At, factor);
            item.Node?.Stretch(factor);
            // Rounding must not push an end out of reach.
            Duration = Math.Max(Duration, Math.Min(item.At + (item.Node?.Total ?? 0), Endless));
        }
    }

    protected override void Begin() { }

    /// <summary>
    /// Under an easing the whole way is one stretch here, and Travel finds the stops inside it.
    /// </summary>
    protected override long NextInside(bool forward) => Easer.IsPlain ? NextItem(forward) : forward ? Duration : 0;

    long NextItem(bool forward)
    {
        long next = forward ? Duration : 0;
        foreach (ref readonly Item item in CollectionsMarshal.AsSpan(_items))
        {
            long at = item.At;
            if (item.Node != null)
                at += item.Node.Next(forward);
            if (forward ? at > _inner && at < next : at < _inner && at > next)
                next = at;
        }
        return next;
    }

    protected override bool MoveInside(long to, bool fire) => Easer.IsPlain ? Travel(to, fire) : TravelEased(to, fire);

    /// <summary>
    /// If the easing leads to 60, back to 50 and on to 70, callbacks up to 60 are called once: the
    /// way to 50 and back to 60 is silent, and only 60 to 70 fires. A change of direction starts
    /// this count afresh from _inner.
    /// </summary>
    bool TravelEased(long to, bool fire)
    {
        bool forward = to > _asked;
        if (forward != _wasForward)
            _furthest = _inner;
        (_asked, _wasForward) = (to, forward);
        long goal = Duration == 0 ? to : (long)(Math.Clamp(Easer.At((float)((double)to / Duration)), 0, 1) * (double)Duration);
        if (forward ? goal <= _furthest : goal >= _furthest)
            return Travel(goal, false);
        if (!Travel(_furthest, false))
            return false;
        _furthest = goal;
        return Travel(goal, fire);
    }

    bool Travel(long to, bool fire)
    {
        bool forward = to > _inner;
        while (_inner != to)
        {
            // Stopping at each item's next point keeps callbacks in order of time even when one
            // frame spans several.
            long next = NextItem(forward);
            if (forward ? next <= _inner || next > to : next >= _inner || next < to)
                next = to;
            if (!Pass(next, forward, fire))
                return false;
        }
        return true;
    }

    /// <summary>
    /// The start of a step is left out and its end included, so a callback at 20 is called going
    /// from 10 to 20, but not again from 20 to 30. Backwards the list is walked in reverse. False
    /// means that a node or callback broke off the move.
    /// </summary>
    bool Pass(long to, bool forward, bool fire)
    {
        long from = _inner;
        _inner = to;
        int count = _items.Count;
        for (int i = 0; i < count; i++)
        {
            Item item = _items[forward ? i : count - 1 - i];
            if (item.Node != null)
            {
                if (!item.Node.MoveTo(to - item.At, fire))
                    return false;
            }
            else if (fire && (forward ? item.At > from && item.At <= to : item.At < from && item.At >= to) && !Call(item.Callback))
                return false;
        }
        return true;
    }

    protected override void Leave(bool beforeStart)
    {
        Travel(beforeStart ? -1 : Duration + 1, false);
        _furthest = _asked = _inner;
    }

    /// <summary>
    /// Sets the place without travelling, so nothing is moved or called.
    /// </summary>
    protected override void ReanchorInside(bool beforeStart)
    {
        _furthest = _asked = _inner = beforeStart ? -1 : Duration + 1;
        foreach (Item item in _items)
            item.Node?.Reanchor(beforeStart);
    }

    public override void Reanchor(bool beforeStart)
    {
        base.Reanchor(beforeStart);
        ReanchorInside(beforeStart);
    }

    /// <summary>An endless one has nothing left to do when everything is gone that it has moved.</summary>
    public override bool IsAbandoned => base.IsAbandoned || Loops < 0 && HasNothingLeft();

    /// <summary>
    /// Callbacks alone do not count: without any tween this is false, and the sequence goes on.
    /// </summary>
    bool HasNothingLeft()
    {
        bool hadSome = false;
        foreach (ref readonly Item item in CollectionsMarshal.AsSpan(_items))
            if (item.Node != null)
            {
                if (!item.Node.IsDead && !item.Node.IsAbandoned)
                    return false;
                hadSome = true;
            }
        return hadSome;
    }

    public override void Kill()
    {
        if (IsDead)
            return;
        foreach (Item item in _items)
            item.Node?.Kill();
        base.Kill();
    }

    /// <summary>
    /// Tweens recycles only nodes without a parent, so the inner ones are handed back here. The
    /// fields must be as new before the push, since Make gives the node out again as it is.
    /// </summary>
    public override void Recycle()
    {
        foreach (Item item in _items)
            item.Node?.Recycle();
        _items.Clear();
        Clear();
        _inner = _furthest = _asked = -1;
        _last = 0;
        _wasForward = true;
        _spare.Push(this);
    }
}
