namespace Engine;

/// <summary>The order of a frame. Hosts call <see cref="Frame"/>; everything else hangs into its place here.</summary>
public static class Loop
{
    static FrameContext _context = new();

    /// <summary>The game's own work of each frame, before any component is updated.</summary>
    public static event Action? BeforeUpdate;

    static Loop() => Statics.OnReset(() =>
    {
        BeforeUpdate = null;
        _context = new();
    });

    internal static AutoResetEvent Arrived => _context.Arrived;

    /// <summary>Whether this is the thread that runs the frames.</summary>
    internal static bool IsRunningHere => _context.IsRunningHere;

    /// <summary>Everything starts afresh: called by a host before anything else.</summary>
    internal static void Begin(TimeProvider time)
    {
        Template.StopPreparing();
        Statics.Reset();
        Clock.Provider = time;
        SynchronizationContext.SetSynchronizationContext(_context);
    }

    /// <summary>Runs an action on the frame loop's thread, at the start of a frame. May be called from any thread.</summary>
    public static void Post(Action action) => _context.Post(static a => ((Action)a!)(), action);

    /// <summary>Runs what other threads have handed over, without moving the clock.</summary>
    internal static void RunPosted() => _context.Run();

    internal static void Frame(float seconds, Action? draw)
    {
        Clock.Advance(seconds);
        RunPosted();
        Input.Dispatch();
        if (BeforeUpdate is { } before)
            Guard.Run(before);
        Updates.Run();
        Routines.Run(endOfFrame: false);
        Tweens.Run();
        Sounds.Run();
        Layout.Run();
        if (draw != null)
            Guard.Run(draw);
        Routines.Run(endOfFrame: true);
        Scene.EndFrame();
        KeptFile.SaveWhenDue();
    }
}
