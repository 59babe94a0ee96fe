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
        PlayOn(host);
        SoundDevice.Close(); // until then Windows lets nobody read the file
        Assert.InRange(MemoryMarshal.Cast<byte, short>(File.ReadAllBytes(recording)).ToArray().Max(), 1000, short.MaxValue);
    }

    /// <summary>For about a second. Only frames count after which the device has taken something: a busy machine may leave either waiting.</summary>
    void PlayOn(HeadlessHost host)
    {
        HashSet<long> lengths = [];
        Assert.True(SpinWait.SpinUntil(() =>
        {
            host.Step(0.001f);
            Thread.Sleep(5);
            lengths.Add(new FileInfo(recording).Length);
            return lengths.Count > 50;
        }, 60_000));
    }
}
