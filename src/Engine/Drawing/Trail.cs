using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>A ribbon of light that a moving object draws behind itself, from full width to nothing.</summary>
public sealed class Trail : Graphic
{
    const int Most = 48;

    static readonly SKPaint _paint = MakePaint();

    // Skia draws whole arrays, so what is left over lies on one spot.
    readonly SKPoint[] _corners = new SKPoint[2 * Most], _across = new SKPoint[2 * Most];
    readonly SKColor[] _colors = new SKColor[2 * Most];
    readonly Vector2[] _places = new Vector2[Most]; // the newest first
    readonly double[] _times = new double[Most];
    int _count;

    public Trail()
    {
        CatchesPointer = false;
        for (int i = 1; i < _across.Length; i += 2)
            _across[i] = new(0, 1);
    }

    /// <summary>Beside the object, in units.</summary>
    [Field] public float Width { get; set; } = 30;

    /// <summary>Seconds until a place that the object has passed is forgotten.</summary>
    [Field] public float Life { get; set; } = 0.35f;

    /// <summary>From the object to the trail's end; the graphic's colour multiplies in.</summary>
    [Field] public Fill Fill { get; set; } = new(Color.White, Color.White.WithAlpha(0));

    /// <summary>Adds its light to what lies behind.</summary>
    [Field] public bool Glows { get; set; }

    protected internal override float Reach => float.PositiveInfinity;
    protected internal override bool NeedsRoom => false;

    /// <summary>Forgets where the object has been, for when it jumps.</summary>
    public void Clear() => _count = 0;

    protected override void OnEnable() => Clear();

    protected override void Update()
    {
        while (_count > 0 && Clock.Now - _times[_count - 1] > Life)
            _count--;
        Vector2 place = Place;
        if (_count > 0 && Vector2.DistanceSquared(place, _places[0]) < 4)
            return;
        _count = Math.Min(_count + 1, Most - 1);
        Array.Copy(_places, 0, _places, 1, _count - 1);
        Array.Copy(_times, 0, _times, 1, _count - 1);
        (_places[0], _times[0]) = (place, Clock.Now);
    }

    Vector2 Place => new(Object.World.M31, Object.World.M32);

    protected internal override void Draw(Painter painter)
    {
        if (_count == 0)
            return;
        float half = Width / 2 * Object.WorldScale.Y;
        Vector2 before = Place, side = default;
        for (int i = 0; i <= _count; i++)
        {
            // The first corner is where the object is now.
            Vector2 at = i == 0 ? before : _places[i - 1], next = i == 0 ? _places[0] : i < _count ? _places[i] : at, way = before - next;
            if (way != default)
                side = Vector2.Normalize(new Vector2(-way.Y, way.X));
            float age = i == 0 ? 0 : Math.Clamp((float)(Clock.Now - _times[i - 1]) / Life, 0, 1);
            Vector2 reach = side * half * (1 - age);
            (Vector2 left, Vector2 right) = (Screen.ToPixels(at + reach), Screen.ToPixels(at - reach));
            _corners[2 * i] = new(left.X, left.Y);
            _corners[2 * i + 1] = new(right.X, right.Y);
            _colors[2 * i] = _colors[2 * i + 1] = (SKColor)(Fill.At(age) * painter.Tint);
            before = at;
        }
        _corners.AsSpan(2 * _count + 2).Fill(_corners[2 * _count + 1]);

        SKCanvas canvas = painter.Canvas;
        canvas.ResetMatrix();
        _paint.BlendMode = Glows ? SKBlendMode.Plus : SKBlendMode.SrcOver;
        canvas.DrawVertices(SKVertexMode.TriangleStrip, _corners, _across, _colors, _paint);
    }

    /// <summary>Soft at both sides.</summary>
    static SKPaint MakePaint()
    {
        using SKShader shader = SKShader.CreateLinearGradient(default, new(0, 1),
            [SKColors.Transparent, SKColors.White, SKColors.White, SKColors.Transparent], [0, 0.3f, 0.7f, 1], SKShaderTileMode.Clamp);
        return new() { Shader = shader };
    }
}
