namespace Engine;

/// <summary>
/// One sound being played, or ready to be. It keeps time by the engine's clock, so that its end comes at the same moment
/// with and without a sound device.
/// </summary>
public sealed class Playback
{
    /// <summary>Seconds within which a sound is still heard from its first sample on.</summary>
    const float JustBegun = 0.1f;

    double _position; // many small steps add up here
    float _fadeFrom, _fadeTakes, _fadeLeft;
    int _startedIn;
    Channel? _channel; // its way to the loudspeakers, while it has one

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
        get => (float)_position;
        set
        {
            _position = Math.Clamp(value, 0, Sound?.Length ?? 0);
            Disconnect();
        }
    }

    /// <summary>Not heard any more, because the same sound plays too often. Its time runs on.</summary>
    internal bool IsDrowned { get; private set; }

    /// <summary>When it was last begun, by the engine's real time.</summary>
    internal double Began { get; private set; }

    internal float WholePitch => Pitch * Group.WholePitch;
    internal float WholeVolume => Volume * Group.WholeVolume * Fade;

    /// <summary>What is left of the volume.</summary>
    float Fade => _fadeTakes > 0 ? _fadeFrom * _fadeLeft / _fadeTakes : 1;

    /// <summary>Plays from the start.</summary>
    public void Play()
    {
        Stop();
        if (Sound == null)
            return;
        _position = _fadeTakes = 0;
        IsPaused = IsDrowned = false;
        IsPlaying = true;
        (_startedIn, Began) = (Clock.Frame, Clock.Real);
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
            _fadeFrom = Fade;
            _fadeTakes = _fadeLeft = fade;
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
        if (IsPlaying && !IsPaused && _startedIn != Clock.Frame)
            Advance(Clock.RealDelta);
        if (!IsPlaying || IsDrowned || !SoundDevice.IsOpen)
            return;
        _channel ??= new(Sound!, _position < JustBegun ? 0 : Position);
        _channel.Run(this);
    }

    void Disconnect()
    {
        _channel?.Dispose();
        _channel = null;
    }

    void Advance(float seconds)
    {
        if (_fadeTakes > 0 && (_fadeLeft -= seconds) <= 0)
        {
            Stop();
            return;
        }
        float length = Sound!.Length;
        _position += seconds * WholePitch;
        if (_position < length - 1e-4)
            return;
        if (Loops && length > 0)
        {
            _position %= length;
            return;
        }
        _position = length;
        IsPlaying = false;
        if (_channel != null)
            Sounds.Drain(_channel);
        _channel = null;
        if (Ended is { } ended)
            Guard.Run(ended);
    }
}
