/*
 * Draws either the selection or a blinking caret, reading both from the Writing object it shares
 * with the text field. Follow must come before the first Draw, as it sets the references that
 * drawing uses. The field then enables this graphic while it has the focus, and calls Moved to
 * restart the blink.
 */
using SkiaSharp;

namespace Engine;

/// <summary>Draws the caret and the selection of a text field over its text.</summary>
sealed class TextMarks : Graphic
{
    public const float CaretWidth = 3;

    /// <summary>Seconds that the caret is seen, and then not.</summary>
    const double Blink = 0.53;

    static readonly SKPaint _paint = new();

    Text _text = null!;
    Writing _writing = null!;
    Color _selection;
    double _movedAt;

    protected internal override float Reach => CaretWidth;
    protected internal override bool NeedsRoom => false;

    public void Follow(Text text, Writing writing, Color selection)
    {
        (this._text, this._writing, this._selection) = (text, writing, selection);
        Enabled = CatchesPointer = false;
    }

    /// <summary>A caret that moves is seen.</summary>
    public void Moved() => _movedAt = Clock.Real;

    protected internal override void Draw(Painter painter)
    {
        // The remainder runs from 0 to 1.06 seconds and the caret shows below 0.53, so a move,
        // which restarts it at 0, shows the caret at once.
        if (_writing.First < _writing.End)
            DrawSelection(painter);
        else if ((Clock.Real - _movedAt) % (2 * Blink) < Blink)
        {
            Rect place = _text.RectOf(_writing.Caret);
            Fill(painter, _text.Color, new(_text.StartOf(_writing.Caret), place.Bottom, CaretWidth, place.Height));
        }
    }

    void DrawSelection(Painter painter)
    {
        for (int i = 0; i < _text.LineCount; i++)
        {
            TextPart line = _text.Line(i);
            int first = Math.Max(line.First, _writing.First), last = Math.Min(line.End, _writing.End) - 1;
            if (first > last)
                continue;
            Rect place = _text.RectOf(first);
            // Starting at the caret's width keeps a selected line break visible even if it has no
            // width.
            float left = place.Left, right = place.Left + CaretWidth;
            for (int c = first; c <= last; c++)
                (left, right) = (MathF.Min(left, _text.RectOf(c).Left), MathF.Max(right, _text.RectOf(c).Right));
            Fill(painter, _selection, new(left, place.Bottom, right - left, place.Height));
        }
    }

    void Fill(Painter painter, Color color, Rect place)
    {
        _paint.ColorF = color with { A = color.A * painter.Tint.A };
        // The canvas counts down from the object's top left corner, while rects count upwards,
        // hence the swapped subtraction.
        painter.Canvas.DrawRect(place.Left - Object.Rect.Left, Object.Rect.Top - place.Top, place.Width, place.Height, _paint);
    }
}
