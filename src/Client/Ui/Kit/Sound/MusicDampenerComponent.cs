namespace Ridar;

/// <summary>Lowers the music while its window is open. Of several, the one that wants it lowest is heeded.</summary>
public sealed class MusicDampenerComponent : Component
{
    static readonly List<MusicDampenerComponent> _dampening = [];

    static MusicDampenerComponent() => Statics.OnReset(_dampening.Clear);

    [Field] float _volumeDampeningLevel = 0.5f;
    [Field] float _fadeLength = 0.2f;
    [Field] bool _playOnStart = true;

    public void adjustMusicVolume(bool dampen)
    {
        _dampening.Remove(this);
        if (dampen)
            _dampening.Add(this);
        if (!MusicPlayer.Mute)
            MusicPlayer.Singleton.adjustMusicVolume(_dampening.Count == 0 ? 1 : _dampening.Min(static one => one._volumeDampeningLevel), _fadeLength);
    }

    protected override void Start() => adjustMusicVolume(_playOnStart);

    protected override void OnDestroy() => adjustMusicVolume(false);
}
