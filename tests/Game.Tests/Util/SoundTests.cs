/*
 * Tests effects, music and the lowering of music, mostly through Helpers, and reads the result
 * from the player classes. Effects depend on the audio table that the first test fills, and volume
 * changes are read after a second of host time.
 */
namespace GameTests;

public class SoundTests
{
    readonly HeadlessHost host = new();

    [Fact]
    public void Sounds_are_played_by_name_unless_switched_off()
    {
        Design.Table("audio", """
            {"1": {"name": "tap", "path": "kit/tap", "volume_override": 0}, "2": {"name": "coin", "path": "kit/coin", "volume_override": 0.5}}
            """);
        // An override of 0 means none, so tap plays at 1, while coin takes its 0.5.
        Assert.Equal((1, 0.5f, null), (Helpers.playSound("tap")?.Volume, Helpers.playSound("coin")?.Volume, Helpers.playSound("none")));
        Assert.Equal(("kit/coin", ""), (Helpers.getAudioPath(2), Helpers.getAudioPath(3)));
        SoundPlayer.Mute = true;
        Assert.Null(Helpers.playSound("tap"));
    }

    [Fact]
    public void Music_goes_on_until_there_is_other_music()
    {
        AllFeatures.Begin();
        Helpers.MusicStartNew("music/lobby");
        Sound? lobby = MusicPlayer.current;
        Assert.NotNull(lobby);
        Helpers.MusicStartNew("music/lobby");
        // Asking for the music that is already on keeps the same Sound.
        Assert.Same(lobby, MusicPlayer.current);
        Helpers.MusicStartNew("music/room");
        Assert.Same(Assets.Get<Sound>("music/room"), MusicPlayer.current);
        MusicPlayer.Mute = true;
        Helpers.MusicStartNew("music/lobby");
        Assert.Null(MusicPlayer.current);
    }

    [Fact]
    public void Music_is_low_until_the_last_window_that_wants_it_so_has_gone()
    {
        var music = SoundGroup.Of("Music");
        MusicDampenerComponent wheel = Scene.Add("wheel").Add<MusicDampenerComponent>(), prize = Scene.Add("prize").Add<MusicDampenerComponent>();
        host.Run(1);
        Assert.Equal(0.5f, music.Volume);
        wheel.Object.Destroy();
        host.Run(1);
        // One of two dampeners is left, so the volume has to stay at 0.5 until prize goes too.
        Assert.Equal(0.5f, music.Volume);
        prize.Object.Destroy();
        host.Run(1);
        Assert.Equal(1, music.Volume);
    }
}
