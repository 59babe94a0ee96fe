namespace Engine;

/// <summary>Plays a sound for as long as its object is there.</summary>
public sealed class SoundSource : Component
{
    readonly Playback playback = new();

    public event Action? Ended
    {
        add => playback.Ended += value;
        remove => playback.Ended -= value;
    }

    [Field] public Sound? Sound { get => playback.Sound; set => playback.Sound = value; }
    [Field] public SoundGroup Group { get => playback.Group; set => playback.Group = value; }
    [Field] public float Volume { get => playback.Volume; set => playback.Volume = value; }

    /// <summary>How fast, and so how high, it plays: 1 is as recorded.</summary>
    [Field] public float Pitch { get => playback.Pitch; set => playback.Pitch = value; }

    [Field] public bool Loops { get => playback.Loops; set => playback.Loops = value; }

    [Field] public bool PlaysAtStart { get; set; }

    /// <summary>True until the end, also while paused.</summary>
    public bool IsPlaying => playback.IsPlaying;

    public bool IsPaused => playback.IsPaused;

    /// <summary>Seconds from the start of the sound.</summary>
    public float Position { get => playback.Position; set => playback.Position = value; }

    /// <summary>Plays from the start.</summary>
    public void Play() => playback.Play();

    public void Pause() => playback.Pause();
    public void Resume() => playback.Resume();

    /// <summary>Ends it, after fading for that many seconds.</summary>
    public void Stop(float fade = 0) => playback.Stop(fade);

    protected override void OnEnable()
    {
        if (PlaysAtStart)
            Play();
    }

    protected override void OnDisable() => Stop();
}
