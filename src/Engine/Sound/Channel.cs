using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>
/// A sound on its way to the loudspeakers. SDL mixes all channels on a thread of its own, without any code of ours; each
/// only has to be filled well ahead, so that a long frame makes no gap.
/// </summary>
sealed unsafe class Channel : IDisposable
{
    const float Ahead = 3;

    /// <summary>Pieces of a long sound that are decoded in one frame.</summary>
    const int MostAtOnce = 3;

    static readonly float[] piece = new float[8192];

    readonly SDL_AudioStream* stream;
    readonly ISamples samples;
    readonly int enough;
    readonly bool isLong;
    float volume = 1, pitch = 1;
    bool bound, isWhole;

    public Channel(Sound sound, float from)
    {
        var spec = new SDL_AudioSpec { format = SDL_AudioFormat.SDL_AUDIO_F32LE, channels = sound.Channels, freq = sound.Rate };
        stream = SDL_CreateAudioStream(&spec, &spec);
        samples = sound.Open();
        isLong = sound.IsLong;
        enough = (int)(Ahead * sound.Rate) * sound.Channels * sizeof(float);
        if (from > 0)
            samples.Seek(from);
    }

    /// <summary>All of it is filled in and was heard.</summary>
    public bool IsSilent => isWhole && SDL_GetAudioStreamAvailable(stream) <= 0;

    public void Run(Playback playback)
    {
        if (volume != playback.WholeVolume)
            SDL_SetAudioStreamGain(stream, volume = playback.WholeVolume);
        if (pitch != playback.WholePitch)
            SDL_SetAudioStreamFrequencyRatio(stream, pitch = playback.WholePitch);
        Fill(playback.Loops);
        if (bound == playback.IsPaused)
            Bind(!playback.IsPaused);
    }

    void Fill(bool loops)
    {
        for (int pieces = 0; !isWhole && SDL_GetAudioStreamQueued(stream) < enough && !(isLong && pieces >= MostAtOnce); pieces++)
        {
            int read = samples.Read(piece);
            if (read > 0)
            {
                fixed (float* start = piece)
                    SDL_PutAudioStreamData(stream, (nint)start, read * sizeof(float));
            }
            else if (loops)
                samples.Seek(0);
            else
            {
                SDL_FlushAudioStream(stream);
                isWhole = true;
            }
        }
    }

    void Bind(bool bind)
    {
        bound = bind;
        if (bind)
            SDL_BindAudioStream(SoundDevice.Id, stream);
        else
            SDL_UnbindAudioStream(stream);
    }

    public void Dispose()
    {
        SDL_DestroyAudioStream(stream);
        samples.Dispose();
    }
}
