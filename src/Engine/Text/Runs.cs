/*
 * Turns arranged letters into glyph blobs and paints them in layers, the shadow first and the
 * letters last. Build cuts the lines into runs of one style and has to be called after each new
 * arrangement, as blobs hold fixed positions. Draw then paints directly, through a cached picture
 * or through a transparent layer. Within a layer, an unchanged run is drawn as one blob, any other
 * letter by letter in DrawSingle. The builder, lists and paints are static and shared by all
 * texts, so two threads must not build or draw at once.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>Draws an arranged text: stretches that look alike at once, and one by one those letters that were changed alone.</summary>
sealed class Runs(Text text, Letters letters, Lines lines)
{
    enum Layer { Shadow, Outline, Letters }

    static readonly SKTextBlobBuilder _builder = new();
    /// <summary>
    /// Ids and points are gathered in step, one point for each glyph, and emptied as soon as a blob
    /// is made of them.
    /// </summary>
    static readonly List<ushort> _ids = [];
    static readonly List<SKPoint> _points = [];
    static readonly SKPaint _paint = new() { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round }, _fade = new();

    readonly List<Run> _runs = [];
    /// <summary>
    /// Blobs of single letters by letter index, made when DrawSingle first needs them and kept
    /// until Clear.
    /// </summary>
    readonly List<SKTextBlob?> _singles = [];
    SKMaskFilter? _blur;
    Coloring _coloring;
    TextPicture? _picture;
    Sight _sight;

    /// <summary>
    /// Blobs, shaders and the blur hold native memory, so they are freed here and not left to the
    /// garbage collector.
    /// </summary>
    public void Clear()
    {
        foreach (ref Run run in CollectionsMarshal.AsSpan(_runs))
        {
            run.Blob?.Dispose();
            run.Fill?.Dispose();
            run.Outline?.Dispose();
        }
        foreach (SKTextBlob? single in _singles)
            single?.Dispose();
        _runs.Clear();
        _singles.Clear();
        _blur?.Dispose();
        _blur = null;
    }

    public void Build()
    {
        Clear();
        foreach (ref readonly Line line in lines.All)
        {
            for (int first = line.First, end; first < line.VisibleEnd; first = end)
            {
                // The end is exclusive: if letters 0 to 4 share a style and 5 to 7 another, the
                // runs are 0 to 5 and 5 to 8.
                for (end = first + 1; end < line.VisibleEnd && letters.All[end].Style == letters.All[first].Style;)
                    end++;
                Add(line, first, end);
            }
            // An empty range is the sign for Add that the run is the ellipsis.
            if (line.HasEllipsis)
                Add(line, line.VisibleEnd, line.VisibleEnd);
        }
        // The filter takes a sigma, for which half the blur is used: a blur of 8 at a growth of
        // 1.5 gives 6.
        if (text.Shadow is { IsVisible: true, Blur: > 0 })
            _blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, text.Shadow.Blur / 2 * lines.Growth);
    }

    void Add(in Line line, int first, int end)
    {
        // The ellipsis looks like the letter before it, or like the line's first where none is
        // left: cut at 7, it takes the style of letter 6.
        LetterStyle style = letters.StyleOf(first < end ? first : Math.Max(line.First, first - 1));
        if (first == end)
            style.Face = style.OwnFace;
        // Y grows downwards here, so a positive offset is subtracted to raise the run.
        float size = lines.SizeOf(style), baseline = line.Baseline - lines.Of(style.Offset, size);
        var run = new Run { First = first, End = end, Style = style, Size = size, Baseline = baseline };
        // Gradients span the width of the whole line, not of the run, so that they go on across a
        // change of style.
        var area = new SKRect(line.X, baseline - style.Face.CapHeight * size, line.X + line.Width, baseline);
        // A sprite's run keeps a null blob, by which the drawing below knows to skip its shadow
        // and outline.
        if (style.Picture == null)
        {
            run.Blob = first < end ? Blob(run, first, end) : Ellipsis(run, line.Dots);
            run.Fill = style.Color == null ? text.Fill?.Gradient(area) : null;
            run.Outline = text.Outline?.Fill.Gradient(area);
        }
        _runs.Add(run);
    }

    SKTextBlob? Blob(in Run run, int first, int end)
    {
        for (int i = first; i < end; i++)
        {
            ref Letter letter = ref letters.All[i];
            // Each letter starts at its own arranged place; only the glyphs within it add up.
            // Glyph measures are parts of the size: an advance of 0.5 at size 40 moves the next
            // glyph by 20.
            float x = letter.X;
            foreach (Glyph glyph in letters.Glyphs.Slice(letter.Glyph, letter.GlyphCount))
            {
                _ids.Add(glyph.Id);
                _points.Add(new(x + glyph.X * run.Size, run.Baseline + glyph.Y * run.Size));
                x += glyph.Advance * run.Size;
            }
        }
        return Blob(run);
    }

    static SKTextBlob? Ellipsis(in Run run, float x)
    {
        _ids.Add(run.Style.Face.Ellipsis.Id);
        _points.Add(new(x, run.Baseline));
        return Blob(run);
    }

    static SKTextBlob? Blob(in Run run)
    {
        SKFont font = run.Style.Face.Font;
        // The font belongs to the face, which runs of other sizes use too, so the size is set
        // before every blob.
        font.Size = run.Size;
        _builder.AddPositionedRun(CollectionsMarshal.AsSpan(_ids), font, CollectionsMarshal.AsSpan(_points));
        _ids.Clear();
        _points.Clear();
        return _builder.Build();
    }

    public void Draw(Painter painter)
    {
        Color tint = painter.Tint;
        // Letters that fade over their own outline would let it shine through, and each new size of an outline costs much.
        if ((tint.A == 1 && !painter.IsScaling) || (text.Outline == null && !text.Shadow.IsVisible))
        {
            DrawLayers(painter);
            return;
        }
        if (IsPlain())
        {
            Color own = text.Color with { A = 1 };
            // The key leaves out the tint's alpha, so a fading text reuses one picture in all its
            // steps.
            if (_picture == null || _picture.Version != text.Version || _picture.Color != own)
                _picture = new(this, text.Version, own, painter.Size, MathF.Max(0, text.Reach));
            painter.Tint = painter.Shade.Color with { A = tint.A }; // the text's own colour is in the picture
            painter.Draw(_picture, ref _sight, SKRect.Create(painter.Size.X, painter.Size.Y));
        }
        else
        {
            SKCanvas canvas = painter.Canvas;
            _fade.ColorF = new(0, 0, 0, tint.A);
            // All layers are drawn opaque into a layer of their own, which is then laid down with
            // the tint's alpha. At 0.5 the letters still hide the outline under them, and both
            // fade together.
            canvas.SaveLayer(Bounds(), _fade);
            painter.Tint = tint with { A = 1 };
            DrawLayers(painter);
            canvas.Restore();
        }
        painter.Tint = tint;
    }

    public void DrawLayers(Painter painter)
    {
        if (text.Shadow.IsVisible)
        {
            SKCanvas canvas = painter.Canvas;
            Vector2 offset = text.Shadow.Offset * lines.Growth;
            // Offsets count upwards and the canvas downwards, hence the turned sign. The second
            // call takes the shift back before the other layers.
            canvas.Translate(offset.X, -offset.Y);
            Draw(painter, Layer.Shadow);
            canvas.Translate(-offset.X, offset.Y);
        }
        if (text.Outline != null)
            Draw(painter, Layer.Outline);
        Draw(painter, Layer.Letters);
    }

    void Draw(Painter painter, Layer layer)
    {
        foreach (ref Run run in CollectionsMarshal.AsSpan(_runs))
        {
            // Runs follow the order of letters, so none after this one can be visible. An ellipsis
            // that begins right at the count passes and is drawn; a run of letters there goes to
            // the loop below, which ends at once.
            if (run.First > text.VisibleCharacters)
                return;
            if ((run.Blob == null || run.Style.Face.IsColored) && layer != Layer.Letters)
                continue;
            SKColorF color = Prepare(run, layer, painter);
            if (IsPlain(run))
                Draw(painter, ref run, run.Blob, run.First, run.End);
            else
                for (int i = run.First; i < run.End && i < text.VisibleCharacters; i++)
                    DrawSingle(painter, ref run, i, layer, color);
        }
        _paint.Shader = null;
        _paint.ColorFilter = null;
    }

    bool IsPlain()
    {
        foreach (ref Run run in CollectionsMarshal.AsSpan(_runs))
            if (!IsPlain(run))
                return false;
        return true;
    }

    /// <summary>Whether all letters are there and as they were arranged.</summary>
    bool IsPlain(in Run run)
    {
        if (run.End > text.VisibleCharacters)
            return false;
        // An empty span means that no letter was changed. Otherwise it must reach to the run's
        // end, or the slice throws.
        if (text.Looks.Length > 0)
            foreach (ref CharacterLook look in text.Looks[run.First..run.End])
                if (look != CharacterLook.Plain)
                    return false;
        return true;
    }

    /// <summary>Makes the paint ready for a layer of a run, and returns its colour.</summary>
    SKColorF Prepare(in Run run, Layer layer, Painter painter)
    {
        // A stroke lies half inside the letter's edge, so the width is doubled to show in full
        // outside. It follows the run's size: a width of 3 in a run half as large as the text
        // gives 3 * 2 * 0.5 = 3. The lower limit keeps a size of zero from dividing.
        float width = text.Outline == null ? 0 : text.Outline.Width * 2 * run.Size / MathF.Max(text.Size, 1e-3f);
        Color color = painter.Shade.Apply(layer switch
        {
            Layer.Shadow => text.Shadow.Color,
            Layer.Outline => text.Outline!.Fill.First,
            _ => run.Style.Color ?? (text.Fill is { IsPlain: true } plain ? plain.First : text.Color with { A = 1 }),
        });
        // The shadow of an outlined text is stroked as well, so that it is as wide as letters and
        // outline together.
        _paint.Style = layer switch
        {
            Layer.Shadow when width > 0 => SKPaintStyle.StrokeAndFill,
            Layer.Outline => SKPaintStyle.Stroke,
            _ => SKPaintStyle.Fill,
        };
        _paint.StrokeWidth = width;
        _paint.MaskFilter = layer == Layer.Shadow ? _blur : null;
        _paint.Shader = layer switch { Layer.Outline => run.Outline, Layer.Letters => run.Fill, _ => null };
        // With a shader the paint's own colour counts only by its alpha, so tint and shade reach a
        // gradient through this filter.
        _paint.ColorFilter = layer == Layer.Letters && run.Fill != null ? _coloring.Filter(painter.Tint, painter.Shade.Grey) : null;
        color = color with { A = color.A * painter.Tint.A };
        _paint.ColorF = color;
        return color;
    }

    void Draw(Painter painter, ref Run run, SKTextBlob? blob, int first, int end)
    {
        if (blob != null)
            painter.Canvas.DrawText(blob, 0, 0, _paint);
        // The ellipsis has no letters to measure, so it gets no rule.
        if (first == end)
            return;
        ref Letter from = ref letters.All[first], to = ref letters.All[end - 1];
        if (run.Style.Picture is { } picture)
        {
            // The width follows from the picture's proportions: 64 by 32 at a height of 20 is 40
            // wide. The picture is centred on half the height of capitals.
            float height = Letters.PictureHeight * run.Size, width = height * picture.Size.X / picture.Size.Y;
            float middle = run.Baseline - run.Style.Face.CapHeight / 2 * run.Size;
            var area = SKRect.Create(from.X + Letters.PictureMargin * run.Size, middle - height / 2, width, height);
            Color tint = painter.Tint;
            painter.Tint = painter.Shade.Color with { A = tint.A }; // the text's colour is not the picture's
            painter.Draw(picture, ref run.Sight, area);
            painter.Tint = tint;
            return;
        }
        // In a stretch read from right to left the first letter is the rightmost, so both ends are
        // compared.
        float left = MathF.Min(from.X, to.X), right = MathF.Max(from.X + from.Width, to.X + to.Width);
        if (run.Style.Underlined)
            DrawRule(painter.Canvas, run, left, right, run.Style.Face.Underline);
        if (run.Style.Struck)
            DrawRule(painter.Canvas, run, left, right, run.Style.Face.Strikeout);
    }

    static void DrawRule(SKCanvas canvas, in Run run, float left, float right, float down)
    {
        float height = run.Style.Face.RuleHeight * run.Size;
        canvas.DrawRect(SKRect.Create(left, run.Baseline + down * run.Size - height / 2, right - left, height), _paint);
    }

    void DrawSingle(Painter painter, ref Run run, int letter, Layer layer, SKColorF color)
    {
        CharacterLook look = text.Looks.Length > 0 ? text.Looks[letter] : CharacterLook.Plain;
        if (look.Alpha <= 0 || look.Scale.X == 0 || look.Scale.Y == 0)
            return;
        // The paint is shared by the run's letters, so the gradient is put back after a letter
        // that had a colour of its own.
        if (layer == Layer.Letters && run.Fill != null)
        {
            _paint.Shader = look.Color == null ? run.Fill : null;
            _paint.ColorFilter = look.Color == null ? _coloring.Filter(painter.Tint, painter.Shade.Grey) : null;
        }
        if (layer == Layer.Letters && look.Color is { } own)
            color = painter.Shade.Apply(own) with { A = own.A * painter.Tint.A };
        _paint.ColorF = color.WithAlpha(color.Alpha * look.Alpha);
        // The list is filled up before a reference into it is taken, since growing it later would
        // move its storage.
        while (_singles.Count < letters.Count)
            _singles.Add(null);
        ref SKTextBlob? blob = ref CollectionsMarshal.AsSpan(_singles)[letter];
        if (run.Blob != null)
            blob ??= Blob(run, letter, letter + 1);

        SKCanvas canvas = painter.Canvas;
        canvas.Save();
        SKRect place = lines.PlaceOf(letter);
        var pivot = new Vector2(place.Left + place.Width * look.Pivot.X, place.Bottom - place.Height * look.Pivot.Y);
        // The canvas applies these steps last to first: the pivot goes to the origin, the letter
        // is scaled and turned there, then moved back with its offset. A pivot of (0.5, 0) is the
        // middle of the lower edge.
        canvas.Translate(pivot.X + look.Offset.X, pivot.Y - look.Offset.Y);
        canvas.RotateDegrees(-look.Angle);
        canvas.Scale(look.Scale.X, look.Scale.Y);
        canvas.Translate(-pivot.X, -pivot.Y);
        Color tint = painter.Tint;
        // Sprites are drawn with the painter's tint and not with the paint, so the look's alpha
        // has to go there too.
        painter.Tint = tint with { A = tint.A * look.Alpha };
        Draw(painter, ref run, blob, letter, letter + 1);
        painter.Tint = tint;
        canvas.Restore();
    }

    /// <summary>Everything that the text covers, its decoration and moved letters included.</summary>
    public SKRect Bounds()
    {
        SKRect bounds = lines.Bounds;
        for (int i = 0; i < text.Looks.Length; i++)
        {
            ref CharacterLook look = ref text.Looks[i];
            SKRect place = lines.PlaceOf(i);
            place.Offset(look.Offset.X, -look.Offset.Y);
            // The room on each side is the longer edge times the larger scale, whatever the angle:
            // a letter of 10 by 20 at scale 1.5 gets 30.
            float growth = MathF.Max(MathF.Abs(look.Scale.X), MathF.Abs(look.Scale.Y)) * MathF.Max(place.Width, place.Height);
            place.Inflate(growth, growth);
            bounds.Union(place);
        }
        float reach = (text.Shadow.Reach + (text.Outline?.Width ?? 0)) * lines.Growth + lines.Size / 4; // slanted letters lean out
        bounds.Inflate(reach, reach);
        return bounds;
    }
}
