namespace Ridar;

/// <summary>Gives an object lists of sounds for when it appears, is clicked and goes, and some to be played by number.</summary>
public sealed class SoundEffectPlayer : Component
{
    public sealed class SoundEventData
    {
        [Field] public List<Sound> clips { get; set; } = [];

        /// <summary>By the position of the clip; for one that comes again, by its first.</summary>
        [Field] public List<float> volumes { get; set; } = [];
        [Field] public bool required { get; set; } = true;
    }

    [Field] List<SoundEventData> _onStartSoundEffects = [];
    [Field] List<SoundEventData> _onClickSoundEffects = [];
    [Field] List<SoundEventData> _onDestroySoundEffects = [];
    [Field] List<SoundEventData> _soundCache = [];

    protected override void OnCreate()
    {
        if (_onClickSoundEffects.Count > 0 && Get<Button>() is { } button)
            button.Clicked += OnClick;
    }

    protected override void Start() => playSoundList(_onStartSoundEffects);

    protected override void OnDestroy() => playSoundList(_onDestroySoundEffects);

    public void OnClick() => playSoundList(_onClickSoundEffects);

    public void playSoundList(IReadOnlyList<SoundEventData> list)
    {
        foreach (SoundEventData entry in list)
            soundData(entry);
    }

    /// <summary>In the next frame, so that it is also heard of what goes.</summary>
    public void soundData(SoundEventData entry)
    {
        if (entry.required)
            Game.WaitOneFrame(() =>
            {
                foreach (Sound clip in entry.clips)
                    SoundPlayer.PlaySoundClip(clip, entry.clips.IndexOf(clip) is var first && first < entry.volumes.Count ? entry.volumes[first] : 1);
            });
    }

    public void playSoundFromCache(int index)
    {
        if (index >= 0 && index < _soundCache.Count)
            soundData(_soundCache[index]);
    }
}
