using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>What a graphic draws with: the canvas, already moved to its rectangle, and what the groups above it decided.</summary>
public sealed class Painter
{
    static readonly SKSamplingOptions _smooth = new(SKFilterMode.Linear);

    readonly SKPaint _paint = new(), _fill = new();
    readonly Sprites _sprites = new();
    SKCanvas _canvas = null!;
    SKMatrix _matrix;
    Coloring _uncolored;
    bool _isPlaced, _isStill, _isTexture;
    int _single, _sheets;

    /// <summary>Counted from the rectangle's top left corner, with y pointing down.</summary>
    public SKCanvas Canvas
    {
        get
        {
            Flush();
            if (!_isPlaced)
            {
                _canvas.SetMatrix(_matrix);
                _single++;
            }
            _isPlaced = true;
            return _canvas;
        }
    }

    /// <summary>The size of the rectangle to fill, in units.</summary>
    public Vector2 Size { get; private set; }

    /// <summary>The graphic's colour with those of all groups above multiplied in.</summary>
    public Color Tint { get; internal set; }

    /// <summary>What all groups above do to colours; already part of <see cref="Tint"/>, but for the grey.</summary>
    internal Shade Shade { get; private set; }

    /// <summary>From the graphic's rectangle to the pixels of the window.</summary>
    internal SKMatrix Matrix => _matrix;

    /// <summary>
    /// Pixels for a unit: what pictures are cached at. It follows the scale of objects that keep still, but no scale that
    /// things fly through.
    /// </summary>
    public float PixelScale { get; private set; } = 1;

    /// <summary>On the way from one scale to another, which is no time for sharp edges.</summary>
    internal bool IsScaling => !_isStill && !_isTexture && !IsEven(_matrix.ScaleX * _matrix.ScaleX + _matrix.SkewY * _matrix.SkewY, PixelScale * PixelScale);

    /// <summary>Whether a picture of the present graphic was left out, since its place is no number.</summary>
    internal bool HasMissed { get; private set; }

    /// <summary>How many clips and layers are open.</summary>
    internal int Saves => _canvas.SaveCount;

    internal void Begin(SKCanvas canvas) => this._canvas = canvas;

    /// <summary>Leaves nothing behind, whatever has failed: no sprites that were put off, and no more clips and layers than these.</summary>
    internal void Finish(int saves)
    {
        Guard.Run(static painter => painter.Flush(), this);
        _canvas.RestoreToCount(saves);
    }

    /// <summary>Since it was asked last.</summary>
    internal DrawingCounts Count(int draws)
    {
        var counts = new DrawingCounts(draws, _single + _sheets, _sheets);
        _single = _sheets = 0;
        return counts;
    }

    /// <summary>For drawing into a new texture, on which other textures cannot be copied.</summary>
    internal void BeginTexture(SKCanvas canvas, Vector2 size, Color color)
    {
        Begin(canvas);
        Place(canvas.TotalMatrix, size, Shade.None, color, isStill: false);
        _isTexture = true;
    }

    internal void Place(in SKMatrix matrix, Vector2 size, Shade shade, Color color, bool isStill)
    {
        this._matrix = matrix;
        this._isStill = isStill;
        _isPlaced = HasMissed = false;
        PixelScale = Screen.Scale;
        if (isStill)
        {
            float scale = MathF.Max(new Vector2(matrix.ScaleX, matrix.SkewY).Length(), new Vector2(matrix.SkewX, matrix.ScaleY).Length());
            if (scale / Screen.Scale is < 0.75f or > 1.25f)
                PixelScale = MathF.Min(scale, 4 * Screen.Scale);
        }
        Size = size;
        Shade = shade;
        Tint = shade.Color * color;
    }

    /// <summary>Mirrors what the present graphic draws from here on within its rectangle.</summary>
    internal void Mirror(bool x, bool y)
    {
        var mirrored = SKMatrix.CreateScale(x ? -1 : 1, y ? -1 : 1, Size.X / 2, Size.Y / 2);
        _matrix = _matrix.PreConcat(mirrored);
        if (_isPlaced)
            _canvas.Concat(mirrored);
    }

    /// <summary>Leaves the present graphic only that part of its rectangle to fill.</summary>
    internal void Narrow(SKRect part)
    {
        var way = SKMatrix.CreateTranslation(part.Left, part.Top);
        _matrix = _matrix.PreConcat(way);
        if (_isPlaced)
            _canvas.Concat(way);
        Size = new(part.Width, part.Height);
    }

    /// <summary>Moves what the present graphic draws next, seen from its rectangle, and gives it a colour of its own.</summary>
    internal void PlacePart(in SKMatrix whole, in SKMatrix part, Color tint)
    {
        _matrix = whole.PreConcat(part);
        _isPlaced = _isStill = false; // parts may move by less than a pixel
        Tint = tint;
    }

    /// <summary>Draws what was put off to be drawn together.</summary>
    internal void Flush()
    {
        if (_sprites.IsEmpty)
            return;
        _canvas.ResetMatrix();
        _isPlaced = false;
        _sheets++;
        _sprites.Flush(_canvas);
    }

    /// <summary>Draws something to fill the target.</summary>
    internal void Draw(IDrawn source, ref Sight sight, SKRect target)
    {
        var size = new Vector2(target.Width, target.Height);
        if (!_isTexture)
        {
            Draw(sight.Of(source, size, PixelScale), target);
            return;
        }
        SKCanvas canvas = Canvas;
        canvas.Save();
        canvas.Translate(target.Left, target.Top);
        source.DrawTo(canvas, size);
        canvas.Restore();
    }

    /// <summary>Fills the graphic's rectangle with one colour.</summary>
    internal void Fill(Color color)
    {
        SKCanvas canvas = Canvas;
        SKRect area = SKRect.Create(Size.X, Size.Y);
        bool isSharp = _isStill && _matrix is { SkewX: 0, SkewY: 0 };
        if (isSharp)
        {
            canvas.ResetMatrix();
            _isPlaced = false;
            area = _matrix.MapRect(area);
            area = SKRect.Create(MathF.Round(area.Left), MathF.Round(area.Top), MathF.Max(1, MathF.Round(area.Width)), MathF.Max(1, MathF.Round(area.Height)));
        }
        _fill.IsAntialias = !isSharp;
        _fill.ColorF = (Shade with { Color = Color.White }).Apply(color) * Tint;
        canvas.DrawRect(area, _fill);
    }

    /// <summary>Whether the graphic covers so much of the window that a gradient is quicker drawn by the graphics card than kept as a texture.</summary>
    internal bool IsLarge => Renderer.Context != null && !_isTexture && _matrix is { SkewX: 0, SkewY: 0 } && Size.X * Size.Y * PixelScale * PixelScale > 1 << 18;

    /// <summary>Fills the graphic's rectangle with a gradient.</summary>
    internal void Fill(SKShader gradient, ref Coloring coloring)
    {
        SKCanvas canvas = Canvas;
        SKPaint paint = Paint(ref coloring);
        paint.Shader = gradient;
        canvas.DrawRect(SKRect.Create(Size.X, Size.Y), paint);
        paint.Shader = null;
    }

    /// <summary>Copies a texture with all that is drawn around its content, so that the content fills the target.</summary>
    internal void Draw(Texture texture, SKRect target) => Draw(texture, target, ref _uncolored);

    internal void Draw(Texture texture, SKRect target, ref Coloring coloring)
    {
        SKRect part = texture.Whole(ref target);
        Draw(texture, part, target, ref coloring);
    }

    /// <summary>Copies a part of a texture's sheet.</summary>
    internal void Draw(Texture texture, SKRect part, SKRect target, ref Coloring coloring)
    {
        SKImage image = texture.Sheet.Image;
        float scale = target.Width / part.Width, cos = _matrix.ScaleX * scale, sin = _matrix.SkewY * scale;
        SKPoint corner = _matrix.MapPoint(target.Left, target.Top);
        if (Misses(new(cos, sin, corner.X, corner.Y)))
            return;
        // A graphic that has used the canvas may have moved it; and what is stretched or mirrored takes the long way.
        if (_isPlaced || MathF.Abs(target.Height - scale * part.Height) > 0.01f || !IsEven(_matrix.ScaleX, _matrix.ScaleY) || !IsEven(_matrix.SkewX, -_matrix.SkewY))
        {
            Canvas.DrawImage(image, part, target, _smooth, Paint(ref coloring));
            return;
        }
        // What keeps still at the size of its texture is copied pixel by pixel.
        bool isExact = _isStill && sin == 0 && MathF.Abs(cos - 1) * MathF.Max(part.Width, part.Height) < 0.5f;
        if (isExact)
            (cos, corner) = (1, new(MathF.Round(corner.X), MathF.Round(corner.Y)));

        if (CanShare(ref coloring, isTurned: sin != 0))
        {
            bool isBlended = coloring.Blend.A > 0;
            Add(image, part, new(cos, sin, corner.X, corner.Y), isBlended ? coloring.Blend : Tint, isBlended ? SKBlendMode.DstATop : SKBlendMode.Modulate);
        }
        else if (isExact)
        {
            Flush();
            _canvas.ResetMatrix();
            _canvas.DrawImage(image, part, SKRect.Create(corner.X, corner.Y, part.Width, part.Height), SKSamplingOptions.Default, Paint(ref coloring));
        }
        else
            Canvas.DrawImage(image, part, target, _smooth, Paint(ref coloring));
    }

    /// <summary>Whether sprites can have these colours, and are the faster way.</summary>
    bool CanShare(ref Coloring coloring, bool isTurned)
    {
        bool isTinted = Tint is not { R: 1, G: 1, B: 1 }, isBlended = coloring.Blend.A > 0;
        if (coloring.Grey > 0 || Shade.Grey > 0 || isBlended && (isTinted || Tint.A < 1))
            return false;
        return Renderer.Context != null || isTurned || isTinted || isBlended; // into memory, plain pictures are faster one by one
    }

    void Add(SKImage image, SKRect part, SKRotationScaleMatrix place, Color color, SKBlendMode mode, bool glows = false)
    {
        if (!_sprites.Takes(image, mode, glows))
            Flush();
        _sprites.Add(image, part, place, (SKColor)color, mode, glows);
    }

    /// <summary>
    /// Draws a texture around a place in pixels, whatever the present object's own place is. The two numbers are the cosine and
    /// sine of its turn, times its growth.
    /// </summary>
    internal void DrawSprite(Texture texture, Vector2 place, float cos, float sin, Color color, bool glows)
    {
        SKRect part = texture.Area;
        part.Inflate(texture.Margin, texture.Margin);
        float x = part.Width / 2, y = part.Height / 2;
        var placed = new SKRotationScaleMatrix(cos, sin, place.X - cos * x + sin * y, place.Y - sin * x - cos * y);
        if (!Misses(placed))
            Add(texture.Sheet.Image, part, placed, color, SKBlendMode.Modulate, glows);
    }

    bool Misses(SKRotationScaleMatrix place)
    {
        bool misses = !float.IsFinite(place.SCos + place.SSin + place.TX + place.TY);
        HasMissed |= misses;
        return misses;
    }

    static bool IsEven(float a, float b) => MathF.Abs(a - b) < 1e-4f;

    /// <summary>
    /// Fills the graphic's rectangle with a texture, stretching only its middle: what lies within the edges, in units of the
    /// content, keeps its size, and so does all that is drawn around it.
    /// </summary>
    internal void DrawSliced(Texture texture, Edges edges, ref Coloring coloring)
    {
        float scale = texture.Scale, margin = texture.Margin;
        Vector2 size = Size * scale;
        SKMatrix inPixels = _matrix.PreConcat(SKMatrix.CreateScale(1 / scale, 1 / scale));
        bool isExact = _isStill && !_isPlaced && inPixels is { SkewX: 0, SkewY: 0 } && IsEven(inPixels.ScaleX, 1) && IsEven(inPixels.ScaleY, 1);
        SKCanvas canvas = Canvas;
        canvas.Save();
        if (isExact)
        {
            size = new(MathF.Round(size.X), MathF.Round(size.Y));
            canvas.SetMatrix(SKMatrix.CreateTranslation(MathF.Round(inPixels.TransX), MathF.Round(inPixels.TransY)));
        }
        else
            canvas.Scale(1 / scale);

        SKRect area = texture.Area;
        Span<Piece> columns = stackalloc Piece[3], rows = stackalloc Piece[3];
        Cut(columns, area.Left, area.Width, size.X, edges.Left * scale, edges.Right * scale, texture.Margin);
        Cut(rows, area.Top, area.Height, size.Y, edges.Top * scale, edges.Bottom * scale, texture.Margin);
        SKPaint paint = Paint(ref coloring);
        foreach (Piece y in rows)
            foreach (Piece x in columns)
                if (x.End > x.Start && y.End > y.Start)
                    canvas.DrawImage(texture.Sheet.Image, new(x.From, y.From, x.To, y.To), new SKRect(x.Start, y.Start, x.End, y.End), _smooth, paint);
        canvas.Restore();
    }

    /// <summary>Cuts one axis of a sliced texture in three. Edges that lack room shrink.</summary>
    static void Cut(Span<Piece> pieces, float start, float length, float room, float first, float last, float margin)
    {
        float fit = Math.Clamp((length - 2) / MathF.Max(1, first + last), 0, 1); // some middle is always left
        first = MathF.Round(first * fit);
        last = MathF.Round(last * fit);
        fit = MathF.Min(1, room / MathF.Max(1, first + last));
        float from = start + first, to = start + length - last, left = first * fit, right = room - last * fit;
        pieces[0] = new(start - margin, from, -margin, left);
        pieces[2] = new(to, start + length + margin, right, room + margin);
        // A stretched middle begins and ends in the middle of its first and last pixel, or the edges would run into it.
        float inside = MathF.Abs(right - left - (to - from)) < 0.5f ? 0 : MathF.Min(0.5f, (to - from) / 2);
        pieces[1] = new(from + inside, to - inside, left, right);
    }

    /// <summary>From where to where in the texture, and in the target.</summary>
    readonly record struct Piece(float From, float To, float Start, float End);

    SKPaint Paint(ref Coloring coloring)
    {
        _paint.ColorF = new(0, 0, 0, Tint.A);
        _paint.ColorFilter = coloring.Filter(Tint, Shade.Grey);
        return _paint;
    }
}
