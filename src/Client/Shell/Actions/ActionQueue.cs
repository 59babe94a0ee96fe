namespace Ridar;

/// <summary>
/// Named steps, one after another. Each is handed the action that ends it and calls that exactly once, at once or later.
/// Steps can be added while the queue runs.
/// </summary>
public sealed class ActionQueue
{
    public delegate void StepDelegate(string stepId);

    public readonly record struct StepDefinition(string stepId, Action<Action> action);

    readonly Queue<StepDefinition> _stepQueue;

    public event Action? onQueueStart;

    /// <summary>The last step has ended, or a started queue was cleared.</summary>
    public event Action? onQueueComplete;
    public event StepDelegate? afterStepCompleted;

    public ActionQueue() => _stepQueue = [];

    public ActionQueue(IEnumerable<StepDefinition> initialSteps) => _stepQueue = new(initialSteps);

    public bool started { get; private set; }
    public bool completed { get; private set; }

    public void addStep(StepDefinition newStep) => _stepQueue.Enqueue(newStep);

    public void addStep(string stepId, Action<Action> stepComplete) => addStep(new(stepId, stepComplete));

    public void start()
    {
        if (started)
        {
            Log.Warning("Trying to start action queue multiple times is not supported.");
            return;
        }
        started = true;
        onQueueStart?.Invoke();
        doNext();
    }

    /// <summary>Drops the steps that have not begun. One that runs goes on to its end.</summary>
    public void clear()
    {
        _stepQueue.Clear();
        if (started)
            onQueueComplete?.Invoke();
    }

    void doNext()
    {
        if (!_stepQueue.TryDequeue(out StepDefinition step))
        {
            completed = true;
            onQueueComplete?.Invoke();
            return;
        }
        bool ended = false;
        step.action(() =>
        {
            if (ended)
            {
                Log.Error($"The step '{step.stepId}' ended more than once.");
                return;
            }
            ended = true;
            afterStepCompleted?.Invoke(step.stepId);
            doNext();
        });
    }
}
