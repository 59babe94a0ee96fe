/*
 * Checks how sounds and voices are started, limited, muted, faded and reported as over, and how a
 * SoundComponent ties them to the life of an object. The constructor starts the features and loads
 * two sounds, and xUnit makes a new instance for each test. Most tests start something and then
 * look at the sources below the SoundPlayer to see what is playing. Fades and callbacks need time,
 * which passes in _host.Run.
 */
namespace GameTests;

public class SoundTests
{
    readonly HeadlessHost _host = new();
    readonly Sound _tap, _win;

    public SoundTests()
    {
        AllFeatures.Begin();
        (_tap, _win) = (Assets.Get<Sound>("kit/tap"), Assets.Get<Sound>("kit/win"));
    }

    /// <summary>
    /// The tree is searched anew at each use, so sources made since the last look are included.
    /// </summary>
    static IEnumerable<SoundSource> Sources => SoundPlayer.Singleton!.Object.GetAllBelow<SoundSource>();

    [Fact]
    public void Sounds_are_played_by_name_unless_switched_off()
    {
        Design.Table("audio", """
            {"1": {"name": "tap", "path": "kit/tap", "volume_override": 0}, "2": {"name": "coin", "path": "kit/coin", "volume_override": 0.5}}
            """);
        // An override of 0 counts as none and gives the full volume of 1, while 0.5 is taken as it
        // stands. An unknown name gives null instead of throwing.
        Assert.Equal((1, 0.5f, null), (Helpers.playSound("tap")?.Volume, Helpers.playSound("coin")?.Volume, Helpers.playSound("none")));
        Assert.Equal(("kit/coin", ""), (Helpers.getAudioPath(2), Helpers.getAudioPath(3)));
        SoundPlayer.Mute = true;
        Assert.Null(Helpers.playSound("tap"));
        Assert.Contains(Sources, source => source.IsPlaying); // what was begun goes on
    }

    [Fact]
    public void Only_forced_sounds_get_a_source_when_all_are_playing()
    {
        // Twenty-four sounds get a source each. The next plain request gets null, and forcePlay is
        // what still gets one.
        SoundSource[] playing = [.. Enumerable.Range(0, 24).Select(_ => SoundPlayer.PlaySoundClip(_win)!)];
        Assert.Equal(24, playing.Distinct().Count());
        Assert.Null(SoundPlayer.PlaySoundClip(_win));
        Assert.NotNull(SoundPlayer.PlaySoundClip(_win, forcePlay: true));
        // Stopping fades the sounds out, and a fading source is still taken. After 0.3 seconds one
        // of the same 24 serves the next sound.
        SoundPlayer.StopSound(_win);
        Assert.Null(SoundPlayer.PlaySoundClip(_tap)); // while they fade
        _host.Run(0.3f);
        Assert.Contains(SoundPlayer.PlaySoundClip(_tap), playing);
    }

    [Fact]
    public void Who_waits_for_a_sound_is_called_once_heard_or_not()
    {
        List<string> over = [];
        // At double pitch the sound is over after half its length, which is why the first wait
        // below is half a length and a little more.
        SoundPlayer.PlaySoundClip(_win, pitch: 2, callback: () => over.Add("quick"));
        SoundPlayer.PlaySound("kit/none", callback: () => over.Add("missing"));
        SoundPlayer.PlaySoundFromKey("none", callback: () => over.Add("no key"));
        // Set after the quick sound has begun, which still plays to its end and reports.
        SoundPlayer.Mute = VoicePlayer.Mute = true;
        SoundPlayer.PlaySoundClip(_win, callback: () => over.Add("muted"));
        VoicePlayer.PlayVoice("none", callback: () => over.Add("muted voice"));
        _host.Run(_win.Length / 2 + 0.1f);
        // Sounds that can't be found report before the quick one ends. The muted ones haven't
        // reported yet: they do so during the next wait, which brings the count to five.
        Assert.Equal(["missing", "no key", "quick"], over);
        _host.Run(_win.Length);
        Assert.Equal(5, over.Count);
    }

    /// <summary>
    /// A path may be plain or a JSON array that names a bundle, with its inner part as text or as
    /// an array. The last case is cut off in the middle of the JSON and must end in silence, not in
    /// an exception.
    /// </summary>
    [Theory]
    [InlineData("kit/tap", "kit/tap")]
    [InlineData("""["bundle","[\"effects\",\"boom\"]"]""", null)] // of a bundle that isn't there
    [InlineData("""["bundle",["effects","boom"]]""", null)]
    [InlineData("""["bundle",""", null)]
    public void A_table_names_sounds(string path, string? heard)
    {
        TypeSelect.Singleton.register("sound_effects", new("sound_effects", new() { ["1"] = new Map { ["name"] = "a", ["path"] = path } }, null));
        SoundPlayer.PlaySoundFromKey("a");
        // The name loses its extension and then its leading "sounds/", so "sounds/kit/tap" with
        // any extension becomes "kit/tap". If nothing plays, the result is null.
        Assert.Equal(heard, Sources.FirstOrDefault(static source => source.IsPlaying)?.Sound?.Name is { } name ? Path.ChangeExtension(name, null)["sounds/".Length..] : null);
    }

    [Fact]
    public void The_tables_of_the_game_name_sounds_that_there_are()
    {
        string[] paths = [.. Design.Rows("sound_effects").Select(static sound => sound.Row["path"]!.ToString()!)];
        // Assert.All passes on an empty list, so this keeps a table without rows from looking like
        // a success.
        Assert.NotEmpty(paths);
        Assert.All(paths, static path => Assert.True(Assets.Has<Sound>(path), path));
    }

    [Fact]
    public void Ridar_calls_every_ball_and_all_else_is_quieter_meanwhile()
    {
        // Five letters and 75 balls make 80 recordings for each language, with names such as "B"
        // and "7-1".
        foreach (string language in (string[])["en", "de"])
            Assert.All("BINGO".Select(static letter => $"{letter}").Concat(Enumerable.Range(1, 75).Select(static ball => $"{ball}-1")),
                line => Assert.True(Assets.Has<Sound>($"voices/voices_new_{language}/{line}"), line));
        var music = SoundGroup.Of("Music");
        RidarVoice.Say("B", "7-1");
        _host.Run(0.3f);
        // The music drops from 0.7 to 0.24 while the voice speaks and must be back when the call
        // is over.
        Assert.Equal(0.24f, music.Volume);
        Assert.Contains(Sources, static source => source is { IsPlaying: true, Group.Name: "Voices" });
        _host.Run(2);
        Assert.Equal(0.7f, music.Volume);
    }

    [Fact]
    public void A_line_that_is_missing_is_a_chime()
    {
        VoicePlayer.PlayVoice("voices/none");
        Assert.Contains(Sources, static source => source.IsPlaying && source.Sound == Assets.Get<Sound>("kit/chime"));
    }

    [Fact]
    public void An_object_sounds_when_it_comes_is_switched_on_and_goes()
    {
        var toggle = new SceneObject("toggle");
        Toggle switched = toggle.Add<Toggle>();
        toggle.Add<SoundComponent>(c =>
        {
            (c.onStart.clips, c.onClick.clips, c.onDestroy.clips) = ([_tap], [_win, _win], [_tap]);
            (c.onClick.volumes, c.onDestroy.playAll, c.onDestroy.volumes) = ([0.2f, 0.2f], true, [0.3f]);
        });
        // The component is set up before the object joins the scene, so its start sound finds its
        // clips. It is not heard at once but after a little time.
        toggle.SetParent(Scene.Root);
        Assert.Equal([], Heard());
        _host.Run(0.07f);
        Assert.Equal([1], Heard());
        switched.IsOn = true;
        switched.IsOn = false;
        // Switching on sounds and switching off doesn't. Of the two clips one is played, since
        // playAll isn't set for clicks.
        Assert.Equal([0.2f], Heard());
        toggle.Destroy();
        _host.Run(0.04f);
        // The sound outlives the object that was destroyed. With playAll set it is heard at 1,
        // although volumes holds 0.3.
        Assert.Equal([1], Heard());

        // Stops what it finds, so that each call tells of the sounds begun since the one before.
        // The sources are copied to an array first, because stopping them changes what the query
        // would yield.
        float[] Heard()
        {
            SoundSource[] playing = [.. Sources.Where(static source => source.IsPlaying)];
            foreach (SoundSource source in playing)
                source.Stop();
            return [.. playing.Select(static source => source.Volume)];
        }
    }
}
