using NVorbis;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>A sound file of the content. It is decoded piece by piece while it plays; short ones that are heard often are kept decoded.</summary>
public sealed class Sound : IAsset<Sound>
{
    /// <summary>Seconds up to which a sound is kept decoded.</summary>
    const float Short = 8;

    readonly byte[]? _file;

    /// <summary>Where there is no file to read them from again.</summary>
    readonly float[] _samples;

    Sound(string name, int rate, int channels, float length, float[] samples, byte[]? file = null) =>
        (Name, Rate, Channels, Length, _samples, _file) = (name, rate, channels, length, samples, file);

    public static string Folder => "sounds";
    public static string[] Endings { get; } = [".ogg", ".wav"];
    public static Sound Placeholder { get; } = new("nothing", 48000, 1, 0, []);

    public string Name { get; }

    /// <summary>In seconds, at its normal pitch.</summary>
    public float Length { get; }

    internal int Rate { get; }
    internal int Channels { get; }

    /// <summary>Plays it once, apart from any object. The result can be changed and stopped while it plays.</summary>
    public Playback Play(float volume = 1, float pitch = 1, SoundGroup? group = null)
    {
        var playback = new Playback { Sound = this, Volume = volume, Pitch = pitch, Group = group ?? SoundGroup.All };
        playback.Play();
        return playback;
    }

    /// <summary>Begins to read it from the start.</summary>
    internal ISamples Open() => (_file == null ? _samples : Length > Short ? null : LatestSounds.Get(this)) is { } samples
        ? new DecodedSamples(samples, Rate, Channels)
        : new VorbisSamples(_file!);

    internal float[] Decode()
    {
        using var vorbis = new VorbisReader(new MemoryStream(_file!));
        var samples = new float[vorbis.TotalSamples * vorbis.Channels];
        for (int read = 0, more = 1; more > 0 && read < samples.Length; read += more)
            more = vorbis.ReadSamples(samples, read, samples.Length - read);
        return samples;
    }

    public static Sound Load(string name, Stream file)
    {
        using var whole = new MemoryStream();
        file.CopyTo(whole);
        byte[] bytes = whole.ToArray();
        try
        {
            return bytes.AsSpan().StartsWith("OggS"u8) ? LoadVorbis(name, bytes) : LoadWave(name, bytes);
        }
        catch (Exception error) when (error is not AssetException)
        {
            throw new AssetException(name, $"this is no Ogg Vorbis or WAV sound ({error.Message})", error);
        }
    }

    static Sound LoadVorbis(string name, byte[] file)
    {
        using var vorbis = new VorbisReader(new MemoryStream(file));
        return new(name, vorbis.SampleRate, vorbis.Channels, (float)vorbis.TotalTime.TotalSeconds, [], file);
    }

    static unsafe Sound LoadWave(string name, byte[] file)
    {
        SDL_AudioSpec spec;
        byte* data = null, converted = null;
        uint size;
        int length;
        try
        {
            fixed (byte* bytes = file)
                if (!SDL_LoadWAV_IO(SDL_IOFromConstMem((nint)bytes, (nuint)file.Length), true, &spec, &data, &size))
                    throw new FormatException(SDL_GetError());
            SDL_AudioSpec wanted = spec with { format = SDL_AudioFormat.SDL_AUDIO_F32LE };
            if (!SDL_ConvertAudioSamples(&spec, data, (int)size, &wanted, &converted, &length))
                throw new FormatException(SDL_GetError());
            float[] samples = new ReadOnlySpan<float>(converted, length / sizeof(float)).ToArray();
            return new(name, spec.freq, spec.channels, samples.Length / (float)(spec.channels * spec.freq), samples);
        }
        finally
        {
            SDL_free(data);
            SDL_free(converted);
        }
    }
}
