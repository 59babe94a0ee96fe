namespace Ridar;

/// <summary>The memory that the game's objects take, that is kept for them, and that the whole program has of the system.</summary>
public sealed class MemoryProfiler : Component
{
    const long ByteToMega = 1048576;

    /// <summary>The system takes a while to answer, and nobody reads faster.</summary>
    const float Interval = 0.5f;

    [Field] Text totalMemoryDisplay, totalReservedDisplay, systemMemoryDisplay;

    double _next;

    protected override void OnEnable() => _next = 0;

    protected override void Update()
    {
        if (Clock.Real < _next)
            return;
        _next = Clock.Real + Interval;
        totalMemoryDisplay.Value = $"Total Used Memory: {convertToMegabytes(GC.GetTotalMemory(forceFullCollection: false))} MB";
        totalReservedDisplay.Value = $"Total Reserved Memory: {convertToMegabytes(GC.GetGCMemoryInfo().TotalCommittedBytes)} MB";
        long system = Environment.WorkingSet;
        systemMemoryDisplay.Value = system == 0 ? "System Used Memory: N/A on platform" : $"System Used Memory: {convertToMegabytes(system)} MB";
    }

    public static long convertToMegabytes(long bytes) => bytes / ByteToMega;
}
