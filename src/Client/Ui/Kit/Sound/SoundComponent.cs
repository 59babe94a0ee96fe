namespace Ridar;

/// <summary>Gives an object sounds for when it appears, is clicked and goes.</summary>
public sealed class SoundComponent : Component
{
    /// <summary>One of the clips is played, at its own volume, or all of them at full volume.</summary>
    public sealed class SoundEventData
    {
        [Field] public List<Sound> clips { get; set; } = [];

        /// <summary>By the position of the clip.</summary>
        [Field] public List<float> volumes { get; set; } = [];
        [Field] public bool required { get; set; } = true;
        [Field] public bool playAll { get; set; }

        internal bool IsSilent => !required || clips.Count == 0;

        internal void Play()
        {
            if (IsSilent)
                return;
            if (playAll)
                foreach (Sound clip in clips)
                    SoundPlayer.PlaySoundClip(clip);
            else
            {
                int chosen = Rng.Int(0, clips.Count);
                SoundPlayer.PlaySoundClip(clips[chosen], chosen < volumes.Count ? volumes[chosen] : 1);
            }
        }
    }

    [Field] public SoundEventData onStart { get; set; } = new();
    [Field] public SoundEventData onClick { get; set; } = new();
    [Field] public SoundEventData onDestroy { get; set; } = new();

    protected override void OnCreate()
    {
        if (onClick.IsSilent)
            return;
        if (Get<Button>() is { } button)
            button.Clicked += OnClick;
        if (Get<Toggle>() is { } toggle)
            toggle.Changed += on =>
            {
                if (on)
                    OnClick();
            };
    }

    protected override void Start()
    {
        if (!onStart.IsSilent)
            Game.WaitOneFrame(onStart.Play);
    }

    public void OnClick() => onClick.Play();

    protected override void OnDestroy() => onDestroy.Play();
}
