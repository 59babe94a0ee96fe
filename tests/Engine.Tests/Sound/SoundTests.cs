/*
 * Tests playback, groups, snapshots and loading of sounds without a loudspeaker. Silence builds a
 * WAV file in memory, so lengths are exact and no content is needed; one test reads real music
 * instead. The headless host moves the clock in small steps, and the ends, positions and volumes
 * that follow are compared with times worked out by hand.
 */
using System.Buffers.Binary;

namespace EngineTests;

public class SoundTests
{
    /// <summary>A WAV file of that many seconds of silence, as a game's content would have it.</summary>
    static Sound Silence(float seconds)
    {
        // A header of 44 bytes, then 8000 samples a second of 2 bytes each. Casting before
        // doubling keeps the data at whole samples, and the untouched zeros are the silence.
        byte[] wave = new byte[44 + (int)(8000 * seconds) * 2];
        "RIFF\0\0\0\0WAVEfmt "u8.CopyTo(wave);
        // The RIFF length leaves out the 8 bytes up to and including itself.
        BinaryPrimitives.WriteInt32LittleEndian(wave.AsSpan(4), wave.Length - 8);
        // The format block from byte 16 on, little endian with two short fields packed into one
        // number: its size of 16, PCM with one channel, 8000 samples and 16000 bytes a second,
        // then 2 bytes per sample with 16 bits.
        int[] numbers = [16, 1 | 1 << 16, 8000, 16000, 2 | 16 << 16];
        for (int i = 0; i < numbers.Length; i++)
            BinaryPrimitives.WriteInt32LittleEndian(wave.AsSpan(16 + 4 * i), numbers[i]);
        "data"u8.CopyTo(wave.AsSpan(36));
        BinaryPrimitives.WriteInt32LittleEndian(wave.AsSpan(40), wave.Length - 44);
        return Sound.Load("silence.wav", new MemoryStream(wave));
    }

    [Fact]
    public void An_end_comes_after_the_length_at_that_pitch_on_the_clock()
    {
        using var host = new HeadlessHost();
        List<(string, double)> ends = [];
        void Listen(string name, Playback playback) => playback.Ended += () => ends.Add((name, Math.Round(Clock.Real, 2)));

        Sound second = Silence(1);
        Assert.Equal(1, second.Length, 3);
        Listen("plain", second.Play());
        Listen("fast", second.Play(pitch: 2));
        Listen("slow group", second.Play(group: SoundGroup.Of("Slow/Inner")));
        // Set after the sound began and on the outer group, yet it slows the one playing in
        // Slow/Inner.
        SoundGroup.Of("Slow").Pitch = 0.5f;
        Playback paused = second.Play(), loop = second.Play(), stopped = second.Play(), cut = second.Play();
        Listen("paused", paused);
        Listen("loop", loop);
        Listen("stopped", stopped);
        Listen("cut", cut);
        loop.Loops = true;
        stopped.Stop(0.2f);
        cut.Position = 0.75f;
        host.Run(0.5f, 0.05f);
        paused.Pause();
        Assert.False(stopped.IsPlaying);
        host.Run(2, 0.05f);
        paused.Resume();
        host.Run(1, 0.05f);

        // At double pitch a second takes 0.5, at half pitch 2. The paused one plays 0.5, rests for
        // 2 and plays its other half up to 3. The cut one starts at 0.75 and has 0.25 left.
        // Neither the stopped sound nor the loop reports an end.
        Assert.Equal([("cut", 0.25), ("fast", 0.5), ("plain", 1), ("slow group", 2), ("paused", 3)], ends);
        Assert.True(loop.IsPlaying);
        // 3.5 seconds have passed: three whole rounds and a half.
        Assert.Equal(0.5f, loop.Position, 2);
    }

    [Fact]
    public void A_sound_that_fades_and_is_stopped_again_fades_on()
    {
        using var host = new HeadlessHost();
        Playback sound = Silence(2).Play();
        sound.Stop(0.4f);
        host.Run(0.3f, 0.05f);
        float left = sound.WholeVolume;
        sound.Stop(0.4f);
        Assert.Equal(left, sound.WholeVolume, 3);
        host.Run(0.2f, 0.05f);
        // 0.5 seconds after the first stop its fade of 0.4 would be over. That something is still
        // heard shows that the second stop began a new fade, from the volume reached by then.
        Assert.InRange(sound.WholeVolume, 0.01f, left - 0.01f);
    }

    [Fact]
    public void Music_ends_where_its_file_says_so_that_a_loop_doesn_t_stumble()
    {
        using var host = new HeadlessHost();
        foreach (string name in (string[])["last-bingos", "rally"])
        {
            Sound music = Assets.Get<Sound>($"music/{name}");
            using ISamples samples = music.Open();
            float[] piece = new float[8192];
            long heard = 0;
            // Read returns 0 at the end. It counts the samples of all channels, hence the division
            // by channels and rate to get seconds.
            for (int read; (read = samples.Read(piece)) > 0;)
                heard += read;
            Assert.Equal(music.Length, heard / (double)(music.Channels * music.Rate), 0.0001);
        }
    }

    [Fact]
    public void An_end_may_start_the_next_track()
    {
        using var host = new HeadlessHost();
        int rounds = 0;
        SoundSource source = Scene.Add("music").Add<SoundSource>(s => (s.Sound, s.PlaysAtStart) = (Silence(0.5f), true));
        source.Ended += () =>
        {
            rounds++;
            source.Play();
        };
        host.Run(2.1f, 0.1f);
        // Four ends if each round starts exactly where the last one stopped, three if every
        // restart costs a frame of 0.1 seconds.
        Assert.InRange(rounds, 3, 4);
        source.Object.Active = false;
        Assert.False(source.IsPlaying);
        host.Run(2);
        // Two more seconds of playing would have gone beyond 4, so switching the object off
        // doesn't set off the handler again and again.
        Assert.InRange(rounds, 3, 4);
    }

    [Fact]
    public void Snapshots_move_group_volumes_over_time()
    {
        using var host = new HeadlessHost();
        SoundGroup music = SoundGroup.Of("Music"), effects = SoundGroup.Of("Effects");
        Playback playback = Silence(10).Play(volume: 0.5f, group: SoundGroup.Of("Music/Room"));
        var duck = Snapshot.Parse("Music 0.2", null);
        duck.Enter(1);
        host.Run(0.5f, 0.1f);
        // Half way from 1 to 0.2. The sound in Music/Room is scaled by its parent group as well:
        // 0.5 times 0.6 is 0.3.
        Assert.Equal(0.6f, music.Volume, 3);
        Assert.Equal(0.3f, playback.WholeVolume, 3);
        new Snapshot((music, 1), (effects, 0)).Enter(2); // turns round half way, without a jump
        Assert.Equal(0.6f, music.Volume, 3);
        host.Run(1, 0.1f);
        // Half way again, now from 0.6 to 1, because the second snapshot starts from where the
        // first had got to.
        Assert.Equal(0.8f, music.Volume, 3);
        host.Run(1.5f, 0.1f);
        Assert.Equal((1, 0), (music.Volume, effects.Volume));
        Assert.False(Snapshot.TryParse("Music", null, out _));
    }

    [Fact]
    public void Of_many_equal_sounds_only_the_latest_are_heard_but_all_end()
    {
        using var host = new HeadlessHost();
        Sound coin = Silence(1);
        int ends = 0;
        Playback[] coins = new Playback[20];
        for (int i = 0; i < coins.Length; i++)
        {
            coins[i] = coin.Play();
            coins[i].Ended += () => ends++;
            if (i % 2 == 1) // two at a time
                host.Step(0.06f);
        }
        // Of two played at the same moment just the first is heard, and of the ten moments just
        // the latest eight. The drowned ones run on silently, so twenty ends still come.
        Assert.Equal([4, 6, 8, 10, 12, 14, 16, 18], from i in Enumerable.Range(0, 20) where !coins[i].IsDrowned select i);
        host.Run(1);
        Assert.Equal(20, ends);
    }

    [Fact]
    public void A_broken_file_is_named()
    {
        var error = Assert.Throws<AssetException>(() => Sound.Load("sounds/kit/tap.ogg", new MemoryStream("OggSnonsense"u8.ToArray())));
        Assert.StartsWith("sounds/kit/tap.ogg: ", error.Message);
        // Four bytes are too short for a header; this has to fail while loading, not when the
        // sound is first played.
        Assert.Throws<AssetException>(() => Sound.Load("a.wav", new MemoryStream("RIFF"u8.ToArray())));
    }
}
