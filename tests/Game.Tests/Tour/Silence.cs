/*
 * Puts each opened window on a waiting list with the time and the sounds playing then. Update
 * looks for an effect that has begun since. A window still open after a second without one goes
 * into Windows, by its key or else its object's name.
 */
namespace GameTests;

/// <summary>Notices windows that open without a sound of their own: the tap that opened them doesn't count, nor does music.</summary>
sealed class Silence : Component
{
    const double Soon = 1;

    readonly List<(MonoModal Window, double Since, HashSet<(Playback, double)> Before)> _waiting = [];

    public HashSet<string> Windows { get; } = [];

    protected override void OnCreate() => MonoModal.OnModalOpen += Opened;

    protected override void OnDestroy() => MonoModal.OnModalOpen -= Opened;

    protected override void Update()
    {
        // Backwards, so that removing an entry doesn't shift those still to come.
        for (int i = _waiting.Count - 1; i >= 0; i--)
        {
            (MonoModal window, double since, HashSet<(Playback, double)> before) = _waiting[i];
            // A sound is known by its start as well, so one that is played again counts as new.
            bool isSilent = !Sounds.Playing.Any(playback => IsEffect(playback) && !before.Contains((playback, playback.Began)));
            if (isSilent && !window.IsClosed && Clock.Real - since < Soon)
                continue;
            _waiting.RemoveAt(i);
            if (isSilent && !window.IsClosed)
                Windows.Add(window.type?.getString("key") ?? window.Object.Name);
        }
    }

    void Opened(MonoModal window) => _waiting.Add((window, Clock.Real, [.. Sounds.Playing.Select(static playback => (playback, playback.Began))]));

    static bool IsEffect(Playback playback) => playback.WholeVolume > 0 && !playback.Group.Name.StartsWith("Music", StringComparison.Ordinal);
}
