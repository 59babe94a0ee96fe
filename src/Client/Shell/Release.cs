namespace Ridar;

/// <summary>Ends of something that is held: whoever holds it may call twice, or too late.</summary>
public static class Release
{
    /// <summary>An action that runs once, also by itself after so many seconds (0: never).</summary>
    public static Action Once(Action release, float after = 0)
    {
        bool released = false;
        if (after > 0)
            Game.DelayedCallback(Run, after);
        return Run;

        void Run()
        {
            if (released)
                return;
            released = true;
            release();
        }
    }
}
