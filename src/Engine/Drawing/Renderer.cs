using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>Draws the scene, layer by layer: each object's graphics, then its children, in sibling order.</summary>
public static class Renderer
{
    const float Invisible = 0.5f / 255;

    static readonly Painter _painter = new();
    static int _draws;

    /// <summary>The window's drawing context, for hosts that draw through one. Set it anew when it was lost.</summary>
    public static GRContext? Context { get => Textures.Context; set => Textures.Context = value; }

    /// <summary>What the last picture took.</summary>
    public static DrawingCounts Counts { get; private set; }

    /// <summary>The first thing that should have been in the last picture and could not be drawn, as a sentence. Players only miss it; tests fail.</summary>
    internal static string? Fault { get; private set; }

    public static void Draw(SKCanvas canvas)
    {
        (_draws, Fault) = (0, null);
        canvas.Clear(SKColors.Black);
        Textures.Share();
        SoftSprite.Begin();
        _painter.Begin(canvas);
        SKRect window = SKRect.Create(Screen.Width, Screen.Height);
        foreach (Layers.Layer layer in Layers.Sorted())
            if (layer.IsSeen)
                DrawGuarded(layer.Top, ShadeAbove(layer.Top), window, isLayer: true);
        _painter.Finish(_painter.Saves);
        canvas.ResetMatrix();
        Counts = _painter.Count(_draws);
    }

    /// <summary>A picture of what the window shows now.</summary>
    public static SKImage Capture()
    {
        var info = new SKImageInfo(Screen.Width, Screen.Height);
        using SKSurface surface = Context is { } context ? SKSurface.Create(context, budgeted: false, info) : SKSurface.Create(info);
        Draw(surface.Canvas);
        SKImage drawn = surface.Snapshot();
        if (Context == null)
            return drawn;
        using (drawn)
            return drawn.ToRasterImage(ensurePixelData: true);
    }

    static Shade ShadeAbove(SceneObject o)
    {
        Shade shade = Shade.None;
        for (SceneObject? above = o.Parent; above != null; above = above.Parent)
            if (above.Get<Group>() is { IsRunning: true } group)
                shade *= group.Shade;
        return shade;
    }

    /// <summary>One object's failure stops nobody else, and leaves them none of its clips and layers.</summary>
    static void DrawGuarded(SceneObject o, Shade shade, SKRect clip, bool isLayer = false)
    {
        int saves = _painter.Saves;
        try
        {
            Draw(o, shade, clip, isLayer, isGlint: false);
        }
        catch (Exception error)
        {
            Log.Error(error, $"Drawing '{o.Path}'");
            Miss(o, $"fails with {error}");
            _painter.Finish(saves);
        }
    }

    static void Miss(SceneObject o, string why) => Fault ??= $"'{o.Path}' {why}";

    /// <summary>What cannot be seen is left out: for nothing, for being elsewhere, and with all below it for being clear, flat or nowhere.</summary>
    static void Draw(SceneObject o, Shade shade, SKRect clip, bool isLayer, bool isGlint)
    {
        Shade shadeAbove = shade;
        Mask? mask = null;
        Glint? glint = null;
        bool isSeen = false;
        foreach (Component component in o.ComponentSpan)
            switch (component)
            {
                case Group { IsRunning: true } group:
                    shade *= group.Shade;
                    if (group.Order != null && !isLayer)
                        return;
                    break;
                case Mask { IsRunning: true } found:
                    mask = found;
                    break;
                case Glint { IsRunning: true, IsSeen: true } found:
                    glint = isGlint ? null : found;
                    break;
                case Graphic { IsRunning: true }:
                    isSeen = true;
                    break;
            }
        if (shade.Color.A < Invisible)
            return;
        Matrix3x2 world = o.World;
        float growth = MathF.Abs(world.GetDeterminant());
        if (growth < 1e-6f)
            return;
        if (!float.IsFinite(growth + world.M31 + world.M32 + o.Size.X + o.Size.Y))
        {
            Miss(o, "has no finite place.");
            return;
        }

        SKMatrix matrix = isSeen || mask != null || glint != null ? ToPixels(o) : default;
        if (isSeen)
            foreach (Component component in o.ComponentSpan)
                if (component is Graphic { IsRunning: true } graphic && graphic.Color.A * shade.Color.A >= Invisible
                    && Meets(clip, Around(matrix, o.Size, graphic.Reach)))
                    Draw(graphic, shade, matrix);

        if (o.ChildSpan.Length > 0)
            DrawChildren(o, shade, clip, mask, matrix);

        if (glint != null && Meets(clip, Around(matrix, o.Size, 0)))
        {
            _painter.Place(matrix, o.Size, Shade.None, Color.White, isStill: false);
            glint.Begin(_painter);
            Draw(o, shadeAbove, clip, isLayer, isGlint: true);
            _painter.Place(matrix, o.Size, Shade.None, Color.White, isStill: false);
            glint.End(_painter);
        }
    }

    static void Draw(Graphic graphic, Shade shade, in SKMatrix matrix)
    {
        SceneObject o = graphic.Object;
        if (graphic.NeedsRoom && !HasRoom(o))
        {
            if (graphic is Text text && !string.IsNullOrWhiteSpace(text.Value))
                Miss(o, "has letters, but no size.");
            return;
        }
        _painter.Place(matrix, o.Size, shade, graphic.Color, !o.IsMoving);
        graphic.Draw(_painter);
        _draws++;
        if (_painter.HasMissed)
            Miss(o, "has a picture without a finite place.");
    }

    static bool HasRoom(SceneObject o) => o.Size is { X: > 0, Y: > 0 };

    static void DrawChildren(SceneObject o, Shade shade, SKRect clip, Mask? mask, in SKMatrix matrix)
    {
        if (mask != null)
        {
            SKRect inside = Around(matrix, o.Size, 0);
            if (!HasRoom(o) || !Meets(clip, inside))
                return;
            clip.Intersect(inside);
            _painter.Place(matrix, o.Size, Shade.None, Color.White, isStill: false);
            mask.Begin(_painter, isUpright: matrix is { SkewX: 0, SkewY: 0 });
        }
        foreach (SceneObject child in o.ChildrenInSight)
            if (child.IsLive)
                DrawGuarded(child, shade, clip);
        if (mask != null)
        {
            _painter.Place(matrix, o.Size, Shade.None, Color.White, isStill: false);
            mask.End(_painter);
        }
    }

    /// <summary>The smallest upright rectangle around an object's, in pixels, as centre and half its size.</summary>
    static SKRect Around(in SKMatrix m, Vector2 size, float reach)
    {
        Vector2 half = size / 2, far = half + new Vector2(reach);
        float x = m.ScaleX * half.X + m.SkewX * half.Y + m.TransX, y = m.SkewY * half.X + m.ScaleY * half.Y + m.TransY;
        float w = MathF.Abs(m.ScaleX) * far.X + MathF.Abs(m.SkewX) * far.Y, h = MathF.Abs(m.SkewY) * far.X + MathF.Abs(m.ScaleY) * far.Y;
        return new(x - w, y - h, x + w, y + h);
    }

    // Sides that are not numbers, from an endless reach, count as meeting.
    static bool Meets(in SKRect clip, in SKRect r) => !(r.Left >= clip.Right || r.Right <= clip.Left || r.Top >= clip.Bottom || r.Bottom <= clip.Top);

    /// <summary>From the middle of the window upwards to its top left corner downwards.</summary>
    internal static Matrix3x2 WorldToPixels => new(Screen.Scale, 0, 0, -Screen.Scale, Screen.Width / 2f, Screen.Height / 2f);

    /// <summary>From an object's rectangle, counted from its top left corner downwards, to the pixels of the window.</summary>
    static SKMatrix ToPixels(SceneObject o)
    {
        Matrix3x2 m = o.World;
        float s = Screen.Scale;
        Vector2 corner = Vector2.Transform(new(o.Rect.Left, o.Rect.Top), m);
        return new SKMatrix(
            m.M11 * s, -m.M21 * s, corner.X * s + Screen.Width / 2f,
            -m.M12 * s, m.M22 * s, Screen.Height / 2f - corner.Y * s,
            0, 0, 1);
    }
}
