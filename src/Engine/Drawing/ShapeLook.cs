using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>Everything that decides what a shape looks like. Equal shapes of one size share a texture.</summary>
sealed record ShapeLook(ShapeForm Form, Corners Radius, Fill? Fill, Stroke? Stroke, Shadow Shadow, Bevel Bevel) : IDrawn
{
    public float Reach => Shadow.Reach;

    public void DrawTo(SKCanvas canvas, Vector2 size)
    {
        SKRect rect = SKRect.Create(size.X, size.Y);
        using SKRoundRect outline = Outline(rect, 0);
        using var paint = new SKPaint { IsAntialias = true };

        if (Shadow.IsVisible)
        {
            using SKMaskFilter? blur = Shadow.Blur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, Shadow.Blur / 2) : null;
            paint.MaskFilter = blur;
            paint.Color = (SKColor)Shadow.Color;
            canvas.Save();
            canvas.Translate(Shadow.Offset.X, -Shadow.Offset.Y);
            canvas.DrawRoundRect(outline, paint);
            canvas.Restore();
            paint.MaskFilter = null;
        }
        float line = Stroke?.Width ?? 0;
        if (Fill != null)
        {
            // It ends below the line, or it would shine through along the line's smooth outer edge.
            using SKRoundRect area = Outline(rect, line / 2);
            Fill.Apply(paint, rect);
            canvas.DrawRoundRect(area, paint);
            paint.Shader = null;
        }
        DrawEdge(canvas, paint, rect, line, Bevel.Top, Bevel.Light);
        DrawEdge(canvas, paint, rect, line, -Bevel.Foot, Bevel.Shade);
        if (line > 0)
        {
            using SKRoundRect inner = Outline(rect, line);
            Stroke!.Fill.Apply(paint, rect);
            canvas.DrawRoundRectDifference(outline, inner, paint);
        }
    }

    /// <summary>What is left inside the line of an outline when the same outline, moved down by that much, is taken away.</summary>
    void DrawEdge(SKCanvas canvas, SKPaint paint, SKRect rect, float line, float height, Color color)
    {
        if (height == 0 || color.A == 0)
            return;
        using SKRoundRect inner = Outline(rect, line), moved = Outline(rect, line);
        moved.Offset(0, height);
        canvas.Save();
        canvas.ClipRoundRect(inner, SKClipOperation.Intersect, antialias: true);
        canvas.ClipRoundRect(moved, SKClipOperation.Difference, antialias: true);
        paint.Color = (SKColor)color;
        canvas.DrawRect(rect, paint);
        canvas.Restore();
    }

    SKRoundRect Outline(SKRect rect, float inside)
    {
        var outline = new SKRoundRect();
        float half = MathF.Min(rect.Width, rect.Height) / 2;
        rect.Inflate(-inside, -inside);
        if (Form is ShapeForm.Ellipse)
            outline.SetOval(rect);
        else
            (Form is ShapeForm.Pill ? new Corners(half) : Radius).Inside(inside).Apply(outline, rect);
        return outline;
    }
}
