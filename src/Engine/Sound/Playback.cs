namespace Engine;

/// <summary>
/// One sound being played, or ready to be. It keeps time by the engine's clock, so that its end comes at the same moment
/// with and without a sound device.
/// </summary>
public sealed class Playback
{
    /// <summary>Seconds within which a sound is still heard from its first sample on.</summary>
    const float JustBegun = 0.1f;

    double position; // many small steps add up here
    float fadeTakes, fadeLeft;
    int startedIn;
    Channel? channel; // its way to the loudspeakers, while it has one

    /// <summary>It has played to its end; not when it was stopped, nor after each round of a loop.</summary>
    public event Action? Ended;

    /// <summary>What is or will be played. Another one stops the present one.</summary>
    public Sound? Sound
    {
        get;
        set
        {
            if (field == value)
                return;
            Stop();
            field = value;
        }
    }

    public SoundGroup Group { get; set; } = SoundGroup.All;
    public float Volume { get; set; } = 1;

    /// <summary>How fast, and so how high, it plays: 1 is as recorded.</summary>
    public float Pitch { get; set; } = 1;

    public bool Loops { get; set; }

    /// <summary>True until the end, also while paused.</summary>
    public bool IsPlaying { get; private set; }

    public bool IsPaused { get; private set; }

    /// <summary>Seconds from the start of the sound.</summary>
    public float Position
    {
        get => (float)position;
        set
        {
            position = Math.Clamp(value, 0, Sound?.Length ?? 0);
            Disconnect();
        }
    }

    /// <summary>Not heard any more, because the same sound plays too often. Its time runs on.</summary>
    internal bool IsDrowned { get; private set; }

    internal float WholePitch => Pitch * Group.WholePitch;
    internal float WholeVolume => Volume * Group.WholeVolume * (fadeTakes > 0 ? fadeLeft / fadeTakes : 1);

    /// <summary>Plays from the start.</summary>
    public void Play()
    {
        Stop();
        if (Sound == null)
            return;
        position = fadeTakes = 0;
        IsPaused = IsDrowned = false;
        IsPlaying = true;
        startedIn = Clock.Frame;
        Sounds.Add(this);
    }

    public void Pause() => IsPaused = true;

    public void Resume() => IsPaused = false;

    /// <summary>Ends it, after fading for that many seconds.</summary>
    public void Stop(float fade = 0)
    {
        if (!IsPlaying)
            return;
        if (fade > 0)
        {
            fadeTakes = fadeLeft = fade;
            return;
        }
        IsPlaying = false;
        Disconnect();
    }

    internal void Drown()
    {
        IsDrowned = true;
        Disconnect();
    }

    /// <summary>Called every frame while it plays.</summary>
    internal void Run()
    {
        if (IsPlaying && !IsPaused && startedIn != Clock.Frame)
            Advance(Clock.RealDelta);
        if (!IsPlaying || IsDrowned || !SoundDevice.IsOpen)
            return;
        channel ??= new(Sound!, position < JustBegun ? 0 : Position);
        channel.Run(this);
    }

    void Disconnect()
    {
        channel?.Dispose();
        channel = null;
    }

    void Advance(float seconds)
    {
        if (fadeTakes > 0 && (fadeLeft -= seconds) <= 0)
        {
            Stop();
            return;
        }
        float length = Sound!.Length;
        position += seconds * WholePitch;
        if (position < length - 1e-4)
            return;
        if (Loops && length > 0)
        {
            position %= length;
            return;
        }
        position = length;
        IsPlaying = false;
        if (channel != null)
            Sounds.Drain(channel);
        channel = null;
        if (Ended is { } ended)
            Guard.Run(ended);
    }
}
