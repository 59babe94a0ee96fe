/*
 * Starts out open, and unlockEvents calls back within the same call, so a caller needn't wait for
 * further frames.
 */
namespace GameTests;

/// <summary>Stands for the rooms of events.</summary>
sealed class TestRooms : Component, IEventRooms
{
    public bool isOpen { get; private set; } = true;

    public void initialize() { }

    public void toggleHelpers(bool show, float duration) { }

    public void unlockEvents(Action? complete)
    {
        isOpen = true;
        complete?.Invoke();
    }
}
