namespace Ridar;

/// <summary>Makes pictures that follow each other steps of a sequence.</summary>
public sealed class AnimationSequenceSprites : Component
{
    public sealed class SpriteAnimation
    {
        [Field] List<Picture> _frames = [];

        /// <summary>Seconds for all of them.</summary>
        [Field] float _duration = 1;

        public IReadOnlyList<Picture> frames => _frames;
        public float duration => _duration;
    }

    [Field] Image _targetImage;
    [Field] Dictionary<string, SpriteAnimation> _spriteAnimations = [];

    /// <summary>Plays this one from the start, over and over.</summary>
    [Field] string _playLoopOnAwakeKey = "";

    /// <summary>Seconds for which the last picture stays longer.</summary>
    [Field] float _endDelay;

    public Image targetImage => _targetImage;

    /// <summary>Lasts as long as the animation, and calls back then; empty when there is none of that name.</summary>
    public Sequence play(string key, Action? callback = null)
    {
        Sequence sequence = new Sequence().Owner(this);
        if (Find(key) is not { } animation)
            return sequence;
        foreach (Picture frame in animation.frames)
            sequence.Append(() =>
            {
                if (Exists(_targetImage))
                    _targetImage.Picture = frame;
            }).AppendInterval(animation.duration / animation.frames.Count);
        return sequence.AppendInterval(_endDelay).Append(callback);
    }

    public float getSpriteAnimatationDuration(string key) => Find(key)?.duration ?? 0;

    protected override void OnCreate()
    {
        if (_playLoopOnAwakeKey.Length > 0)
            play(_playLoopOnAwakeKey).Loops(-1);
    }

    SpriteAnimation? Find(string key)
    {
        if (_spriteAnimations.TryGetValue(key, out SpriteAnimation? found))
            return found;
        Log.Warning($"Animation Key {key} not found on {Object.Name}");
        return null;
    }
}
