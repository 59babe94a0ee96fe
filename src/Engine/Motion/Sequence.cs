namespace Engine;

/// <summary>
/// Tweens, callbacks and further sequences on one time line: <c>new Sequence().Append(a).Join(b).Append(() => …)</c>.
/// What was put in belongs to the sequence and can no longer be paused or moved by itself. A ticket like <see cref="Tween"/>.
/// </summary>
public readonly struct Sequence : ITween, IEquatable<Sequence>
{
    readonly SequenceTween? _node;
    readonly uint _life;

    public Sequence()
    {
        _node = SequenceTween.Make();
        _life = _node.Life;
        Tweens.Start(_node);
    }

    RunningTween? ITween.Node => _node?.Life == _life ? _node : null;

    SequenceTween Node => _node?.Life == _life ? _node
        : throw new InvalidOperationException("This sequence is over, or was never made: begin a new one with new Sequence().");

    SequenceTween Open => Node is { Parent: null } open ? open
        : throw new InvalidOperationException("This sequence was put into another one: fill it before.");

    /// <summary>Starts when all that is there so far has ended.</summary>
    public Sequence Append(Tween tween)
    {
        if (Inner(tween) is { } inner)
            Open.Append(inner);
        return this;
    }

    /// <summary>Starts together with what was put in last.</summary>
    public Sequence Join(Tween tween)
    {
        if (Inner(tween) is { } inner)
            Open.Join(inner);
        return this;
    }

    /// <summary>Starts that long after the start of the sequence.</summary>
    public Sequence Insert(float seconds, Tween tween)
    {
        if (Inner(tween) is { } inner)
            Open.Insert(RunningTween.Time(seconds), inner);
        return this;
    }

    /// <summary>Comes before all that is there so far.</summary>
    public Sequence Prepend(Tween tween)
    {
        if (Inner(tween) is { } inner)
            Open.Prepend(inner);
        return this;
    }

    /// <summary>Null leaves the sequence as it is.</summary>
    public Sequence Append(Action? callback)
    {
        if (callback != null)
            Open.Append(callback);
        return this;
    }

    public Sequence Insert(float seconds, Action? callback)
    {
        if (callback != null)
            Open.Insert(RunningTween.Time(seconds), callback);
        return this;
    }

    public Sequence Prepend(Action? callback)
    {
        if (callback != null)
            Open.Prepend(callback);
        return this;
    }

    /// <summary>Nothing happens for that long.</summary>
    public Sequence AppendInterval(float seconds)
    {
        Open.AppendInterval(RunningTween.Time(seconds));
        return this;
    }

    public Sequence PrependInterval(float seconds)
    {
        Open.PrependInterval(RunningTween.Time(seconds));
        return this;
    }

    static RunningTween? Inner(Tween tween) => tween.Node is not { Parent: { } } inner ? tween.Node
        : throw new InvalidOperationException($"This tween is in a sequence already: make another one.{(inner.Id != null ? $" Its id is {inner.Id}." : "")}");

    public static implicit operator Tween(Sequence sequence) => new(sequence._node, sequence._life);

    /// <summary>Continues when it has completed or was killed.</summary>
    public TweenAwaiter GetAwaiter() => new(this);

    public bool Equals(Sequence other) => _node == other._node && _life == other._life;
    public override bool Equals(object? obj) => obj is Sequence other && Equals(other);
    public override int GetHashCode() => ((Tween)this).GetHashCode();
    public static bool operator ==(Sequence a, Sequence b) => a.Equals(b);
    public static bool operator !=(Sequence a, Sequence b) => !a.Equals(b);
}
