using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>Draws the scene: each object's graphics, then its children, in sibling order.</summary>
public static class Renderer
{
    static readonly Painter painter = new();

    /// <summary>The window's drawing context, for hosts that draw through one. Set it anew when it was lost.</summary>
    public static GRContext? Context { get => Textures.Context; set => Textures.Context = value; }

    public static void Draw(SKCanvas canvas)
    {
        canvas.Clear(SKColors.Black);
        painter.Canvas = canvas;
        painter.PixelScale = Screen.Scale;
        Draw(Scene.Root, 1);
        canvas.ResetMatrix();
    }

    static void Draw(SceneObject o, float alpha)
    {
        if (o.Scale.X == 0 || o.Scale.Y == 0)
            return;
        ReadOnlySpan<Component> components = o.ComponentSpan;
        foreach (Component component in components)
            if (component is Group { IsRunning: true } group)
                alpha *= group.Alpha;
        if (alpha <= 0)
            return;
        foreach (Component component in components)
            if (component is Graphic { IsRunning: true, Color.A: > 0 } graphic)
            {
                painter.Alpha = alpha;
                painter.Tint = graphic.Color with { A = graphic.Color.A * alpha };
                painter.Size = o.Size;
                painter.Matrix = ToPixels(o);
                painter.Canvas.SetMatrix(painter.Matrix);
                graphic.Draw(painter);
            }
        foreach (SceneObject child in o.ChildSpan)
            if (child.IsLive)
                Draw(child, alpha);
    }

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
