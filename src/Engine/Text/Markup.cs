/*
 * Splits a string with tags into plain characters and a list of styles, each with the place where
 * it begins. Read copies the text between tags through Append, which also changes style for emoji
 * and for characters that need another face. Tag handles one tag and Apply puts its wish into a
 * style. Closing a tag builds the style anew from the outer one and the tags still open. What
 * isn't a known tag stays in the text as it was written.
 */
using System.Globalization;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Takes the tags out of a string and remembers what they ask for. The README beside this file lists them.</summary>
sealed class Markup
{
    /// <summary>Stands in the text where a sprite does.</summary>
    public const char PictureSign = '\ufffc';

    readonly List<char> _chars = [];
    readonly List<(int Start, LetterStyle Style)> _styles = [];
    /// <summary>
    /// Places in the string being read, in the order of opening, so they hold for a single Read.
    /// </summary>
    readonly List<(Range Name, Range Value)> _open = [];
    LetterStyle _outer;

    /// <summary>The text without its tags.</summary>
    public ReadOnlySpan<char> Plain => CollectionsMarshal.AsSpan(_chars);

    /// <summary>Where each style begins in the plain text; it holds until the next one.</summary>
    public List<(int Start, LetterStyle Style)> Styles => _styles;

    public void Read(string source, bool tags, LetterStyle style)
    {
        _chars.Clear();
        _styles.Clear();
        _open.Clear();
        _outer = style;
        // Puts a style at place 0 before any text, so that the last style can be asked for
        // everywhere below.
        Begin(style);
        if (!tags)
        {
            // Emoji and missing characters are looked after even when tags are not read.
            Append(source);
            return;
        }
        int at = 0;
        while (at < source.Length)
        {
            int tag = source.IndexOf('<', at);
            Append(source.AsSpan(at, (tag < 0 ? source.Length : tag) - at));
            if (tag < 0)
                break;
            int end = source.IndexOf('>', tag);
            if (end > 0 && Tag(source, tag + 1, end) is { } next)
                at = next;
            else
            {
                // Only the sign itself is taken as text and reading goes on right behind it, so a
                // real tag later in "a < b <i>c" is still found.
                _chars.Add('<');
                at = tag + 1;
            }
        }
    }

    /// <summary>Obeys the tag between two places and returns where the text goes on, or null when it is none.</summary>
    int? Tag(string source, int start, int end)
    {
        ReadOnlySpan<char> tag = source.AsSpan(start, end - start);
        int sign = tag.IndexOf('=');
        // Both count from the start of the source: "<size=20>" at its beginning gives the name
        // 1..5 and the value 6..8.
        Range name = start..(sign < 0 ? end : start + sign), value = (sign < 0 ? end : start + sign + 1)..end;
        if (Is(tag, "br"))
            _chars.Add('\n');
        else if (Is(source.AsSpan()[name], "sprite"))
        {
            string picture = source[value].Trim('"', ' ');
            if (picture.Length == 0 || picture.Contains("..") || Path.IsPathRooted(picture))
                return null; // texts also come from outside, and name pictures of the game only
            LetterStyle style = _styles[^1].Style;
            // The picture's style covers just the one sign; the style from before begins again
            // behind it.
            Begin(style with { Picture = Assets.Get<Picture>(picture) });
            _chars.Add(PictureSign);
            Begin(style);
        }
        else if (Is(tag, "noparse"))
        {
            const string close = "</noparse>";
            int stop = source.IndexOf(close, end, StringComparison.OrdinalIgnoreCase);
            // Without a closing tag, all the rest of the string is plain text.
            Append(source.AsSpan(end + 1, (stop < 0 ? source.Length : stop) - end - 1));
            return stop < 0 ? source.Length : stop + close.Length;
        }
        else if (tag is ['/', .. var closed])
        {
            // Finds the latest open tag of that name, not just the latest one, so tags may
            // overlap. A closing tag that closes nothing stays in the text.
            int last = _open.Count - 1;
            while (last >= 0 && !closed.Equals(source.AsSpan()[_open[last].Name], StringComparison.OrdinalIgnoreCase))
                last--;
            if (last < 0)
                return null;
            _open.RemoveAt(last);
            // A style doesn't remember what a tag replaced, so the remaining ones are applied
            // again in order. In "<b><i>x</b>y" the y is still italic.
            LetterStyle style = _outer;
            foreach ((Range Name, Range Value) still in _open)
                Apply(source.AsSpan()[still.Name], source.AsSpan()[still.Value], ref style);
            Begin(style);
        }
        else
        {
            // Works on a copy, so a refused tag leaves no trace even if Apply has already changed
            // something.
            LetterStyle style = _styles[^1].Style;
            if (!Apply(source.AsSpan()[name], source.AsSpan()[value], ref style))
                return null;
            _open.Add((name, value));
            Begin(style);
        }
        return end + 1;
    }

    /// <summary>
    /// Copying a style with another weight or slant keeps its old face, so the face is looked up
    /// again here.
    /// </summary>
    void Begin(LetterStyle style)
    {
        style.Face = Face.Of(style.Weight, style.Italic);
        Add(style);
    }

    void Add(in LetterStyle style)
    {
        // A style that got no characters is replaced. So starts rise strictly, which Letters
        // relies on when it steps through them.
        if (_styles.Count > 0 && _styles[^1].Start == _chars.Count)
            _styles.RemoveAt(_styles.Count - 1);
        _styles.Add((_chars.Count, style));
    }

    void Append(ReadOnlySpan<char> text)
    {
        if (text.IsEmpty)
            return;
        LetterStyle style = _styles[^1].Style;
        // Each character asks this face first, so the text returns to it as soon as a fallback is
        // no longer needed.
        Face own = Face.Of(style.Weight, style.Italic);
        for (int at = 0; at < text.Length; at++)
        {
            char c = text[at];
            if (Emoji.At(text[at..], out int length) is { } picture)
            {
                // The emoji's characters stay in the plain text, while the picture's style covers
                // exactly them.
                Add(style with { Picture = picture });
                _chars.AddRange(text.Slice(at, length));
                Add(style);
                // One less than the length, because the loop adds one itself.
                at += length - 1;
                continue;
            }
            Face face = own.For(text[at..]);
            if (face != style.Face)
                Add(style = style with { Face = face });
            if (face.IsSystems)
            {
                // A face from the machine takes the whole text element, so that a character of
                // several code points isn't split between faces.
                length = StringInfo.GetNextTextElementLength(text[at..]);
                _chars.AddRange(text.Slice(at, length));
                // Control characters such as tabs become spaces; only line breaks are kept.
                at += length - 1;
            }
            else
                _chars.Add(c is < ' ' and not ('\n' or '\r') ? ' ' : c);
        }
    }

    static bool Is(ReadOnlySpan<char> a, ReadOnlySpan<char> b) => a.Equals(b, StringComparison.OrdinalIgnoreCase);

    static bool Apply(ReadOnlySpan<char> name, ReadOnlySpan<char> value, ref LetterStyle style)
    {
        // Room for the longest name, "line-height" with 11 characters. A name that doesn't fit
        // gives -1 and matches no case.
        Span<char> lower = stackalloc char[12];
        int length = name.ToLowerInvariant(lower);
        value = value.Trim("\"' ");
        switch (length < 0 ? name : lower[..length])
        {
            case "b" when value.IsEmpty:
                // Never makes letters thinner: Black, 900, stays Black.
                style.Weight = (FontWeight)Math.Max((int)style.Weight, (int)FontWeight.Bold);
                return true;
            case "i" when value.IsEmpty:
                return style.Italic = true;
            case "u" when value.IsEmpty:
                return style.Underlined = true;
            case "s" when value.IsEmpty:
                return style.Struck = true;
            case "weight":
                // TryParse accepts any number, so IsDefined is needed: "700" is Bold, while "450"
                // is refused.
                bool weighs = Enum.TryParse(value, ignoreCase: true, out FontWeight weight) && Enum.IsDefined(weight);
                style.Weight = weight;
                return weighs;
            case "color":
                bool known = Color.TryParse(value, out Color color);
                style.Color = color;
                return known;
            case "size":
                return Measure.TryParse(value, out style.Size) && style.Size.Value > 0;
            case "offset":
                return Measure.TryParse(value, out style.Offset);
            case "line-height":
                return Measure.TryParse(value, out style.LineHeight) && style.LineHeight.Value > 0;
            case "align":
                // Accepts only the three horizontal alignments, as a line has no vertical one of
                // its own.
                bool aligned = Enum.TryParse(value, ignoreCase: true, out Alignment align) && align is Alignment.Left or Alignment.Center or Alignment.Right;
                style.Align = align;
                return aligned;
            case "link" when !value.IsEmpty:
                style.Link = value.ToString();
                return true;
            default:
                return false;
        }
    }
}
