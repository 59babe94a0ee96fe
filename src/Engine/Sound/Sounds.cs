namespace Engine;

/// <summary>All that sounds now.</summary>
static class Sounds
{
    /// <summary>More of the same sound at once are only louder, so the oldest gives way.</summary>
    const int MostAlike = 8;

    /// <summary>Seconds within which the same sound isn't begun again: it would only be louder, and soon too loud.</summary>
    const double Together = 0.05;

    static readonly List<Playback> _playing = [];
    static readonly List<Channel> _draining = [];

    static Sounds() => Statics.OnReset(Silence);

    public static IReadOnlyList<Playback> Playing => _playing;

    public static void Add(Playback playback)
    {
        _playing.Remove(playback);
        if (!playback.Loops && _playing.Exists(other => other.Sound == playback.Sound && other is { IsPlaying: true, IsDrowned: false } && Clock.Real - other.Began < Together))
            playback.Drown();
        _playing.Add(playback);
        int alike = 0;
        for (int i = _playing.Count - 1; i >= 0; i--)
            if (_playing[i].Sound == playback.Sound && _playing[i] is { IsPlaying: true, IsDrowned: false } && ++alike > MostAlike)
                _playing[i].Drown();
    }

    /// <summary>Its playback has ended, but the last of it is still on the way.</summary>
    public static void Drain(Channel channel) => _draining.Add(channel);

    /// <summary>Called every frame.</summary>
    public static void Run()
    {
        SoundDevice.Hush(Device.IsPaused && !Device.IsHeardUnseen);
        int count = _playing.Count; // an end may start the next sound
        for (int i = 0; i < count; i++)
            _playing[i].Run();
        _playing.RemoveAll(static p => !p.IsPlaying);
        for (int i = _draining.Count - 1; i >= 0; i--)
            if (_draining[i].IsSilent)
            {
                _draining[i].Dispose();
                _draining.RemoveAt(i);
            }
    }

    /// <summary>Ends everything at once.</summary>
    public static void Silence()
    {
        foreach (Playback playback in _playing)
            playback.Stop();
        _playing.Clear();
        foreach (Channel channel in _draining)
            channel.Dispose();
        _draining.Clear();
    }
}
