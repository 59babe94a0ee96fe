/*
 * Plays lists of music on a headless host and checks which piece is heard, how loud, and when it
 * changes. Tests ask MusicPlayer for a list, directly or through ContextMusic, windows and
 * dampeners, let time run, and read the sound source and the volume of its group. A change goes in
 * order: the old piece fades out, then the next starts and fades in, so the times given to Run
 * decide which side of the change is seen.
 */
using System.Text;

namespace GameTests;

public class MusicTests
{
    readonly HeadlessHost _host = new();
    readonly MusicPlayListDefinition _lobby, _room;

    public MusicTests()
    {
        AllFeatures.Begin();
        (_lobby, _room) = (Assets.Get<MusicPlayListDefinition>("music/lobby"), Assets.Get<MusicPlayListDefinition>("music/room"));
    }

    static MusicPlayer Player => MusicPlayer.Singleton;
    static SoundSource Source => Player.Get<SoundSource>()!;
    /// <summary>
    /// Fades are seen in the volume of this group, where 0.6 is the full level in these tests. The
    /// piece's own volume is on the source, and musicVolume on the player is a third one.
    /// </summary>
    static float Loudness => SoundGroup.Of("Music/Pieces").Volume;

    static MusicPlayListDefinition List(string text) => MusicPlayListDefinition.Load("list.json", new MemoryStream(Encoding.UTF8.GetBytes(text)));

    [Fact]
    public void Other_music_comes_when_the_old_has_faded()
    {
        Player.play(_lobby);
        _host.Run(3);
        Player.play(_lobby);
        Assert.Equal(3, Source.Position, 0.1f); // it just goes on
        Player.play(_room);
        _host.Run(0.4f);
        // The old piece is still set at 0.4 s, though nearly silent; the new one takes over only
        // after the fade and is at full level by 1.1 s.
        Assert.Same(_lobby[0].clip, Source.Sound);
        Assert.True(Loudness < 0.2f);
        _host.Run(0.7f);
        Assert.Equal((_room[0].clip, 0.6f), (Source.Sound, Loudness));
    }

    [Fact]
    public void Who_comes_back_while_the_music_fades_hears_it_again()
    {
        Player.play(_lobby);
        _host.Run(1);
        Player.play(_room);
        _host.Run(0.2f);
        Player.play(_lobby);
        _host.Run(1);
        // Coming back after 0.2 s of fading does not resume the old piece: the list starts again
        // with its next one.
        Assert.Equal((_lobby[1].clip, 0.6f, true), (Source.Sound, Loudness, Source.IsPlaying)); // another piece of it
        Player.stopMusic();
        _host.Run(1);
        Assert.Equal(0, Loudness);
        Player.play(_lobby);
        _host.Run(1);
        Assert.Equal(0.6f, Loudness);
    }

    [Fact]
    public void A_piece_fades_in_and_fades_where_another_follows()
    {
        Player.play(_lobby);
        _host.Step();
        Assert.True(Loudness < 0.1f);
        _host.Run(1);
        Assert.Equal(0.6f, Loudness);
        // Placed 0.6 s before the end, so that after 0.5 s the piece still plays but has been
        // faded down for the one that follows.
        Source.Position = _lobby[0].clip!.Length - 0.6f;
        _host.Run(0.5f);
        Assert.Equal((_lobby[0].clip, true), (Source.Sound, Loudness < 0.2f));
        _host.Run(1);
        Assert.Equal((_lobby[1].clip, 0.6f), (Source.Sound, Loudness));
    }

    [Fact]
    public void A_change_as_a_piece_ends_begins_the_next_once()
    {
        Player.play(_lobby);
        _host.Run(1);
        // With 0.2 s left, the piece ends by itself in the middle of the fade. Neither the rest of
        // the lobby list nor the room may start then, hence the silence at 0.45 s.
        Source.Position = _lobby[0].clip!.Length - 0.2f;
        Player.play(_room);
        _host.Run(0.45f);
        Assert.False(Source.IsPlaying);
        _host.Run(1);
        Assert.Equal((_room[0].clip, 0.6f), (Source.Sound, Loudness));
    }

    [Fact]
    public void The_lobby_begins_with_another_piece_each_time()
    {
        List<Sound?> heard = [];
        for (int i = 0; i < 3; i++)
        {
            Player.play(_lobby);
            _host.Run(1);
            heard.Add(Source.Sound);
            Player.play(_lobby); // it goes on, whichever of them it is
            Assert.Same(heard[^1], Source.Sound);
            Player.play(_room);
            _host.Run(1);
        }
        // The list remembers where it was between visits and goes back to the first piece after
        // the second.
        Assert.Equal([_lobby[0].clip, _lobby[1].clip, _lobby[0].clip], heard);
    }

    [Fact]
    public void Pieces_of_a_list_follow_one_another_at_their_own_speed()
    {
        MusicPlayListDefinition list = List("""{"tracks": [{"clip": "kit/win", "pitchPercent": 2}, {"clip": "kit/coin", "loop": true}]}""");
        Player.play(list);
        // At a pitch of 2 a piece lasts half its length: 0.1 s before that it still plays, 0.1 s
        // after it the second has begun.
        _host.Run(list[0].clip!.Length / 2 - 0.1f);
        Assert.Same(list[0].clip, Source.Sound);
        _host.Run(0.2f);
        Assert.Same(list[1].clip, Source.Sound);
        _host.Run(2);
        Assert.Equal((list[1].clip, true), (Source.Sound, Source.IsPlaying));
        // An empty list must be playable without an exception, whereas a text that is not an
        // object with tracks is refused on loading.
        Player.play(List("""{"tracks": []}"""));
        _host.Run(1);
        Assert.Throws<AssetException>(() => List("[]"));
    }

    [Fact]
    public void Nothing_is_heard_while_it_is_switched_off_or_an_advertisement_plays()
    {
        MusicPlayer.Mute = true;
        Helpers.MusicStartNew("music/room");
        Player.play(_lobby);
        Assert.False(MusicPlayer.IsPlaying);
        MusicPlayer.Mute = false;
        // What is asked for while muted is remembered, and the last request counts: the lobby, not
        // the room.
        Assert.Equal((true, _lobby), (MusicPlayer.IsPlaying, Player.currentPlaylist));
        MusicPlayer.AdPause = true;
        Player.play(_room);
        _host.Run(1);
        Assert.False(MusicPlayer.IsPlaying);
        MusicPlayer.AdPause = false;
        // The room starts as soon as the pause ends, with no step in between.
        Assert.Equal((true, _room[0].clip), (MusicPlayer.IsPlaying, Source.Sound));
    }

    [Fact]
    public void Screens_lay_their_music_over_that_of_the_context()
    {
        var context = Scene.Add("context").Add<ContextMusic>();
        context.updatePlaylist(_lobby);
        context.pushContextOverride(_room);
        Assert.Same(_room, Player.currentPlaylist);
        context.pushContextOverride(_lobby);
        // Takes the upper lobby off without starting the room beneath it, so the player stays with
        // the lobby.
        context.popContextOverride(startIfNotPlaying: false);
        Assert.Same(_lobby, Player.currentPlaylist);
        context.popContextOverride();
        // One pop more than there were pushes: the list of the context itself must stay.
        context.popContextOverride();
        Assert.Equal((_lobby, _lobby), (Player.currentPlaylist, context.playListDefinition));
    }

    [Fact]
    public void The_music_of_a_window_comes_back_when_those_over_it_have_gone()
    {
        Scene.Add("context").Add<ContextMusic>().updatePlaylist(_lobby);
        Scene.Add("Game").Add<CanvasManager>();
        // Windows come from a template so that _music is filled in from markup.
        MonoModal Open(string music) => Template.Load("templates/test.xml", new MemoryStream(Encoding.UTF8.GetBytes(
            $"""<template><object name="window"><MonoModal _music="{music}"/></object></template>"""))).Create(Scene.Root).Get<MonoModal>()!;
        MonoModal[] windows = [Open("music/room"), Open("music/map"), Open("music/room")];
        foreach (MonoModal window in windows)
            window.make();
        windows[1].close();
        _host.Step();
        // The closed window lay in the middle, so the music of the top one goes on. When that
        // closes too, the music falls to the first window, not to the closed one's map.
        Assert.Same(_room, Player.currentPlaylist);
        windows[2].close();
        _host.Step();
        Assert.Same(_room, Player.currentPlaylist);
        Player.adjustMusicVolume(0.5f);
        _host.Run(2);
        Assert.Equal(_room[0].volume / 2, Source.Volume, 0.01f);
    }

    [Fact]
    public void Music_is_low_until_the_last_window_that_wants_it_so_has_gone()
    {
        Player.play(_lobby);
        MusicDampenerComponent wheel = Scene.Add("wheel").Add<MusicDampenerComponent>(), prize = Scene.Add("prize").Add<MusicDampenerComponent>();
        _host.Run(1);
        // Two dampeners lower the volume once, to 0.5 and not to 0.25.
        Assert.Equal(0.5f, Player.musicVolume);
        wheel.Object.Destroy();
        _host.Run(1);
        Assert.Equal(0.5f, Player.musicVolume);
        prize.Object.Destroy();
        _host.Run(1);
        Assert.Equal(1, Player.musicVolume);
        Player.adjustMusicVolumeForDuration(0.3f, 2);
        _host.Run(1);
        Assert.Equal(0.3f, Player.musicVolume);
        // After 2.1 s the two seconds are over and the volume returns by itself.
        _host.Run(1.1f);
        Assert.Equal(1, Player.musicVolume);
    }
}
