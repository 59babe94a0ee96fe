using SkiaSharp;

namespace Engine;

/// <summary>Draws the caret and the selection of a text field over its text.</summary>
sealed class TextMarks : Graphic
{
    public const float CaretWidth = 3;

    /// <summary>Seconds that the caret is seen, and then not.</summary>
    const double Blink = 0.53;

    static readonly SKPaint paint = new();

    Text text = null!;
    Writing writing = null!;
    Color selection;
    double movedAt;

    protected internal override float Reach => CaretWidth;

    public void Follow(Text text, Writing writing, Color selection)
    {
        (this.text, this.writing, this.selection) = (text, writing, selection);
        Enabled = CatchesPointer = false;
    }

    /// <summary>A caret that moves is seen.</summary>
    public void Moved() => movedAt = Clock.Real;

    protected internal override void Draw(Painter painter)
    {
        if (writing.First < writing.End)
            DrawSelection(painter);
        else if ((Clock.Real - movedAt) % (2 * Blink) < Blink)
        {
            Rect place = text.RectOf(writing.Caret);
            Fill(painter, text.Color, place with { Size = new(CaretWidth, place.Height) });
        }
    }

    void DrawSelection(Painter painter)
    {
        for (int i = 0; i < text.LineCount; i++)
        {
            TextPart line = text.Line(i);
            int first = Math.Max(line.First, writing.First), last = Math.Min(line.End, writing.End) - 1;
            if (first > last)
                continue;
            Rect start = text.RectOf(first), end = text.RectOf(last);
            Fill(painter, selection, start with { Size = new(MathF.Max(CaretWidth, end.Right - start.Left), start.Height) });
        }
    }

    void Fill(Painter painter, Color color, Rect place)
    {
        paint.ColorF = color with { A = color.A * painter.Tint.A };
        painter.Canvas.DrawRect(place.Left - Object.Rect.Left, Object.Rect.Top - place.Top, place.Width, place.Height, paint);
    }
}
