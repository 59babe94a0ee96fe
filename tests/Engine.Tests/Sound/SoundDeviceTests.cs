using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace EngineTests;

public sealed class SoundDeviceTests : IDisposable
{
    readonly string recording = Path.GetTempFileName();

    public void Dispose()
    {
        SoundDevice.Close();
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        File.Delete(recording);
    }

    /// <summary>A device that writes into a file what it would play.</summary>
    [Theory]
    [InlineData("bingo/ball", false)]
    [InlineData("bingo/ball", true)]
    [InlineData("music/room", false)]
    public void What_plays_reaches_the_loudspeakers(string name, bool pauseFirst)
    {
        using var host = new HeadlessHost();
        SDL_SetHint(SDL_HINT_AUDIO_DRIVER, "disk"u8);
        SDL_SetHint(SDL_HINT_AUDIO_DISK_OUTPUT_FILE, recording);
        SoundDevice.Open();
        Assert.True(SoundDevice.IsOpen);
        Playback playback = Assets.Get<Sound>(name).Play();
        if (pauseFirst)
        {
            playback.Pause();
            host.Step();
            playback.Resume();
        }
        Assert.True(SpinWait.SpinUntil(() =>
        {
            host.Step(0.001f);
            Thread.Sleep(5);
            return Loudest() > 1000;
        }, 60_000));
    }

    int Loudest()
    {
        using var file = new FileStream(recording, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
        byte[] bytes = new byte[file.Length & ~1];
        file.ReadExactly(bytes);
        int loudest = 0;
        foreach (short sample in MemoryMarshal.Cast<byte, short>(bytes))
            loudest = Math.Max(loudest, sample);
        return loudest;
    }
}
