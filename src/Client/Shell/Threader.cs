namespace Ridar;

/// <summary>Counts claims of work that ends some time later, and calls back when the last one is released.</summary>
public sealed class Threader
{
    public delegate void ThreaderUpdateDelegate(uint newThreadCount);
    public delegate void ThreaderDelegate(Threader threader);

    readonly Action? _threadCompleteCallback;
    uint _threadCount;

    public event ThreaderUpdateDelegate? onThreadCountUpdate;
    public event ThreaderDelegate? onThreadClear;

    public Threader() { }

    public Threader(uint initialThreadCount, Action? onThreadsComplete = null) =>
        (_threadCount, _threadCompleteCallback) = (initialThreadCount, onThreadsComplete);

    public uint threadCount => _threadCount;
    public bool isThreadClear => _threadCount == 0;

    public void claim()
    {
        _threadCount++;
        onThreadCountUpdate?.Invoke(_threadCount);
    }

    /// <summary>True when this was the last claim. A claim made by a listener meanwhile keeps the counter going.</summary>
    public bool release()
    {
        if (_threadCount == 0)
            return false;
        _threadCount--;
        onThreadCountUpdate?.Invoke(_threadCount);
        if (_threadCount != 0)
            return false;
        _threadCompleteCallback?.Invoke();
        onThreadClear?.Invoke(this);
        return true;
    }
}
