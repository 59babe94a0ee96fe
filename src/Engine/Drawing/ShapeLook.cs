using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>Everything that decides what a shape looks like. Equal shapes of one size share a texture.</summary>
sealed record ShapeLook(ShapeForm Form, Contour? Contour, Corners Radius, Fill? Fill, Stroke? Stroke, Shadow Shadow, Bevel Bevel) : IDrawn
{
    public float Reach => Shadow.Reach;

    /// <summary>A rectangle in one colour, which needs no texture.</summary>
    public bool IsPlain => IsBare && Fill!.IsPlain;

    /// <summary>A rectangle with nothing but its fill.</summary>
    public bool IsBare { get; } = Form is ShapeForm.Box && Contour == null && Radius == default && Fill != null && Stroke == null && Shadow == default && Bevel == default;

    float Line => Stroke?.Width ?? 0;

    /// <summary>What keeps its size at each side while the shape grows or shrinks; null where all of it must be stretched.</summary>
    public Edges? Sides(Vector2 size)
    {
        if (Contour != null || Form is ShapeForm.Ellipse)
            return null;
        Corners round = Form is ShapeForm.Pill ? new(MathF.Min(size.X, size.Y) / 2) : Radius;
        float more = MathF.Max(Line, Shadow.Reach) + 1;
        return new(round.Left + more, round.Top + more + Bevel.Top, round.Right + more, round.Bottom + more + Bevel.Foot);
    }

    public void DrawTo(SKCanvas canvas, Vector2 size)
    {
        SKRect rect = SKRect.Create(size.X, size.Y);
        using SKPath outline = Outline(rect, 0);
        using var paint = new SKPaint { IsAntialias = true };

        if (Shadow.IsVisible)
        {
            using SKMaskFilter? blur = Shadow.Blur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, Shadow.Blur / 2) : null;
            paint.MaskFilter = blur;
            paint.Color = (SKColor)Shadow.Color;
            canvas.Save();
            canvas.Translate(Shadow.Offset.X, -Shadow.Offset.Y);
            canvas.DrawPath(outline, paint);
            canvas.Restore();
            paint.MaskFilter = null;
        }
        if (Fill != null)
        {
            // It ends below the line, or it would shine through along the line's smooth outer edge.
            using SKPath area = Outline(rect, Line / 2);
            Fill.Apply(paint, rect);
            canvas.DrawPath(area, paint);
            paint.Shader = null;
        }
        DrawEdge(canvas, paint, rect, Bevel.Top, Bevel.Light);
        DrawEdge(canvas, paint, rect, -Bevel.Foot, Bevel.Shade);
        if (Line > 0)
        {
            // The half of a line around the outline that lies inside.
            Stroke!.Fill.Apply(paint, rect);
            paint.Style = SKPaintStyle.Stroke;
            paint.StrokeWidth = Line * 2;
            canvas.ClipPath(outline, SKClipOperation.Intersect, antialias: true);
            canvas.DrawPath(outline, paint);
        }
    }

    /// <summary>What is left inside the line of an outline when the same outline, moved down by that much, is taken away.</summary>
    void DrawEdge(SKCanvas canvas, SKPaint paint, SKRect rect, float height, Color color)
    {
        if (height == 0 || color.A == 0)
            return;
        using SKPath inner = Outline(rect, Line);
        canvas.Save();
        canvas.ClipPath(inner, SKClipOperation.Intersect, antialias: true);
        canvas.Translate(0, height);
        canvas.ClipPath(inner, SKClipOperation.Difference, antialias: true);
        paint.Color = (SKColor)color;
        canvas.DrawPaint(paint);
        canvas.Restore();
    }

    SKPath Outline(SKRect rect, float inside)
    {
        float half = MathF.Min(rect.Width, rect.Height) / 2;
        rect.Inflate(-inside, -inside);
        using var builder = new SKPathBuilder();
        if (Contour != null)
            return Rounded(Contour.In(rect));
        if (Form is ShapeForm.Ellipse)
            builder.AddOval(rect);
        else
        {
            using var box = new SKRoundRect();
            (Form is ShapeForm.Pill ? new Corners(half) : Radius).Inside(inside).Apply(box, rect);
            builder.AddRoundRect(box);
        }
        return builder.Detach();
    }

    SKPath Rounded(SKPath path)
    {
        if (Radius.BottomLeft <= 0)
            return path;
        using (path)
        using (var builder = new SKPathBuilder())
        using (SKPathEffect round = SKPathEffect.CreateCorner(Radius.BottomLeft))
        using (var paint = new SKPaint { PathEffect = round })
        {
            paint.GetFillPath(path, builder);
            return builder.Detach();
        }
    }
}
