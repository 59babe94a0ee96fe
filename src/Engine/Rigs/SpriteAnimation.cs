namespace Engine;

/// <summary>Shows pictures one after another on the image of its object.</summary>
public sealed class SpriteAnimation : Component
{
    Playhead? head;
    Action? ended;

    [Field] public List<Picture> Frames { get; set; } = [];

    /// <summary>Pictures a second.</summary>
    [Field] public float Rate { get; set; } = 12;

    [Field] public bool Loops { get; set; } = true;

    [Field] public bool PlaysAtStart { get; set; } = true;

    /// <summary>Nothing plays. One that loops is never done.</summary>
    public bool IsDone => head is null or { IsDone: true };

    /// <summary>Plays from the first picture on.</summary>
    /// <param name="ended">Called once when the last picture was shown for its time.</param>
    public void Play(Action? ended = null)
    {
        this.ended = ended;
        head = new(Frames.Count / Rate, Loops, []);
        Show(0);
    }

    /// <summary>Leaves the present picture.</summary>
    public void Stop() => (head, ended) = (null, null);

    protected override void OnCreate()
    {
        if (PlaysAtStart && head == null)
            Play();
    }

    protected override void Update()
    {
        if (head is not { IsDone: false } now)
            return;
        float left = Clock.Delta;
        while (now.Go(ref left, out _)) { }
        Show(now.Time);
        if (now.IsDone && ended is { } end)
        {
            ended = null;
            Guard.Run(end);
        }
    }

    void Show(float time)
    {
        if (Frames.Count > 0 && Get<Image>() is { } image)
            image.Picture = Frames[Math.Min((int)(time * Rate + 0.001f), Frames.Count - 1)];
    }
}
