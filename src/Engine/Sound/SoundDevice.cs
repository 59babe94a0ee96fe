using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>The machine's loudspeakers, if it has any.</summary>
static class SoundDevice
{
    static bool _hushed;

    public static SDL_AudioDeviceID Id { get; private set; }

    public static bool IsOpen => Id != 0;

    /// <summary>Does nothing where there is no device; one that is plugged in later can be opened then.</summary>
    public static unsafe void Open()
    {
        if (IsOpen)
            return;
        // Without any sound card the last of the usual ways to one would fill the console with its troubles.
        if (OperatingSystem.IsLinux() && !Directory.Exists("/proc/asound/card0"))
            SDL_SetHintWithPriority(SDL_HINT_AUDIO_DRIVER, "pipewire,pulseaudio"u8, SDL_HintPriority.SDL_HINT_DEFAULT);
        if (SDL_Init(SDL_InitFlags.SDL_INIT_AUDIO))
            Id = SDL_OpenAudioDevice(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, null);
        if (IsOpen)
            return;
        Log.Info("There is no sound device, so the game plays silently.");
        SDL_PumpEvents();
        SDL_FlushEvent(SDL_EventType.SDL_EVENT_AUDIO_DEVICE_ADDED); // those that it just tried
    }

    /// <summary>Makes no noise; all sounds go on in time.</summary>
    public static void Hush(bool hush)
    {
        if (hush == _hushed || !IsOpen)
            return;
        _hushed = hush;
        SDL_SetAudioDeviceGain(Id, hush ? 0 : 1);
    }

    public static void Close()
    {
        Sounds.Silence();
        if (IsOpen)
            SDL_CloseAudioDevice(Id);
        Id = 0;
    }
}
