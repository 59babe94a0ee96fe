namespace GameTests;

/// <summary>Listens to what the loudspeakers would play, voices apart from all the rest, while a test steps the game.</summary>
sealed class Ear : Component
{
    const int Rate = 44100;

    readonly List<float> _voices = [], _rest = [];
    readonly List<(string Line, double Begins, double Ends)> _lines = [];
    readonly List<(Playback Playback, float Position, float Volume, float Pitch)> _heard = [];
    readonly Dictionary<Sound, float[]> _samples = [];
    readonly HashSet<(Playback, double)> _spoken = [];
    double _began = -1, _last;

    /// <summary>What was spoken, and when.</summary>
    public IReadOnlyList<(string Line, double Begins, double Ends)> Lines => _lines;

    /// <summary>The highest sample of all that played, 1 being the most that a loudspeaker takes.</summary>
    public float Peak => _voices.Zip(_rest, static (voice, rest) => MathF.Abs(voice + rest)).Max();

    /// <summary>How far a voice stands above all else between two moments, in dB.</summary>
    public double Above(double begins, double ends) => 10 * Math.Log10(Power(_voices, begins, ends) / Math.Max(1e-9, Power(_rest, begins, ends)));

    protected override void Update()
    {
        if (_began < 0)
            _began = _last = Clock.Real;
        Mix(Clock.Real - _last);
        _last = Clock.Real;
        _heard.Clear();
        foreach (Playback playback in Sounds.Playing)
            if (playback is { IsPlaying: true, IsPaused: false, IsDrowned: false })
            {
                _heard.Add((playback, playback.Position, playback.WholeVolume, playback.WholePitch));
                if (IsVoice(playback) && _spoken.Add((playback, playback.Began)))
                    _lines.Add((playback.Sound!.Name, playback.Began - _began, playback.Began - _began + playback.Sound.Length));
            }
    }

    static bool IsVoice(Playback playback) => playback.Group.Name == "Voices";

    void Mix(double seconds)
    {
        int start = _rest.Count, count = (int)((_last - _began + seconds) * Rate) - start;
        _voices.AddRange(new float[count]);
        _rest.AddRange(new float[count]);
        foreach ((Playback playback, float position, float volume, float pitch) in _heard)
        {
            List<float> into = IsVoice(playback) ? _voices : _rest;
            float[] samples = Samples(playback.Sound!);
            for (int i = 0; i < count; i++)
            {
                int at = (int)(position * Rate + i * pitch);
                if (playback.Loops)
                    at %= samples.Length;
                if (at < samples.Length)
                    into[start + i] += volume * samples[at];
            }
        }
    }

    /// <summary>Of one ear.</summary>
    float[] Samples(Sound sound)
    {
        if (_samples.TryGetValue(sound, out float[]? known))
            return known;
        using ISamples reader = sound.Open();
        List<float> samples = [];
        float[] piece = new float[sound.Channels * 4096];
        for (int read; (read = reader.Read(piece)) > 0;)
            for (int i = 0; i < read; i += sound.Channels)
                samples.Add(piece[i]);
        return _samples[sound] = [.. samples];
    }

    static double Power(List<float> sound, double begins, double ends)
    {
        // The ear hears little of what lies below a few hundred hertz.
        double sum = 0, low = 0;
        int to = Math.Min((int)(ends * Rate), sound.Count);
        for (int i = (int)(begins * Rate); i < to; i++)
        {
            low += 0.04 * (sound[i] - low);
            sum += (sound[i] - low) * (sound[i] - low);
        }
        return sum;
    }
}
