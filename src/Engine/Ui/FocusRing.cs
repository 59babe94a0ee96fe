using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>
/// For who plays without a mouse: Tab goes to the next control that could be tapped now and draws a ring around it, Space and Enter tap it.
/// </summary>
sealed class FocusRing : Graphic, IKeyboard
{
    const float Gap = 7, Width = 6, Roundest = 54;

    /// <summary>Controls whose middles differ by less in height stand beside each other.</summary>
    const float Row = 50;

    static readonly SKPaint _dark = Line(new(0x2B, 0x10, 0x55), Width * 2), _light = Line(SKColors.White, Width);

    static SKPaint Line(SKColor color, float width) => new() { Color = color, StrokeWidth = width, Style = SKPaintStyle.Stroke, IsAntialias = true };

    protected internal override float Reach => Gap + Width;

    /// <summary>False when there is nothing to go to.</summary>
    public static bool GoOn(bool back)
    {
        List<Control> all = [.. Scene.Root.GetAllBelow<Control>().Where(IsThere)
            .OrderByDescending(static control => MathF.Round(control.Object.WorldRect.Center.Y / Row)).ThenBy(static control => control.Object.WorldRect.Center.X)];
        if (all.Count == 0)
            return false;
        int here = all.FindIndex(static control => control.Object == Input.Focus);
        Control next = all[(back ? Math.Max(here, 0) + all.Count - 1 : here + 1) % all.Count];
        if (next is TextField field)
        {
            field.Focus();
            field.SelectAll();
            return true;
        }
        next.Object.GetOrAdd<FocusRing>().CatchesPointer = false;
        Input.Focus = next.Object;
        return true;
    }

    static bool IsThere(Control control) =>
        control is Button or Toggle or TextField && control is { FillsScreen: false, IsWithinReach: true };

    void IKeyboard.OnFocus(bool has) { }

    void IKeyboard.OnWrite(string text) { }

    bool IKeyboard.OnKey(KeyPress key)
    {
        if (key.Key is not (Key.Space or Key.Enter))
            return false;
        if (Get<Control>() is not { } control || !IsThere(control))
        {
            Input.Focus = null; // a window has opened over it
            return false;
        }
        Input.Tap(Object);
        return true;
    }

    protected internal override void Draw(Painter painter)
    {
        if (Input.Focus != Object)
            return;
        Vector2 size = painter.Size;
        float round = MathF.Min(Roundest, MathF.Min(size.X, size.Y) / 2) + Gap;
        SKRect place = new(-Gap, -Gap, size.X + Gap, size.Y + Gap);
        painter.Canvas.DrawRoundRect(place, round, round, _dark);
        painter.Canvas.DrawRoundRect(place, round, round, _light);
    }
}
