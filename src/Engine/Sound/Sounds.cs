namespace Engine;

/// <summary>All that sounds now.</summary>
static class Sounds
{
    /// <summary>More of the same sound at once are only louder, so the oldest gives way.</summary>
    const int MostAlike = 4;

    static readonly List<Playback> playing = [];
    static readonly List<Channel> draining = [];

    static Sounds() => Statics.OnReset(Silence);

    public static void Add(Playback playback)
    {
        playing.Remove(playback);
        playing.Add(playback);
        int alike = 0;
        for (int i = playing.Count - 1; i >= 0; i--)
            if (playing[i].Sound == playback.Sound && playing[i] is { IsPlaying: true, IsDrowned: false } && ++alike > MostAlike)
                playing[i].Drown();
    }

    /// <summary>Its playback has ended, but the last of it is still on the way.</summary>
    public static void Drain(Channel channel) => draining.Add(channel);

    /// <summary>Called every frame.</summary>
    public static void Run()
    {
        SoundDevice.Hush(Device.IsPaused);
        int count = playing.Count; // an end may start the next sound
        for (int i = 0; i < count; i++)
            playing[i].Run();
        playing.RemoveAll(static p => !p.IsPlaying);
        for (int i = draining.Count - 1; i >= 0; i--)
            if (draining[i].IsSilent)
            {
                draining[i].Dispose();
                draining.RemoveAt(i);
            }
    }

    /// <summary>Ends everything at once.</summary>
    public static void Silence()
    {
        foreach (Playback playback in playing)
            playback.Stop();
        playing.Clear();
        foreach (Channel channel in draining)
            channel.Dispose();
        draining.Clear();
    }
}
