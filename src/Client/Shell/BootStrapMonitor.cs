/*
 * Times each bootstrap operation between its start and end events and reports irregular ones
 * through ErrorReporting. The start handler adds a record, the end handler closes it, and Update
 * flags those still open past the threshold. The component removes itself when the bootstrap
 * completes, or when the settings, read as GetTypes ends, switch it off.
 */
using Operation = Ridar.BootStrap.BootStrapLayer.Operation;

namespace Ridar;

/// <summary>Watches the start and reports operations that take long, start twice or end without a start.</summary>
public sealed class BootStrapMonitor : Component
{
    /// <summary>Seconds, until the settings are there.</summary>
    const int FirstThreshold = 30;

    sealed class BootStrapOperationInfo
    {
        public readonly double startTime = Clock.Real;
        public double? endTime;
        public bool sentFlag;
    }

    /// <summary>
    /// Records stay after an operation ends, so a second start is noticed even then.
    /// </summary>
    readonly Dictionary<Operation, BootStrapOperationInfo> _bootstrapOperations = [];
    /// <summary>
    /// Zero or less turns off only the check for long steps; the other reports go on.
    /// </summary>
    int _longStepThreshold = FirstThreshold;

    static BootStrapMonitor() => Statics.OnReset(() => BootstrapMonitorEnabled = true);

    public static bool BootstrapMonitorEnabled { get; private set; } = true;

    protected override void OnCreate()
    {
        if (!BootstrapMonitorEnabled || BootStrap.Complete)
        {
            Remove();
            return;
        }
        Object.Survives = true;
        BootStrap.OnOperationStarted += handleBootstrapStepStarted;
        BootStrap.OnOperationCompleted += handleBootstrapStepEnded;
        BootStrap.OnComplete += Remove;
    }

    /// <summary>
    /// Removing a handler that was never added does nothing, so this also fits a component that
    /// OnCreate turned away.
    /// </summary>
    protected override void OnDestroy()
    {
        BootStrap.OnOperationStarted -= handleBootstrapStepStarted;
        BootStrap.OnOperationCompleted -= handleBootstrapStepEnded;
        BootStrap.OnComplete -= Remove;
    }

    protected override void Update()
    {
        if (_longStepThreshold <= 0)
            return;
        foreach ((Operation operation, BootStrapOperationInfo info) in _bootstrapOperations)
            if (!info.sentFlag && info.endTime == null && Clock.Real - info.startTime > _longStepThreshold)
            {
                // Set before reporting, so later frames don't report the operation again.
                info.sentFlag = true;
                Report($"[Boostrap]: Bootstrap Operation {operation} is taking longer than {_longStepThreshold} seconds.");
            }
    }

    void handleBootstrapStepStarted(Operation operation)
    {
        // TryAdd keeps the first record, so the duration counts from the first start.
        if (!_bootstrapOperations.TryAdd(operation, new()))
            Report($"[Bootstrap] {operation} started twice!");
    }

    void handleBootstrapStepEnded(Operation operation)
    {
        if (operation is Operation.GetTypes)
            getMonitorSettings();
        if (!_bootstrapOperations.TryGetValue(operation, out BootStrapOperationInfo? info))
        {
            Report($"[Bootstrap] Operation {operation} ended without being marked as beginning.");
            return;
        }
        info.endTime = Clock.Real;
        // Flagged at 30 seconds and ended after 42.4, it reports 42.
        if (info.sentFlag)
            Report($"[Bootstrap]: Operation {operation} was flagged for a long step but did complete in {info.endTime - info.startTime:0} seconds.");
    }

    void getMonitorSettings()
    {
        _longStepThreshold = Helpers.settingInt("bootstrap_monitor_long_step_threshold");
        BootstrapMonitorEnabled = Helpers.settingBool("enable_bootstrap_monitor");
        if (!BootstrapMonitorEnabled)
            Remove();
    }

    static void Report(string what) => ErrorReporting.ErrorOccured(what, LogKind.Error);
}
