using MusicTrack = Ridar.MusicPlayListDefinition.MusicTrack;

namespace Ridar;

/// <summary>Plays one list of music at a time. Another one takes its place gently.</summary>
public sealed class MusicPlayer : Lasting<MusicPlayer>
{
    const string MutePreference = "musicMute";

    /// <summary>Whose volume and pitch the music has.</summary>
    [Field] SoundGroup mixerGroup;
    [Field] Snapshot _musicOn, _musicOff;

    SoundSource _audioSource = null!;
    int _currentTrack;

    /// <summary>How much of its own volume a piece has.</summary>
    float _level = 1;
    bool _adPause, _musicStopped, _isEnding;
    Sequence _volumeChange;

    /// <summary>The last change to another list, while the old one fades; 0 when there is none.</summary>
    int _change, _changes;

    /// <summary>What was last heard of each list.</summary>
    readonly Dictionary<MusicPlayListDefinition, int> _heard = [];

    public static MusicPlayer Singleton => SingletonExists ? Instance! : throw new InvalidOperationException("No MusicPlayer Exists!");

    public static bool SingletonExists => Exists(Instance);

    public static bool Mute
    {
        get => !SingletonExists || Singleton.muted;
        set
        {
            if (SingletonExists)
                Singleton.muted = value;
        }
    }

    /// <summary>Silent while an advertisement plays.</summary>
    public static bool AdPause
    {
        get => !SingletonExists || Singleton.adPause;
        set
        {
            if (SingletonExists)
                Singleton.adPause = value;
        }
    }

    public static bool IsPlaying => SingletonExists && Singleton.isPlaying;

    public MusicPlayListDefinition? currentPlaylist { get; private set; }

    /// <summary>From 0 to 1, the volume that each piece has of its own.</summary>
    public float musicVolume
    {
        get => _level;
        private set
        {
            _level = value;
            _audioSource.Volume = value * (Track?.volume ?? 1);
        }
    }

    public bool isPlaying => _audioSource.IsPlaying;

    public bool muted
    {
        get => Preferences.Get(MutePreference, 0) == 1;
        set
        {
            if (value == muted)
                return;
            Preferences.Set(MutePreference, value ? 1 : 0);
            if (value)
                _audioSource.Stop();
            else
                transitionMusicOn();
        }
    }

    public bool adPause
    {
        get => _adPause;
        set
        {
            _adPause = value;
            if (value)
                _audioSource.Stop();
            else if (!isPlaying)
                transitionMusicOn();
        }
    }

    MusicTrack? Track => currentPlaylist is { trackCount: > 0 } list ? list[Math.Max(0, _currentTrack)] : null;

    protected override void Settle()
    {
        _audioSource = Object.GetOrAdd<SoundSource>();
        _audioSource.Group = mixerGroup;
        _audioSource.Ended += () =>
        {
            if (_change == 0) // or else the other list begins in a moment
                playNextTrack();
        };
        Game.OnAfterSceneReload += handleContextUpdate;
    }

    protected override void OnDestroy() => Game.OnAfterSceneReload -= handleContextUpdate;

    /// <summary>A piece that others follow fades at its end: it was made to run on into its own start.</summary>
    protected override void Update()
    {
        if (_isEnding || !isPlaying || _audioSource.Loops || Track is not { } track || _audioSource.Sound!.Length - _audioSource.Position > track.fadeOutTime * track.pitchPercent)
            return;
        _isEnding = true;
        transitionMusicOff();
    }

    void handleContextUpdate() => adPause = false;

    /// <summary>Changes to another list. One that begins with what plays already just goes on; with none, nothing follows that.</summary>
    public void play(MusicPlayListDefinition? playList)
    {
        bool wasLeaving = _musicStopped || _change != 0;
        int playing = playList?.BeginsWith(_audioSource.Sound) ?? -1;
        bool goesOn = playing >= 0;
        (currentPlaylist, _currentTrack, _change) = (playList, Math.Max(0, playing), 0);
        if (goesOn && !wasLeaving)
            return;
        _musicStopped = false;
        if (playList == null)
            _audioSource.Loops = false;
        else if (goesOn)
            transitionMusicOn();
        else if (_audioSource.Sound == null)
            Begin();
        else
            Change(playList);
    }

    void Change(MusicPlayListDefinition playList)
    {
        transitionMusicOff();
        int change = _change = ++_changes;
        Game.DelayedCallback(() =>
        {
            if (_change != change)
                return; // another one was wanted meanwhile
            _change = 0;
            transitionMusicOn();
        }, playList.trackCount > 0 ? playList[0].fadeOutTime : 0);
    }

    public void stopMusic()
    {
        _musicStopped = true;
        transitionMusicOff();
    }

    void transitionMusicOn()
    {
        if (muted)
            return;
        if (currentPlaylist == null)
        {
            Context.Get<MusicPlayList>()?.initialize();
            return;
        }
        Begin();
    }

    void transitionMusicOff()
    {
        if (currentPlaylist != null)
            _musicOff.Enter(Track?.fadeOutTime ?? 0);
    }

    void Begin()
    {
        _currentTrack = currentPlaylist is { turns: true } list ? _heard.GetValueOrDefault(list, -1) : -1;
        playNextTrack();
    }

    void playNextTrack()
    {
        if (currentPlaylist is not { trackCount: > 0 and var count } list)
            return;
        if (list.shuffle)
            _currentTrack = Rng.Int(0, count);
        else if (_currentTrack < 0 || !list[_currentTrack].loop)
            _currentTrack = (_currentTrack + 1) % count;
        MusicTrack track = list[_currentTrack];
        if (track.loadable)
            RemoteAudioLoader.LoadClip(track.onClipLoaded, track.loadClipFrom, diskCache: true);
        else if (track.playableClip != null)
            play(track);
    }

    /// <summary>The clip of a track has arrived.</summary>
    public static void TrackReady(MusicTrack musicTrack)
    {
        if (SingletonExists)
            Singleton.trackReady(musicTrack);
    }

    void trackReady(MusicTrack musicTrack)
    {
        if (musicTrack == Track)
            play(musicTrack);
    }

    void play(MusicTrack track)
    {
        _audioSource.Sound = track.playableClip;
        if (muted || _adPause)
            return;
        mixerGroup.Pitch = track.pitchPercent;
        _audioSource.Loops = currentPlaylist!.trackCount == 1 || track.loop && !currentPlaylist.shuffle; // so that no gap is heard
        _audioSource.Volume = track.volume * _level;
        _audioSource.Play();
        _heard[currentPlaylist] = _currentTrack;
        _isEnding = false;
        if (_musicStopped)
            return;
        _musicOff.Enter();
        _musicOn.Enter(track.fadeInTime);
    }

    public Sequence adjustMusicVolume(float volume, float adjustDuration = 0)
    {
        _volumeChange.Kill();
        return _volumeChange = VolumeTo(volume, adjustDuration);
    }

    /// <summary>For that long, and then back to what it was, or to full volume.</summary>
    public Sequence adjustMusicVolumeForDuration(float volume, float duration, float startFadeDuration = 0, float endFadeDuration = 0, bool resetToDefault = true)
    {
        float after = resetToDefault ? 1 : musicVolume;
        _volumeChange.Kill();
        return _volumeChange = new Sequence().Owner(this).AppendInterval(duration).Insert(0, VolumeTo(volume, startFadeDuration)).Append(VolumeTo(after, endFadeDuration));
    }

    Sequence VolumeTo(float volume, float seconds)
    {
        Sequence sequence = new Sequence().Owner(this);
        return seconds > 0
            ? sequence.Append(Tween.To(this, static player => player.musicVolume, static (player, to) => player.musicVolume = to, volume, seconds))
            : sequence.Append(() => musicVolume = volume);
    }
}
