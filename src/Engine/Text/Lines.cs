/*
 * Breaks shaped letters into lines and gives each letter its place in a rectangle. Arrange looks
 * for a font size by trial, breaks the lines at it, evens out centred ones, cuts what has no room
 * and then places the rest. Each trial runs Break, which overwrites Size, the lines and the
 * letters' widths, so only the latest one counts. The natural measures run it too, and leave lines
 * without places behind. Bounds and PlaceOf therefore need an Arrange as the last call before
 * them.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>Arranges the letters of a text in lines. Nothing is shaped for that, so trying many sizes is cheap.</summary>
sealed class Lines(Text text, Letters letters)
{
    /// <summary>Room for rounding, so that a text fits into the width that it asked for.</summary>
    const float Slack = 0.02f;

    /// <summary>
    /// Holds at least one line after a Break, even for an empty text; Bounds and Height rely on
    /// that.
    /// </summary>
    readonly List<Line> _lines = [];

    public ReadOnlySpan<Line> All => CollectionsMarshal.AsSpan(_lines);

    /// <summary>The font size in use.</summary>
    public float Size { get; private set; }

    /// <summary>By how much that is more than asked for, or less.</summary>
    public float Growth => text.Size > 0 ? Size / text.Size : 1;

    /// <summary>Whether letters are left out that had no room.</summary>
    public bool IsCut { get; private set; }

    /// <summary>The rectangle around all lines.</summary>
    public SKRect Bounds
    {
        get
        {
            // Left and right start at the opposite extremes, so that the first line replaces both.
            var bounds = new SKRect(float.MaxValue, _lines[0].Baseline - _lines[0].Ascent, float.MinValue, _lines[^1].Baseline + _lines[^1].Descent);
            foreach (ref readonly Line line in All)
                (bounds.Left, bounds.Right) = (MathF.Min(bounds.Left, line.X), MathF.Max(bounds.Right, line.X + line.Width));
            return bounds;
        }
    }

    /// <summary>
    /// With endless width, only line breaks in the text end a line. Padding is not included.
    /// </summary>
    public float NaturalWidth()
    {
        Break(text.Size, float.PositiveInfinity);
        float width = 0;
        foreach (ref readonly Line line in All)
            width = MathF.Max(width, line.Width);
        return width;
    }

    /// <summary>
    /// The width is taken as room for letters alone; padding is neither subtracted from it nor
    /// added to the height.
    /// </summary>
    public float NaturalHeight(float width)
    {
        Break(text.Size, text.Wraps ? width : float.PositiveInfinity);
        return Height(text.MaxLines > 0 ? Math.Min(text.MaxLines, _lines.Count) : _lines.Count);
    }

    /// <summary>Puts every letter into its place in a rectangle of that size, counted from its top left corner.</summary>
    public void Arrange(Vector2 size)
    {
        Vector2 room = size - new Vector2(text.Padding.Left + text.Padding.Right, text.Padding.Top + text.Padding.Bottom);
        // Needed although Fitting has broken lines already: its last trial may have been a size
        // that was too large, or it may have made none.
        Break(Fitting(room), text.Wraps ? room.X : float.PositiveInfinity);
        if (text.Wraps)
            Even(room.X);
        // Comes after Even, which breaks the lines anew and would bring back those that were cut.
        Cut(room);
        Place(room);
    }

    /// <summary>
    /// A size in units shrinks with the text: 20 units in a text of 40 that is shown at 30 become
    /// 20 * 0.75 = 15.
    /// </summary>
    public float SizeOf(in LetterStyle style) => Of(style.Size, Size);

    /// <summary>What a tag asks for in units, parts being those of <paramref name="whole"/>. All tags shrink with the text.</summary>
    public float Of(Measure measure, float whole) => measure.IsPart ? measure.Value * whole : measure.Value * Growth;

    /// <summary>The rectangle of a letter, as wide as it pushes the next one away and as high as a line of its size.</summary>
    public SKRect PlaceOf(int index)
    {
        ref Letter letter = ref letters.All[index];
        // A letter that was cut off gets an empty rectangle at the end of the last line.
        if (letter.Line < 0)
            return new(_lines[^1].X + _lines[^1].Width, _lines[^1].Baseline, _lines[^1].X + _lines[^1].Width, _lines[^1].Baseline);
        LetterStyle style = letters.StyleOf(index);
        // Places count downwards, so a positive offset raises the letter.
        float size = SizeOf(style), baseline = _lines[letter.Line].Baseline - Of(style.Offset, size);
        return new(letter.X, baseline - style.Face.Ascent * size, letter.X + letter.Width, baseline + style.Face.Descent * size);
    }

    /// <summary>The largest size between the two allowed ones at which everything has room.</summary>
    float Fitting(Vector2 room)
    {
        float fits = text.MinSize > 0 ? MathF.Min(MathF.Max(text.MinSize, Text.Smallest), text.Size) : text.Size, tooLarge = MathF.Max(text.MaxSize, text.Size);
        // Without a range, the asked size is taken untested. Otherwise the largest is tried first,
        // as it needs no search when it fits.
        if (fits == tooLarge || Fits(tooLarge, room))
            return tooLarge;
        // Halves the range until it is at most 0.5 wide. Between 16 and 24, where 20.3 would just
        // fit, it tries 20, 22, 21 and 20.5 and returns 20. The lower end is never tested itself,
        // so it also comes back when nothing fits.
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

    bool Fits(float size, Vector2 room)
    {
        Break(size, text.Wraps ? room.X : float.PositiveInfinity);
        // Break knows nothing of MaxLines, so surplus lines count here as a lack of room.
        if (text.MaxLines > 0 && _lines.Count > text.MaxLines || Height(_lines.Count) > room.Y + Slack)
            return false;
        // A torn word makes a size too large, though its pieces are narrow enough. Lines that
        // don't wrap are still held to the room's width.
        foreach (ref readonly Line line in All)
            if (line.TearsWord || line.Width > room.X + Slack)
                return false;
        return true;
    }

    /// <summary>
    /// Fills each line as far as it goes, then returns to the last place to break. With letters 1
    /// wide and room for 5, "one two three" becomes "one ", "two " and "three". A line break at the
    /// very end adds one empty line.
    /// </summary>
    void Break(float size, float width)
    {
        // Must be set before the loop, since SizeOf reads it for the width of each letter.
        Size = size;
        _lines.Clear();
        Span<Letter> all = letters.All;
        int first = 0;
        bool more = true;
        while (more)
        {
            var line = new Line { First = first, End = all.Length, EndsParagraph = true };
            more = false;
            float x = 0;
            int breakAt = first;
            for (int i = first; i < all.Length; i++)
            {
                ref Letter letter = ref all[i];
                if (letter.Is(LetterKind.NewLine))
                {
                    line.End = i + 1;
                    more = true;
                    break;
                }
                letter.Width = letter.Advance * SizeOf(letters.StyleOf(i)) + (letter.Is(LetterKind.White) ? text.WordSpacing : 0);
                // White space may hang over the edge and never starts a new line. The first letter
                // stays however wide it is, so each further line moves on by at least one letter.
                if (x + letter.Width > width + Slack && i > first && !letter.Is(LetterKind.White))
                {
                    // No place to break was found since the line's start, so the word is torn in
                    // front of this letter.
                    line.TearsWord = breakAt == first;
                    line.End = line.TearsWord ? i : breakAt;
                    line.EndsParagraph = false;
                    more = true;
                    break;
                }
                x += letter.Width + text.LetterSpacing;
                if (letter.Is(LetterKind.Breaks))
                    breakAt = i + 1;
            }
            Measure(ref line);
            _lines.Add(line);
            first = line.End;
        }
    }

    /// <summary>Lines in the middle are about equally long, so that no single word is left for the last one.</summary>
    void Even(float width)
    {
        int count = _lines.Count;
        // Applies only to text that was wrapped, has no torn word and has all its lines centred.
        if (count < 2 || text.Justified || !_lines.Exists(line => !line.EndsParagraph) || _lines.Exists(line => line.TearsWord || line.Align.Before().X != 0.5f))
            return;
        // Looks for the narrowest width that keeps the number of lines. With letters 1 wide and
        // room for 11, "aaa bbb ccc" and "dd" become "aaa bbb" and "ccc dd". Place still centres
        // them in the full room.
        float fits = width, tooNarrow = width / 2;
        while (fits - tooNarrow > Size / 4)
        {
            float middle = (fits + tooNarrow) / 2;
            Break(Size, middle);
            if (_lines.Count == count && !_lines.Exists(line => line.TearsWord))
                fits = middle;
            else
                tooNarrow = middle;
        }
        // The last width tried may have been too narrow, so the lines are broken once more at the
        // one that fits.
        Break(Size, fits);
    }

    void Measure(ref Line line)
    {
        Span<Letter> all = letters.All;
        line.VisibleEnd = line.End;
        while (line.VisibleEnd > line.First && all[line.VisibleEnd - 1].Is(LetterKind.White))
            line.VisibleEnd--;
        // Spacing stands between letters only, so one is taken off in advance: three letters of 10
        // with a spacing of 2 give 34.
        line.Width = line.VisibleEnd > line.First ? -text.LetterSpacing : 0;
        for (int i = line.First; i < line.VisibleEnd; i++)
            line.Width += all[i].Width + text.LetterSpacing;

        LetterStyle first = letters.StyleOf(line.First);
        // The first letter's tag decides for the line and is not mirrored; only the text's own
        // alignment is.
        line.Align = first.Align ?? (text.Mirrors && letters.IsBackwards ? text.Align.Mirrored() : text.Align);
        // A value of 0 means that no tag has set a line height.
        line.Spacing = first.LineHeight.Value > 0 ? first.LineHeight : new(text.LineHeight, true);
        // Runs at least once, so that an empty line is as high as its style asks.
        for (int i = line.First; i < Math.Max(line.VisibleEnd, line.First + 1); i++)
        {
            LetterStyle style = letters.StyleOf(i);
            float own = SizeOf(style);
            line.Ascent = MathF.Max(line.Ascent, style.Face.Ascent * own);
            line.Descent = MathF.Max(line.Descent, style.Face.Descent * own);
        }
    }

    float Height(int count)
    {
        // The advances end at the last baseline; the descent below it completes the height. Count
        // must be at least 1.
        float height = _lines[count - 1].Descent;
        for (int i = 0; i < count; i++)
            height += Advance(i);
        return height;
    }

    /// <summary>From the baseline above, or the top of the text, to that of this line.</summary>
    float Advance(int line) => line == 0 ? _lines[0].Ascent
        : Of(_lines[line].Spacing, _lines[line - 1].Descent + _lines[line].Ascent) + (_lines[line - 1].EndsParagraph ? text.ParagraphSpacing : 0);

    void Cut(Vector2 room)
    {
        int keep = text.MaxLines > 0 ? Math.Min(text.MaxLines, _lines.Count) : _lines.Count;
        // MaxLines holds for every overflow, the height only for those that aren't Visible. One
        // line stays even if it is too high.
        if (text.Overflow != TextOverflow.Visible)
            while (keep > 1 && Height(keep) > room.Y + Slack)
                keep--;
        bool cuts = IsCut = keep < _lines.Count;
        CollectionsMarshal.SetCount(_lines, keep);
        // Dots go to lines that are too wide and, when lines were dropped, to the last one left.
        // No two lines share a First, so it identifies that line.
        if (text.Overflow == TextOverflow.Ellipsis)
            foreach (ref Line line in CollectionsMarshal.AsSpan(_lines))
                if (line.Width > room.X + Slack || cuts && line.First == _lines[^1].First)
                    AddEllipsis(ref line, room.X);
    }

    void AddEllipsis(ref Line line, float width)
    {
        Span<Letter> all = letters.All;
        // Also drops white space in front of the dots. Their width is measured again each time,
        // since it follows the style of the last letter left. In very narrow room only the dots
        // remain.
        while (line.VisibleEnd > line.First && (line.Width + EllipsisWidth(line) > width + Slack || all[line.VisibleEnd - 1].Is(LetterKind.White)))
            line.Width -= all[--line.VisibleEnd].Width + text.LetterSpacing;
        line.Width += EllipsisWidth(line);
        line.HasEllipsis = IsCut = true;
    }

    float EllipsisWidth(in Line line)
    {
        LetterStyle style = letters.StyleOf(Math.Max(line.First, line.VisibleEnd - 1));
        // The letter's face may be a fallback for its character, so the dots come from the style's
        // own face.
        return style.OwnFace.Ellipsis.Advance * SizeOf(style) + text.LetterSpacing;
    }

    void Place(Vector2 room)
    {
        float height = Height(_lines.Count);
        // Before gives the share of free room that goes above the text. Where the text is higher
        // than the room, that share is negative and it starts further up.
        float y = text.Padding.Top + (room.Y - height) * text.Align.Before().Y;
        Span<Letter> all = letters.All;
        Span<Line> rows = CollectionsMarshal.AsSpan(_lines);
        // Letters that no line takes up below keep -1, which marks them as cut off.
        foreach (ref Letter letter in all)
            letter.Line = -1;
        for (int i = 0; i < rows.Length; i++)
        {
            ref Line line = ref rows[i];
            y += Advance(i);
            line.Baseline = y;
            float free = room.X - line.Width;
            // Free room is shared among the gaps: 12 units over 3 gaps add 4 to each. A
            // paragraph's last line is not stretched, and a line without gaps divides by 1.
            float stretch = text.Justified && !line.EndsParagraph ? MathF.Max(0, free) / Math.Max(1, Gaps(line)) : 0;
            line.X = text.Padding.Left + (stretch > 0 ? 0 : free * line.Align.Before().X);
            line.Dots = line.X;
            // In a text read from right to left the dots stand on the left, so the letters begin
            // behind them.
            float x = line.HasEllipsis && letters.IsBackwards ? line.X + EllipsisWidth(line) : line.X;
            // Without dots, white space at the end gets places too, beyond the line's width.
            int end = line.HasEllipsis ? line.VisibleEnd : line.End;
            // Holds, for each visible place from left to right, which letter of the line stands
            // there. White space at the end isn't part of it and follows in its own order.
            List<int>? order = letters.HasBackwards ? ReadingOrder.Of(all[line.First..line.VisibleEnd], letters.Plain, letters.IsBackwards) : null;
            for (int l = line.First; l < end; l++)
            {
                ref Letter letter = ref all[order == null || l >= line.VisibleEnd ? l : line.First + order[l - line.First]];
                letter.Line = i;
                letter.X = x;
                x += letter.Width + text.LetterSpacing + (letter.Is(LetterKind.White) ? stretch : 0);
            }
            if (!letters.IsBackwards)
                line.Dots = x;
        }
    }

    /// <summary>
    /// Must count the same letters that Place stretches, or the line would miss the right edge.
    /// </summary>
    int Gaps(in Line line)
    {
        int gaps = 0;
        foreach (ref Letter letter in letters.All[line.First..line.VisibleEnd])
            gaps += letter.Is(LetterKind.White) ? 1 : 0;
        return gaps;
    }
}
