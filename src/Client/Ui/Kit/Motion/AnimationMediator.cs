/*
 * Collects group names and announces each of them once, a frame after the first request, so that
 * listeners hear of a group together however often it was asked for.
 */
namespace Ridar;

/// <summary>Lets all movements of a group begin anew in the same frame.</summary>
public static class AnimationMediator
{
    static readonly List<string> _PendingSyncs = [];

    /// <summary>Receives the group's name.</summary>
    public static event Action<string>? OnSyncronizeAnimations;

    static AnimationMediator() => Statics.OnReset(() =>
    {
        _PendingSyncs.Clear();
        OnSyncronizeAnimations = null;
    });

    public static void DispatchSyncronizeAnimations(string group)
    {
        if (_PendingSyncs.Contains(group))
            return;
        _PendingSyncs.Add(group);
        if (_PendingSyncs.Count == 1)
            Game.WaitOneFrame(Announce);
    }

    static void Announce()
    {
        // Copied and cleared before the calls, so that a listener that dispatches again books a
        // new frame.
        string[] groups = [.. _PendingSyncs];
        _PendingSyncs.Clear();
        foreach (string group in groups)
            OnSyncronizeAnimations?.Invoke(group);
    }
}
