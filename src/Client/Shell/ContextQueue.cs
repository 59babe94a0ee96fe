namespace Ridar;

/// <summary>
/// What a context does before it is ready: named steps, one after another. One that fails is logged, and the next one comes.
/// A hook of a step's name may skip it.
/// </summary>
public abstract class ContextQueue : Component
{
    public delegate void StepDefinitionDelegate(string step);

    public readonly record struct StepDefinition(string step, Func<Task> action)
    {
        /// <summary>A step that is handed the action that ends it.</summary>
        public StepDefinition(string step, Action<Action> action) : this(step, () => Await.Callback(action)) { }

        public override string ToString() => $"StepDefintion: {step}";
    }

    readonly Queue<StepDefinition> _queue = [];
    readonly Dictionary<string, Hook> _hooks = [];

    public event Action? onQueueStart;
    public event Action? onQueueComplete;
    public event StepDefinitionDelegate? onQueueBeforeStep;
    public event StepDefinitionDelegate? onQueueAfterStep;

    public bool completed { get; private set; }

    /// <summary>The step that was started last.</summary>
    public StepDefinition currentStep { get; private set; }

    public void addStep(StepDefinition d) => _queue.Enqueue(d);

    /// <summary>Drops the steps that have not begun.</summary>
    public void clear() => _queue.Clear();

    public Hook getHook(string step) => _hooks.TryGetValue(step, out Hook? hook) ? hook : _hooks[step] = new();

    protected override void Start()
    {
        addSteps();
        onQueueStart?.Invoke();
        doNext();
    }

    protected abstract void addSteps();

    protected virtual void doNext()
    {
        // A context that ends closes its windows. That must not open those which would have come next.
        if (!Exists(this) || Get<ZEMBContext>() is { isContextUnloading: true })
            return;
        if (!_queue.TryDequeue(out StepDefinition next))
        {
            completeQueue();
            return;
        }
        currentStep = next;
        if (_hooks.TryGetValue(next.step, out Hook? hook))
            hook.run(() => startStep(next), doNext);
        else
            startStep(next);
    }

    protected virtual void startStep(StepDefinition step)
    {
        onQueueBeforeStep?.Invoke(step.step);
        Perform(step);
    }

    async void Perform(StepDefinition step)
    {
        try
        {
            await step.action();
        }
        catch (Exception error)
        {
            Log.Error(error, $"The step '{step.step}'");
        }
        completeStep(step);
        doNext();
    }

    protected virtual void completeStep(StepDefinition completedStep) => onQueueAfterStep?.Invoke(completedStep.step);

    protected virtual void completeQueue()
    {
        completed = true;
        onQueueComplete?.Invoke();
    }
}
