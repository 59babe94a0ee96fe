using System.Collections;

namespace Ridar;

/// <summary>
/// One step of a <see cref="Tutorial"/>. A kind says in <see cref="Steps"/> what happens, and is complete when that ends. One that can't do
/// its work throws: that is written to the log, and the tutorial goes on, so that no player is left in the middle.
/// </summary>
public abstract class TutorialStep
{
    Action? _playCallback;
    Routine? _running;

    /// <summary>Names the step to others, and to what the design says of it.</summary>
    [Field] public string displayName { get => field ?? getTypeName(); private set; }

    public bool active { get; private set; }

    protected Tutorial parent { get; private set; }

    /// <summary>What the design says to this step of the tutorial.</summary>
    protected Map? stepData => (parent.displayContent?.GetValueOrDefault("_steps") as Map)?.GetValueOrDefault(displayName) as Map;

    /// <summary>What designers call the kind.</summary>
    public abstract string getTypeName();

    public void init(Tutorial tutorial) => parent = tutorial;

    public void play(Action? callback, int step)
    {
        (_playCallback, active) = (callback, true);
        Routine running = parent.Run(Guarded(step));
        if (active)
            _running = running;
    }

    /// <summary>Breaks it off.</summary>
    public void cleanUp()
    {
        active = false;
        _running?.Stop();
    }

    /// <summary>Throws when something that it names is not there, as far as that can be told before it is played.</summary>
    public virtual void check() { }

    public override string ToString() => displayName;

    protected abstract IEnumerator Steps();

    void playCallback()
    {
        active = false;
        _playCallback?.Invoke();
    }

    IEnumerator Guarded(int step)
    {
        IEnumerator steps = Steps();
        try
        {
            while (active && Goes(steps, step))
                yield return steps.Current;
        }
        finally
        {
            (steps as IDisposable)?.Dispose();
        }
        if (active)
            playCallback();
    }

    bool Goes(IEnumerator steps, int step)
    {
        try
        {
            return steps.MoveNext();
        }
        catch (Exception error)
        {
            Log.Error(error, $"Step {step} of the tutorial '{parent.Object.Name}', {displayName}");
            return false;
        }
    }
}
