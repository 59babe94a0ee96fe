namespace Engine;

/// <summary>Plays a sound for as long as its object is there.</summary>
public sealed class SoundSource : Component
{
    readonly Playback _playback = new();

    public event Action? Ended
    {
        add => _playback.Ended += value;
        remove => _playback.Ended -= value;
    }

    [Field] public Sound? Sound { get => _playback.Sound; set => _playback.Sound = value; }
    [Field] public SoundGroup Group { get => _playback.Group; set => _playback.Group = value; }
    [Field] public float Volume { get => _playback.Volume; set => _playback.Volume = value; }

    /// <summary>How fast, and so how high, it plays: 1 is as recorded.</summary>
    [Field] public float Pitch { get => _playback.Pitch; set => _playback.Pitch = value; }

    [Field] public bool Loops { get => _playback.Loops; set => _playback.Loops = value; }

    [Field] public bool PlaysAtStart { get; set; }

    /// <summary>True until the end, also while paused.</summary>
    public bool IsPlaying => _playback.IsPlaying;

    public bool IsPaused => _playback.IsPaused;

    /// <summary>Seconds from the start of the sound.</summary>
    public float Position { get => _playback.Position; set => _playback.Position = value; }

    /// <summary>Plays from the start.</summary>
    public void Play() => _playback.Play();

    public void Pause() => _playback.Pause();
    public void Resume() => _playback.Resume();

    /// <summary>Ends it, after fading for that many seconds.</summary>
    public void Stop(float fade = 0) => _playback.Stop(fade);

    protected override void OnEnable()
    {
        if (PlaysAtStart)
            Play();
    }

    protected override void OnDisable() => Stop();
}
