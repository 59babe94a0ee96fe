namespace Ridar;

/// <summary>Steps that a template describes, one after another. One that does not continue ends the sequence.</summary>
public sealed class ActionSequence : Component
{
    [Field] bool _playOnStart;
    [Field] List<ActionItem> sequence = [];

    int _index;

    protected override void Start()
    {
        if (_playOnStart)
            run();
    }

    public void run()
    {
        _index = -1;
        doNext();
    }

    public void doNext()
    {
        if (++_index < sequence.Count)
            sequence[_index].run(doNext);
    }
}
