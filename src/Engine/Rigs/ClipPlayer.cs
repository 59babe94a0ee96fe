namespace Engine;

/// <summary>Plays clips, which change its object and everything below it.</summary>
public sealed class ClipPlayer : Component
{
    ClipTarget[] _targets = [];
    Playhead? _head;
    Action? _ended;

    /// <summary>Clips by the names that <see cref="Play(string, Action?)"/> takes.</summary>
    [Field] public Dictionary<string, Clip> Clips { get; set; } = [];

    /// <summary>The clip that plays when the object comes into view, and again whenever it does.</summary>
    [Field] public Clip? First { get; set; }

    [Field] public float Speed { get; set; } = 1;

    /// <summary>A named moment of a clip has come.</summary>
    public event Action<string>? Happened;

    /// <summary>The clip that plays or has played last.</summary>
    public Clip? Clip { get; private set; }

    /// <summary>Seconds since the start of the clip.</summary>
    public float Time => _head?.Time ?? 0;

    /// <summary>Nothing plays. A clip that loops is never done.</summary>
    public bool IsDone => _head is null or { IsDone: true };

    /// <summary>Plays one of the named clips from its start. False when there is none of that name.</summary>
    /// <param name="ended">Called once when it has come to its end, but not when something else was played before.</param>
    public bool Play(string name, Action? ended = null)
    {
        if (!Clips.TryGetValue(name, out Clip? clip))
            return false;
        Play(clip, ended);
        return true;
    }

    public void Play(Clip clip, Action? ended = null)
    {
        Clip = clip;
        this._ended = ended;
        _head = new(clip.Length, clip.Loops, clip.Events);
        _targets = clip.Bind(Object);
        Show(0);
    }

    /// <summary>Leaves everything as it is now.</summary>
    public void Stop() => (_head, _ended) = (null, null);

    /// <summary>Shows one moment of a clip, and plays nothing.</summary>
    public void Sample(Clip clip, float time)
    {
        Stop();
        if (clip != Clip)
            _targets = clip.Bind(Object);
        Clip = clip;
        Show(time);
    }

    void Show(float time)
    {
        foreach (ClipTarget target in _targets)
            target.Set(time);
    }

    protected override void OnEnable()
    {
        if (First != null && IsDone && (Clip == null || Clip == First))
            Play(First);
    }

    protected override void Update()
    {
        if (_head is not { IsDone: false } now)
            return;
        float left = Clock.Delta * Speed;
        while (now.Go(ref left, out string? happened))
        {
            Show(now.Time);
            if (happened != null)
                Guard.Run(Happened, happened);
            else if (now.IsDone && _ended is { } end)
            {
                _ended = null;
                Guard.Run(end);
            }
            if (_head != now)
                return; // that has started something else
        }
        Show(now.Time);
    }
}
