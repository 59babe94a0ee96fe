using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>Draws the scene: each object's graphics, then its children, in sibling order.</summary>
public static class Renderer
{
    static readonly Painter painter = new();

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
        foreach (Component component in o.Components)
            if (component is Graphic { IsRunning: true } graphic)
            {
                painter.Alpha = alpha;
                painter.Tint = graphic.Color with { A = graphic.Color.A * alpha };
                painter.Size = o.Size;
                painter.Canvas.SetMatrix(ToPixels(o));
                graphic.Draw(painter);
            }
        foreach (SceneObject child in o.Children)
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
