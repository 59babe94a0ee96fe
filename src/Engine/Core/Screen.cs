using System.Numerics;

namespace Engine;

/// <summary>
/// The window in pixels and in units. One unit is one unit of the 1920×1080 design; a window of another shape shows
/// more units to the sides or above and below, never less than the design, all of which lies in the safe area.
/// </summary>
public static class Screen
{
    public static readonly Vector2 Design = new(1920, 1080);

    public static int Width { get; private set; } = 1920;
    public static int Height { get; private set; } = 1080;

    /// <summary>Pixels for each unit.</summary>
    public static float Scale { get; private set; } = 1;

    public static Vector2 Size => new(Width / Scale, Height / Scale);

    /// <summary>The part, in pixels and with y up, that no notch or rounded corner covers.</summary>
    public static Rect SafeArea { get; private set; } = new(0, 0, 1920, 1080);

    /// <summary>The units that this costs at each side. Left and right lose the same, so the middle stays in the middle.</summary>
    public static Edges Margins { get; private set; }

    public static event Action? Resized;

    static Screen() => Statics.OnReset(() => Resized = null);

    public static void Resize(int width, int height, Rect? safeArea = null)
    {
        Width = Math.Max(1, width);
        Height = Math.Max(1, height);
        SafeArea = safeArea ?? new(0, 0, Width, Height);
        float sides = MathF.Max(SafeArea.Left, Width - SafeArea.Right), top = Height - SafeArea.Top, bottom = SafeArea.Bottom;
        Scale = MathF.Min((Width - 2 * sides) / Design.X, (Height - top - bottom) / Design.Y);
        Margins = new(sides / Scale, top / Scale, sides / Scale, bottom / Scale);
        Scene.Root.Size = Size;
        Resized?.Invoke();
    }

    /// <summary>From pixels counted from the top left to world units counted from the middle.</summary>
    public static Vector2 ToWorld(Vector2 pixels) => new((pixels.X - Width / 2f) / Scale, (Height / 2f - pixels.Y) / Scale);

    public static Vector2 ToPixels(Vector2 world) => new(Width / 2f + world.X * Scale, Height / 2f - world.Y * Scale);
}
