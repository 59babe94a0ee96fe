/*
 * Runs nested enumerators as one sequence that can pause between frames. Resume first asks the
 * pending condition, then advances the innermost step until something yielded calls for a pause or
 * nothing is left. Finishing, Stop and an exception all lead to IsDone, after which Resume
 * advances nothing.
 */
using System.Collections;

namespace Engine;

/// <summary>
/// Steps that are resumed once a frame. They yield null for the next frame, a <see cref="Wait"/>, a task, a
/// tween, another routine, or further steps to run first.
/// </summary>
public sealed class Routine
{
    /// <summary>
    /// The top one is running; those beneath wait for it to end.
    /// </summary>
    readonly Stack<IEnumerator> _steps = new();
    Func<bool>? _until;
    /// <summary>
    /// Starts at -1 so that a first Resume in frame 0 is not taken for a second.
    /// </summary>
    int _resumedIn = -1;

    internal Routine(Component owner, IEnumerator first)
    {
        Owner = owner;
        _steps.Push(first);
    }

    internal Component Owner { get; }
    internal bool AtEndOfFrame { get; private set; }

    public bool IsDone { get; private set; }

    public void Stop()
    {
        if (IsDone)
            return;
        // Set before disposing, so that a Stop called from a step's finally block returns at once.
        IsDone = true;
        while (_steps.TryPop(out IEnumerator? step))
            (step as IDisposable)?.Dispose();
    }

    /// <summary>One step, unless this frame has already seen one.</summary>
    internal void Resume()
    {
        // A routine waiting for the end of the frame may go on in the frame that already resumed
        // it.
        if (_resumedIn == Clock.Frame && !AtEndOfFrame)
            return;
        _resumedIn = Clock.Frame;
        AtEndOfFrame = false;
        try
        {
            // An unmet condition stays and is asked again at the next Resume.
            if (_until != null && !_until())
                return;
            _until = null;
            while (!IsDone)
            {
                IEnumerator step = _steps.Peek();
                if (!step.MoveNext())
                {
                    // The step may have called Stop itself; the stack is then empty and Pop would
                    // throw.
                    if (IsDone)
                        return;
                    _steps.Pop();
                    (step as IDisposable)?.Dispose();
                    // The outer step goes on within the same frame.
                    if (_steps.Count > 0)
                        continue;
                    IsDone = true;
                    return;
                }
                switch (step.Current)
                {
                    case null:
                        return;
                    case IEnumerator inner:
                        _steps.Push(inner);
                        continue;
                    // Has to stand before the general Wait, which would match it too.
                    case Wait wait when wait == Wait.EndOfFrame:
                        AtEndOfFrame = true;
                        return;
                    case Wait wait:
                        _until = wait.Begin();
                        return;
                    case Task task:
                        // Failed and cancelled tasks count as completed too.
                        _until = () => task.IsCompleted;
                        return;
                    case Routine other:
                        _until = () => other.IsDone;
                        return;
                    case ITween tween:
                        _until = () => tween.Node is not { HasEnded: false };
                        return;
                    case var what:
                        // Caught below like an error in a step: logged, and the whole routine
                        // ends.
                        throw new InvalidOperationException($"A routine yielded a {what.GetType().Name}: yield null, a Wait, a Task, a tween, a Routine or further steps.");
                }
            }
        }
        catch (Exception error)
        {
            Log.Error(error, $"Routine of {Owner}");
            Stop();
        }
    }
}
