/*
 * Moves and turns each letter whenever the text has been arranged, by reading the curve at the
 * letter's centre.
 */
using System.Numerics;

namespace Ridar;

/// <summary>Bends a text along a curve, whose time runs from 0 at the left end of the text to 1 at its right end.</summary>
public sealed class PolishingCurvedText : Component
{
    const float Step = 0.0001f;

    [Field] Text? _textComponent;
    [Field] Curve VertexCurve = Curve.Parse("0 0, 0.25 2, 0.5 0, 0.75 2, 1 0");
    [Field] float CurveScale = 1;

    protected override void OnCreate() => (_textComponent ??= Get<Text>()!).Arranged += curveText;

    protected override void OnDestroy() => _textComponent!.Arranged -= curveText;

    void curveText()
    {
        Text text = _textComponent!;
        Rect bounds = text.Bounds;
        for (int i = 0; i < text.CharacterCount; i++)
        {
            Rect place = text.RectOf(i);
            // Letters without an area are left alone; a height of zero would divide by zero below.
            if (place.Width <= 0 || place.Height <= 0)
                continue;
            // In a text 200 wide, a letter centred 50 from the left has x = 0.25, where the
            // default curve lifts it by 2.
            float x = (place.Center.X - bounds.Left) / bounds.Width, y = VertexCurve.At(x) * CurveScale, rise = VertexCurve.At(x + Step) * CurveScale - y;
            ref CharacterLook look = ref text.Look(i);
            // The letter turns about its baseline, at half its width.
            look.Pivot = new(0.5f, (text.BaselineOf(i) - place.Bottom) / place.Height);
            look.Offset = new Vector2(0, y);
            // Step is a share of the width, so it is scaled to the same units as the rise before
            // the slope becomes an angle.
            look.Angle = float.RadiansToDegrees(MathF.Atan2(rise, Step * bounds.Width));
        }
    }
}
