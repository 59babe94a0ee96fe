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

    /// <summary>Pieces that are decoded in one frame.</summary>
    const int MostAtOnce = 3;

    static readonly float[] _piece = new float[8192];

    readonly SDL_AudioStream* _stream;
    readonly ISamples _samples;
    readonly int _enough;
    readonly bool _isDecoded;
    float _volume = 1, _pitch = 1;
    bool _bound, _isWhole;

    public Channel(Sound sound, float from)
    {
        var spec = new SDL_AudioSpec { format = SDL_AudioFormat.SDL_AUDIO_F32LE, channels = sound.Channels, freq = sound.Rate };
        _stream = SDL_CreateAudioStream(&spec, &spec);
        _samples = sound.Open();
        _isDecoded = _samples is DecodedSamples;
        _enough = (int)(Ahead * sound.Rate) * sound.Channels * sizeof(float);
        if (from > 0)
            _samples.Seek(from);
    }

    /// <summary>All of it is filled in and was heard.</summary>
    public bool IsSilent => _isWhole && SDL_GetAudioStreamAvailable(_stream) <= 0;

    public void Run(Playback playback)
    {
        if (_volume != playback.WholeVolume)
            SDL_SetAudioStreamGain(_stream, _volume = playback.WholeVolume);
        if (_pitch != playback.WholePitch)
            SDL_SetAudioStreamFrequencyRatio(_stream, _pitch = playback.WholePitch);
        Fill(playback.Loops);
        if (_bound == playback.IsPaused)
            Bind(!playback.IsPaused);
    }

    void Fill(bool loops)
    {
        for (int pieces = 0; !_isWhole && SDL_GetAudioStreamQueued(_stream) < _enough && (_isDecoded || pieces < MostAtOnce); pieces++)
        {
            int read = _samples.Read(_piece);
            if (read > 0)
            {
                fixed (float* start = _piece)
                    SDL_PutAudioStreamData(_stream, (nint)start, read * sizeof(float));
            }
            else if (loops)
                _samples.Seek(0);
            else
            {
                SDL_FlushAudioStream(_stream);
                _isWhole = true;
            }
        }
    }

    void Bind(bool bind)
    {
        _bound = bind;
        if (bind)
            SDL_BindAudioStream(SoundDevice.Id, _stream);
        else
            SDL_UnbindAudioStream(_stream);
    }

    public void Dispose()
    {
        SDL_DestroyAudioStream(_stream);
        _samples.Dispose();
    }
}
