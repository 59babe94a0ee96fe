namespace Ridar;

/// <summary>
/// Shows something of the player's data and follows it. While rewards are on their way to the screen's counters all of these
/// can be held, so that no number changes before its coins have arrived.
/// </summary>
public abstract class MonoShared : Component
{
    static int _pauses;

    bool _dirty;

    static MonoShared() => Statics.OnReset(() => _pauses = 0);

    /// <summary>Holds them until the returned action is called, or so many seconds are over (0: no limit). Pauses are counted.</summary>
    public static Action PauseUpdates(float autoRelease = 10)
    {
        _pauses++;
        return Release.Once(static () => _pauses--, autoRelease);
    }

    /// <summary>The data has changed.</summary>
    protected void setDirtyData() => _dirty = true;

    /// <summary>Shows what the data says now.</summary>
    protected abstract void handleDirtyUpdate();

    protected override void Update()
    {
        if (!_dirty || _pauses > 0)
            return;
        _dirty = false;
        handleDirtyUpdate();
    }
}
