namespace Ridar;

/// <summary>
/// Makes the animations of the rig beside it steps of a sequence, and its events sounds, particles and calls. While tweens run
/// faster, so does what is played once.
/// </summary>
public sealed class AnimationSequenceSkeleton : Component
{
    public enum PlayType { PlayOnce = 0, PlayLoop = 1, PlayOnceAndReturnToCurrentLoop = 2 }

    /// <summary>What follows from a named moment of the rig's animations.</summary>
    public sealed class AnimationEvent
    {
        [Field] string name = "";
        [Field] Particles? particle;
        [Field] Sound? soundEffect;
        [Field] Call? eventActions;

        public Action? onEvent;

        public string Name => name;

        public void play(SceneObject on)
        {
            if (particle is { IsAlive: false })
                particle.Restart();
            SoundPlayer.PlaySoundClip(soundEffect);
            eventActions?.On(on);
            onEvent?.Invoke();
        }
    }

    [Field] List<AnimationEvent> _events = [];

    float _timeScale = 1;

    public RigPlayer skeleton => field ??= Get<RigPlayer>() ?? throw new InvalidOperationException($"'{Object.Path}' has no rig player.");

    public IReadOnlyDictionary<string, AnimationEvent> eventMap => field ??= _events.ToDictionary(static e => e.Name);

    /// <summary>A sequence that begins the animation and lasts as long as it does; a loop goes on behind it.</summary>
    public Sequence play(string anim, PlayType playType = PlayType.PlayOnce)
    {
        Sequence sequence = new Sequence().Owner(this).Append(() =>
        {
            if (playType == PlayType.PlayOnceAndReturnToCurrentLoop)
                skeleton.PlayAndReturn(anim);
            else
                skeleton.Play(anim, loop: playType == PlayType.PlayLoop);
        });
        return playType == PlayType.PlayLoop ? sequence : sequence.AppendInterval((skeleton.Rig?.Length(anim) ?? 0) / _timeScale);
    }

    public void setTimeScale(float timeScale) => _timeScale = timeScale;

    public void stopAllAnimations() => skeleton.Reset();

    public bool hasEvent(string eventName) => eventMap.ContainsKey(eventName);

    public void addEvent(string eventName, Action action)
    {
        if (Known(eventName) is { } known)
            known.onEvent += action;
    }

    public void removeEvent(string eventName, Action action)
    {
        if (Known(eventName) is { } known)
            known.onEvent -= action;
    }

    AnimationEvent? Known(string name)
    {
        if (eventMap.TryGetValue(name, out AnimationEvent? known))
            return known;
        Log.Warning($"There is no event name in skeleton object with name: {name}");
        return null;
    }

    void handleSkeletonEvent(string name)
    {
        if (eventMap.TryGetValue(name, out AnimationEvent? known))
            known.play(Object);
    }

    protected override void OnCreate() => _timeScale = skeleton.Speed;

    protected override void OnEnable() => skeleton.Happened += handleSkeletonEvent;

    protected override void OnDisable() => skeleton.Happened -= handleSkeletonEvent;

    protected override void Update() => skeleton.Speed = skeleton.IsLooping() ? _timeScale : _timeScale * Tweens.Speed;
}
