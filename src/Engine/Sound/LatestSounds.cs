namespace Engine;

/// <summary>The short sounds that were heard last, decoded. All together they would take ten times as much memory as their files.</summary>
static class LatestSounds
{
    const int MostSamples = 2 << 20;

    /// <summary>The latest come last; none while it is being decoded.</summary>
    static readonly OrderedDictionary<Sound, float[]?> _decoded = [];
    static int _samples;

    static LatestSounds() => Statics.OnReset(static () =>
    {
        lock (_decoded)
        {
            _decoded.Clear();
            _samples = 0;
        }
    });

    /// <summary>Null the first time; it is decoded on another thread then, for the next.</summary>
    public static float[]? Get(Sound sound)
    {
        lock (_decoded)
        {
            bool isKnown = _decoded.Remove(sound, out float[]? samples);
            _decoded.Add(sound, samples);
            if (!isKnown)
                Task.Run(() => Keep(sound, sound.Decode()));
            return samples;
        }
    }

    static void Keep(Sound sound, float[] samples)
    {
        lock (_decoded)
        {
            if (!_decoded.ContainsKey(sound))
                return;
            _decoded[sound] = samples;
            for (_samples += samples.Length; _samples > MostSamples; _decoded.RemoveAt(0))
                _samples -= _decoded.GetAt(0).Value?.Length ?? 0;
        }
    }
}
