using System.Buffers;
using System.Numerics;

namespace Engine;

/// <summary>
/// Many small pictures that are thrown and fall: confetti, sparkles, coins. They begin in the object's rectangle, so it can
/// be moved, turned and resized while they fly.
/// </summary>
public sealed partial class Particles : Graphic
{
    const int TableLength = 32;

    Particle[] _all = [];
    int _count;
    float _time, _due;
    bool _isEmitting;
    Vector2 _lastPlace;
    Fill? _colorOverLife;
    readonly Color[] _colorTable = new Color[TableLength];

    public Particles() => CatchesPointer = false;

    /// <summary>Each particle takes one of them.</summary>
    [Field] public List<Picture> Pictures { get; set; } = [];

    [Field] public bool PlaysAtStart { get; set; } = true;

    /// <summary>Seconds before the first particle comes.</summary>
    [Field] public float Delay { get; set; }

    /// <summary>Seconds in which particles come.</summary>
    [Field] public float Duration { get; set => field = MathF.Max(value, 0.01f); } = 1;

    /// <summary>Begin again after that time.</summary>
    [Field] public bool Loops { get; set; }

    /// <summary>Particles in a second.</summary>
    [Field] public float Rate { get; set; }

    /// <summary>Particles for each 100 units that the object moves, where they stay behind in the world.</summary>
    [Field] public float RateOverWay { get; set; }

    [Field] public List<Burst> Bursts { get; set; } = [];

    /// <summary>No more than this many at a time.</summary>
    [Field] public int Most { get; set; } = 500;

    [Field] public ParticleArea Area { get; set; }

    /// <summary>Where they fly: 0 to the right, 90 up.</summary>
    [Field] public float Direction { get; set; } = 90;

    /// <summary>The whole angle within which they vary from it; 360 for all around.</summary>
    [Field] public float Spread { get; set; } = 360;

    /// <summary>Fly away from the middle of the rectangle instead.</summary>
    [Field] public bool Outwards { get; set; }

    [Field] public Between Life { get; set; } = 1;

    /// <summary>Units in a second.</summary>
    [Field] public Between Speed { get; set; } = 300;

    [Field] public Vector2 Gravity { get; set; }

    /// <summary>The share of their speed that they would lose in a second, were it not for getting slower: 0 none, 3 much.</summary>
    [Field] public float Drag { get; set; }

    /// <summary>The height of the picture in units.</summary>
    [Field] public Between Size { get; set; } = 24;

    /// <summary>A factor over the life from 0 to 1.</summary>
    [Field] public Curve? SizeOverLife { get; set; }

    [Field] public Between Angle { get; set; }

    /// <summary>Degrees in a second, in either direction.</summary>
    [Field] public Between Spin { get; set; }

    /// <summary>Degrees in a second around their own width, as paper tumbles.</summary>
    [Field] public Between Tumble { get; set; }

    /// <summary>Each particle takes one of them.</summary>
    [Field] public List<Color> Colors { get; set; } = [];

    /// <summary>Multiplies in over the life: "#fff #fff@0.7 #fff0" fades out at the end.</summary>
    [Field]
    public Fill? ColorOverLife
    {
        get => _colorOverLife;
        set
        {
            _colorOverLife = value;
            for (int i = 0; i < TableLength; i++)
                _colorTable[i] = value?.At(i / (TableLength - 1f)) ?? Color.White;
        }
    }

    /// <summary>Adds its light to what lies behind.</summary>
    [Field] public bool Glows { get; set; }

    /// <summary>Particles stay where they are in the world when the object moves.</summary>
    [Field] public bool InWorld { get; set; }

    /// <summary>Time stands still for the particles.</summary>
    public bool IsPaused { get; set; }

    public int Count => _count;

    /// <summary>Some are there, or will come.</summary>
    public bool IsAlive => _count > 0 || _isEmitting;

    /// <summary>Removes all particles and begins from time 0.</summary>
    public void Restart()
    {
        Clear();
        Play();
    }

    /// <summary>Begins from time 0, beside the particles that are still there.</summary>
    public void Play()
    {
        _time = -Delay;
        _due = 0;
        _lastPlace = Place;
        _isEmitting = true;
        IsPaused = false;
    }

    /// <summary>No more come; those that are there live on.</summary>
    public void Stop() => _isEmitting = false;

    /// <summary>No more come, and none are left.</summary>
    public void Clear()
    {
        Stop();
        _count = 0;
    }

    Vector2 Place => new(Object.WorldPosition.X, Object.WorldPosition.Y);

    protected override void OnEnable()
    {
        if (PlaysAtStart)
            Restart();
    }

    protected override void OnDisable()
    {
        Clear();
        Release();
    }

    protected override void Update()
    {
        if (IsPaused)
            return;
        float seconds = Clock.Delta;
        Move(seconds);
        if (_isEmitting)
            Emit(seconds);
    }

    void Move(float seconds)
    {
        float kept = MathF.Exp(-Drag * seconds);
        int left = 0;
        for (int i = 0; i < _count; i++)
        {
            ref Particle p = ref _all[i];
            p.Age += seconds;
            if (p.Age >= p.Life)
                continue;
            Fly(ref p, seconds, kept);
            if (left != i)
                _all[left] = p; // in order, so that none jumps in front of another
            left++;
        }
        _count = left;
    }

    void Fly(ref Particle p, float seconds, float kept)
    {
        p.Speed = p.Speed * kept + Gravity * seconds;
        p.Position += p.Speed * seconds;
        p.Angle += p.Spin * seconds;
        p.Tumble += p.TumbleSpeed * seconds;
    }

    void Emit(float seconds)
    {
        Vector2 from = _lastPlace, to = Place;
        _lastPlace = to;
        float start = MathF.Max(_time, 0);
        _time += seconds;
        if (_time <= 0)
            return;
        if (InWorld)
            _due += Vector2.Distance(from, to) / 100 * RateOverWay;
        while (_isEmitting)
        {
            float end = MathF.Min(_time, Duration);
            foreach (Burst burst in Bursts)
                if (burst.Time >= start && burst.Time < end)
                    for (int i = 0; i < burst.Count; i++)
                        Add(_time - burst.Time, to);
            _due += (end - start) * Rate;
            if (_time < Duration)
                break;
            _isEmitting = Loops;
            _time -= Duration;
            start = 0;
        }
        int now = (int)_due;
        _due -= now;
        for (int i = 0; i < now; i++)
        {
            // Spread over the frame, so that even a fast object leaves an even trail.
            float share = (i + 0.5f) / now;
            Add(seconds * (1 - share), Vector2.Lerp(from, to, share));
        }
    }

    /// <summary>Adds one that began that long ago, when the object was at this place in the world.</summary>
    void Add(float age, Vector2 place)
    {
        if (_count >= Most)
            return;
        if (_count == _all.Length)
            Grow();
        Vector2 position = Begin(Area, Object.Rect);
        float angle = Outwards && position != Object.Rect.Center
            ? MathF.Atan2(position.Y - Object.Rect.Center.Y, position.X - Object.Rect.Center.X)
            : float.DegreesToRadians(Direction + Rng.Float(-0.5f, 0.5f) * Spread);
        var p = new Particle
        {
            Life = Life.Pick(),
            Size = Size.Pick(),
            Angle = Angle.Pick(),
            Spin = Spin.Pick() * Sign(Spin),
            Tumble = Tumble == default ? 0 : Rng.Float(0, 360),
            TumbleSpeed = Tumble.Pick(),
            Color = Colors.Count == 0 ? Color.White : Rng.Pick(Colors),
            Picture = Pictures.Count < 2 ? 0 : Rng.Int(0, Pictures.Count),
            Speed = new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * Speed.Pick(),
            Position = position,
        };
        if (InWorld)
        {
            Matrix3x2 world = Object.World;
            p.Position = Vector2.Transform(position, world) + place - Place;
            p.Speed = Vector2.TransformNormal(p.Speed, world);
            p.Size *= Object.WorldScale.Y;
            p.Angle += Object.WorldAngle;
        }
        Fly(ref p, age, MathF.Exp(-Drag * age));
        p.Age = age;
        if (age < p.Life)
            _all[_count++] = p;
    }

    static float Sign(Between spin) => spin.Min >= 0 && spin != default && Rng.Float() < 0.5f ? -1 : 1;

    static Vector2 Begin(ParticleArea area, Rect rect)
    {
        float angle;
        switch (area)
        {
            case ParticleArea.Box:
                return rect.Min + new Vector2(Rng.Float(), Rng.Float()) * rect.Size;
            case ParticleArea.BoxEdge:
                float along = Rng.Float(0, rect.Width + rect.Height);
                Vector2 place = along < rect.Width ? new(along, 0) : new(0, along - rect.Width);
                return Rng.Float() < 0.5f ? rect.Min + place : rect.Max - place;
            case ParticleArea.Ellipse:
                angle = Rng.Float(0, 2 * MathF.PI);
                return rect.Center + new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * rect.Size * (MathF.Sqrt(Rng.Float()) / 2);
            case ParticleArea.EllipseEdge:
                angle = Rng.Float(0, 2 * MathF.PI);
                return rect.Center + new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * rect.Size / 2;
            default:
                return rect.Center;
        }
    }

    void Grow()
    {
        Particle[] larger = ArrayPool<Particle>.Shared.Rent(Math.Max(32, _count * 2));
        _all.AsSpan(0, _count).CopyTo(larger);
        Release();
        _all = larger;
    }

    void Release()
    {
        if (_all.Length > 0)
            ArrayPool<Particle>.Shared.Return(_all);
        _all = [];
    }
}
