/*
 * Splits a string into letters, has a face turn them into glyphs, breaks the letters into lines
 * and builds a text blob for each stretch of one style in a line. Shape comes first, since all
 * else reads its letters and styles; NaturalWidth, NaturalHeight and Arrange may then follow as
 * often as sizes change. These three share one list of lines, so asking for a natural size
 * discards the arranged lines, and Arrange has to run again before they are read. Glyph measures
 * are kept for a font size of 1 and multiplied later, which is why a new size needs no new
 * shaping.
 */
using System.Globalization;
using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Turns the string of a <see cref="Text"/> into placed glyphs, in two steps: shaping, which depends on the string and the
/// fonts alone, and arranging in lines, which is repeated when the size or the room changes.
/// </summary>
sealed class Typesetter(Text text)
{
    /// <summary>Room for rounding, so that a text fits into the width that it asked for.</summary>
    const float Slack = 0.02f;

    /// <summary>
    /// Shared by all typesetters and refilled for each blob, so two texts must not build their runs
    /// at the same time.
    /// </summary>
    static readonly SKTextBlobBuilder builder = new();
    static readonly List<ushort> ids = [];
    static readonly List<SKPoint> points = [];

    readonly List<Glyph> glyphs = [];
    readonly List<Letter> letters = [];
    readonly List<LetterStyle> styles = [];
    readonly List<Line> lines = [];
    /// <summary>
    /// Owns the blobs: they are disposed when the next runs are built, so nobody may hold on to one
    /// beyond that.
    /// </summary>
    readonly List<Run> runs = [];

    /// <summary>
    /// These spans look straight into the lists; one taken before Shape or Arrange must not be used
    /// after it.
    /// </summary>
    public ReadOnlySpan<Letter> Letters => CollectionsMarshal.AsSpan(letters);
    public ReadOnlySpan<Line> Lines => CollectionsMarshal.AsSpan(lines);
    public ReadOnlySpan<Run> Runs => CollectionsMarshal.AsSpan(runs);
    public ReadOnlySpan<LetterStyle> Styles => CollectionsMarshal.AsSpan(styles);

    /// <summary>The font size in use, after shrinking.</summary>
    public float Size { get; private set; }

    /// <summary>
    /// Reads the string, weight and slant anew. Lines and runs still describe the old letters until
    /// Arrange replaces them.
    /// </summary>
    public void Shape(string value)
    {
        glyphs.Clear();
        letters.Clear();
        styles.Clear();
        styles.Add(new(Face.Of(text.Weight, text.Italic)));
        Split(value);
        for (int first = 0, end; first < letters.Count; first = end)
        {
            end = first + 1;
            // A line break gets no glyphs and so keeps an advance of 0.
            if (letters[first].Is(LetterKind.NewLine))
                continue;
            while (end < letters.Count && ShapesWith(letters[first], letters[end]))
                end++;
            Shape(value, first, end);
        }
    }

    /// <summary>
    /// Letters go to the face together when face and direction agree. A mere difference in size
    /// does not part them, as shaping knows no size.
    /// </summary>
    bool ShapesWith(in Letter a, in Letter b) =>
        styles[a.Style].Face == styles[b.Style].Face && a.Is(LetterKind.Leftwards) == b.Is(LetterKind.Leftwards) && !b.Is(LetterKind.NewLine);

    /// <summary>
    /// Makes one letter of each text element, so that an accent stays with its base and "\r\n"
    /// counts as a single line break.
    /// </summary>
    void Split(ReadOnlySpan<char> value)
    {
        for (int at = 0, length; at < value.Length; at += length)
        {
            length = StringInfo.GetNextTextElementLength(value[at..]);
            char c = value[at];
            // A line may end after a blank, but not after the two no-break spaces. It may also end
            // after a dash that follows something other than a blank: "well-known" can part after
            // the dash, while the one in "at -5" stays with its number.
            LetterKind kind = c is '\n' or '\r' ? LetterKind.NewLine | LetterKind.White
                : char.IsWhiteSpace(c) ? c is '\u00a0' or '\u202f' ? LetterKind.White : LetterKind.White | LetterKind.Breaks
                : c is '-' or '–' or '—' or '\u200b' && at > 0 && !char.IsWhiteSpace(value[at - 1]) ? LetterKind.Breaks
                : LetterKind.None;
            letters.Add(new() { Start = at, Length = length, Kind = kind });
        }
    }

    /// <summary>
    /// Appends the glyphs of one stretch and hands them out to its letters. It adds to their counts
    /// and advances, so it may run just once over a letter.
    /// </summary>
    void Shape(string value, int first, int end)
    {
        Span<Letter> all = CollectionsMarshal.AsSpan(letters);
        bool leftwards = all[first].Is(LetterKind.Leftwards);
        int start = all[first].Start, glyph = glyphs.Count;
        styles[all[first].Style].Face.Shape(value, start, all[end - 1].Start + all[end - 1].Length - start, leftwards, glyphs);
        // Glyphs are expected from left to right, so in a stretch that reads leftwards the letters
        // are walked from the last to the first.
        for (int at = leftwards ? end - 1 : first; glyph < glyphs.Count; glyph++)
        {
            int from = glyphs[glyph].Char;
            // Glyph.Char is a place in the whole string. Letters skipped here, such as the second
            // of two that were joined into one glyph, keep no glyphs and no width.
            while (from < all[at].Start || from >= all[at].Start + all[at].Length)
                at += leftwards ? -1 : 1;
            ref Letter letter = ref all[at];
            if (letter.GlyphCount++ == 0)
                letter.Glyph = glyph;
            letter.Advance += glyphs[glyph].Advance;
        }
    }

    public float NaturalWidth()
    {
        Break(text.Size, float.PositiveInfinity);
        float width = 0;
        foreach (ref readonly Line line in Lines)
            width = MathF.Max(width, line.Width);
        return width;
    }

    /// <summary>
    /// Measures at the full size, before any shrinking, and counts no more than the permitted
    /// lines.
    /// </summary>
    public float NaturalHeight(float width)
    {
        Break(text.Size, text.Wraps ? width : float.PositiveInfinity);
        if (text.MaxLines > 0 && lines.Count > text.MaxLines)
            CollectionsMarshal.SetCount(lines, text.MaxLines);
        return Height();
    }

    public void Arrange(Vector2 room)
    {
        Size = Fitting(room);
        Break(Size, text.Wraps ? room.X : float.PositiveInfinity);
        Cut(room);
        Place(room);
        BuildRuns();
    }

    /// <summary>
    /// A style's own size shrinks along with the text: 18 within a text of 36 becomes 12 when that
    /// is set at 24.
    /// </summary>
    float SizeOf(in LetterStyle style, float size) => style.Size > 0 ? style.Size / text.Size * size : style.Scale * size;

    /// <summary>The largest size between the two allowed ones at which everything has room.</summary>
    float Fitting(Vector2 room)
    {
        if (text.MinSize <= 0 || text.MinSize >= text.Size || Fits(text.Size, room))
            return text.Size;
        // Halves the range until it is at most 0.5 wide: from 20 to 36 that takes five tries. The
        // lower end is returned, which has passed the test unless it is still MinSize; that one is
        // used even if it does not fit.
        float fits = text.MinSize, tooLarge = text.Size;
        while (tooLarge - fits > 0.5f)
        {
            float middle = (fits + tooLarge) / 2;
            if (Fits(middle, room))
                fits = middle;
            else
                tooLarge = middle;
        }
        return fits;
    }

    /// <summary>
    /// Leaves the lines broken for the size it tried, which is why Arrange breaks them again
    /// afterwards. A word torn apart counts as not fitting.
    /// </summary>
    bool Fits(float size, Vector2 room)
    {
        Break(size, text.Wraps ? room.X : float.PositiveInfinity);
        if (text.MaxLines > 0 && lines.Count > text.MaxLines || Height() > room.Y + Slack)
            return false;
        foreach (ref readonly Line line in Lines)
            if (line.Torn || line.Width > room.X + Slack)
                return false;
        return true;
    }

    /// <summary>
    /// Fills the lines greedily and makes at least one, even of an empty string, so that others may
    /// read the last line unasked.
    /// </summary>
    void Break(float size, float width)
    {
        lines.Clear();
        Span<Letter> all = CollectionsMarshal.AsSpan(letters);
        int first = 0;
        do
        {
            var line = new Line { First = first, End = all.Length, EndsParagraph = true };
            float x = 0;
            int breakAt = first;
            for (int i = first; i < all.Length; i++)
            {
                ref Letter letter = ref all[i];
                if (letter.Is(LetterKind.NewLine))
                {
                    line.End = i + 1;
                    break;
                }
                letter.Width = letter.Advance * SizeOf(styles[letter.Style], size);
                // Blanks may hang over the edge, and the first letter stays however narrow the
                // room is; otherwise a line could be empty and the loop would not end.
                if (x + letter.Width > width + Slack && i > first && !letter.Is(LetterKind.White))
                {
                    // With letters and blanks 10 wide and room for 35, "ab cd" overflows at "c"
                    // and ends after the blank. Without such a place the word is torn before the
                    // letter that overflows.
                    line.Torn = breakAt == first;
                    line.End = line.Torn ? i : breakAt;
                    line.EndsParagraph = false;
                    break;
                }
                x += letter.Width + text.LetterSpacing;
                if (letter.Is(LetterKind.Breaks))
                    breakAt = i + 1;
            }
            Measure(ref line, size);
            lines.Add(line);
            // The condition below adds an empty line after a final line break: "a\n" gives two
            // lines, the second starting past the last letter.
            first = line.End;
        }
        while (first < all.Length || all.Length > 0 && all[^1].Is(LetterKind.NewLine) && lines[^1].First < all.Length);
    }

    void Measure(ref Line line, float size)
    {
        Span<Letter> all = CollectionsMarshal.AsSpan(letters);
        line.VisibleEnd = line.End;
        while (line.VisibleEnd > line.First && all[line.VisibleEnd - 1].Is(LetterKind.White))
            line.VisibleEnd--;
        // Takes back the spacing that the loop adds after the last letter: three letters of 10
        // with a spacing of 2 make 34.
        line.Width = line.VisibleEnd > line.First ? -text.LetterSpacing : 0;
        line.Ascent = line.Descent = 0;
        // Runs at least once, so that a line without visible letters still gets a height, past the
        // end of the string from the last style.
        for (int i = line.First; i < Math.Max(line.VisibleEnd, line.First + 1); i++)
        {
            LetterStyle style = styles[i < all.Length ? all[i].Style : styles.Count - 1];
            float own = SizeOf(style, size);
            line.Ascent = MathF.Max(line.Ascent, style.Face.Ascent * own);
            line.Descent = MathF.Max(line.Descent, style.Face.Descent * own);
            if (i < line.VisibleEnd)
                line.Width += all[i].Width + text.LetterSpacing;
        }
    }

    float Height()
    {
        float height = 0;
        for (int i = 0; i < lines.Count; i++)
            height += Advance(i);
        return height + lines[^1].Descent;
    }

    /// <summary>From the baseline above (or the top of the text) to that of this line.</summary>
    float Advance(int line) => line == 0 ? lines[0].Ascent : (lines[line - 1].Descent + lines[line].Ascent) * text.LineHeight;

    /// <summary>
    /// Drops lines beyond MaxLines whatever the overflow, and those below the rectangle unless it
    /// is Visible.
    /// </summary>
    void Cut(Vector2 room)
    {
        int keep = text.MaxLines > 0 ? Math.Min(text.MaxLines, lines.Count) : lines.Count;
        if (text.Overflow is not TextOverflow.Visible)
        {
            float height = 0;
            for (int i = 0; i < keep; i++)
            {
                height += Advance(i);
                // Lowering the limit also ends the loop. The first line stays even where it is too
                // high.
                if (i > 0 && height + lines[i].Descent > room.Y + Slack)
                    keep = i;
            }
        }
        bool cut = keep < lines.Count;
        CollectionsMarshal.SetCount(lines, keep);
        ref Line last = ref CollectionsMarshal.AsSpan(lines)[^1];
        if (text.Overflow is TextOverflow.Ellipsis && (cut || last.Width > room.X + Slack))
            AddEllipsis(ref last, room.X);
    }

    void AddEllipsis(ref Line line, float width)
    {
        line.HasEllipsis = true;
        // Drops blanks too, so that the ellipsis follows a letter. Its width is asked anew each
        // time, because the letter now last may have another style.
        while (line.VisibleEnd > line.First && (line.Width + EllipsisWidth(line) > width + Slack || letters[line.VisibleEnd - 1].Is(LetterKind.White)))
            line.Width -= letters[--line.VisibleEnd].Width + text.LetterSpacing;
        line.Width += EllipsisWidth(line);
    }

    /// <summary>
    /// Uses the size in use, so Arrange must have set Size before it cuts.
    /// </summary>
    float EllipsisWidth(in Line line)
    {
        LetterStyle style = styles[letters[Math.Max(line.First, line.VisibleEnd - 1)].Style];
        return style.Face.Ellipsis.Advance * SizeOf(style, Size);
    }

    void Place(Vector2 room)
    {
        float height = Height();
        float y = text.Place switch { TextPlace.Top => 0, TextPlace.Middle => (room.Y - height) / 2, _ => room.Y - height };
        Span<Letter> all = CollectionsMarshal.AsSpan(letters);
        Span<Line> rows = CollectionsMarshal.AsSpan(lines);
        for (int i = 0; i < rows.Length; i++)
        {
            ref Line line = ref rows[i];
            y += Advance(i);
            line.Baseline = y;
            float free = room.X - line.Width, stretch = 0;
            if (text.Align is TextAlign.Justified && !line.EndsParagraph && free > 0)
            {
                int gaps = 0;
                for (int l = line.First; l < line.VisibleEnd; l++)
                    gaps += all[l].Is(LetterKind.White) ? 1 : 0;
                // Room of 100 for a line of 88 with three blanks widens each by 4.
                stretch = gaps > 0 ? free / gaps : 0;
            }
            line.X = text.Align switch { TextAlign.Center => free / 2, TextAlign.Right => free, _ => 0 };
            float x = line.X;
            // Goes on to End, so that hanging blanks and line breaks have a place as well, though
            // they are not drawn.
            for (int l = line.First; l < line.End; l++)
            {
                ref Letter letter = ref all[l];
                letter.Line = i;
                letter.X = x;
                x += letter.Width + text.LetterSpacing + (letter.Is(LetterKind.White) ? stretch : 0);
            }
        }
    }

    void BuildRuns()
    {
        foreach (ref Run run in CollectionsMarshal.AsSpan(runs))
            run.Blob?.Dispose();
        runs.Clear();
        foreach (ref readonly Line line in Lines)
            for (int first = line.First, end; first < line.VisibleEnd; first = end)
            {
                int style = letters[first].Style;
                for (end = first + 1; end < line.VisibleEnd && letters[end].Style == style;)
                    end++;
                var run = new Run { First = first, End = end, Style = style, Size = SizeOf(styles[style], Size) };
                run.Blob = Blob(run, line, withEllipsis: line.HasEllipsis && end == line.VisibleEnd);
                runs.Add(run);
            }
    }

    /// <summary>
    /// Scales the glyphs to the run's size and puts them at their final places, so the blob needs
    /// no further offset within the text.
    /// </summary>
    SKTextBlob? Blob(in Run run, in Line line, bool withEllipsis)
    {
        ids.Clear();
        points.Clear();
        float end = line.X;
        for (int i = run.First; i < run.End; i++)
        {
            Letter letter = letters[i];
            float x = letter.X;
            for (int g = letter.Glyph; g < letter.Glyph + letter.GlyphCount; g++)
            {
                Glyph glyph = glyphs[g];
                ids.Add(glyph.Id);
                points.Add(new(x + glyph.X * run.Size, line.Baseline + glyph.Y * run.Size));
                x += glyph.Advance * run.Size;
            }
            end = letter.X + letter.Width;
        }
        Face face = styles[run.Style].Face;
        if (withEllipsis)
        {
            ids.Add(face.Ellipsis.Id);
            points.Add(new(end, line.Baseline));
        }
        // The font is the face's own and keeps the size it was last given, so it is set before
        // each run.
        face.Font.Size = run.Size;
        builder.AddPositionedRun(CollectionsMarshal.AsSpan(ids), face.Font, CollectionsMarshal.AsSpan(points));
        return builder.Build();
    }
}
