/*
 * Turns a string into letters, glyphs and word ranges that can be laid out at many sizes without
 * shaping again. Read lets Markup take out the tags, then Split makes one letter of each text
 * element and notes words, places to break and reading direction. After that, Shape fills in the
 * glyphs and advances for stretches that share a face and a direction. The lists are reused, so a
 * new Read replaces all earlier results. Lines later writes widths and places into the same
 * letters through All.
 */
using System.Globalization;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A string as shaped letters. That depends on the string and its fonts alone, not on sizes.</summary>
sealed class Letters
{
    /// <summary>Of a sprite, in parts of the font size: a little more than a capital. Then the room on each side of it.</summary>
    public const float PictureHeight = 1.1f, PictureMargin = 0.06f;

    readonly Markup _markup = new();
    readonly List<Letter> _letters = [];
    readonly List<Glyph> _glyphs = [];
    readonly List<TextPart> _words = [];

    public int Count => _letters.Count;
    /// <summary>
    /// A view of the list's own storage, so that callers can change letters in place. It must be
    /// taken again after letters are added.
    /// </summary>
    public Span<Letter> All => CollectionsMarshal.AsSpan(_letters);
    public ReadOnlySpan<Glyph> Glyphs => CollectionsMarshal.AsSpan(_glyphs);
    public IReadOnlyList<TextPart> Words => _words;

    /// <summary>The text without its tags.</summary>
    public ReadOnlySpan<char> Plain => _markup.Plain;

    /// <summary>Whether some letters, and the text as a whole, are read from right to left.</summary>
    public bool HasBackwards { get; private set; }
    public bool IsBackwards { get; private set; }

    /// <summary>
    /// An index past the last letter gives the last style. Empty texts, and the empty line after a
    /// final line break, need that to have a height.
    /// </summary>
    public LetterStyle StyleOf(int letter) => _markup.Styles[letter < _letters.Count ? _letters[letter].Style : ^1].Style;

    public void Read(string value, bool tags, LetterStyle style)
    {
        _markup.Read(value, tags, style);
        _letters.Clear();
        _glyphs.Clear();
        _words.Clear();
        HasBackwards = IsBackwards = false;
        Split();
        // HarfBuzz shapes one font and one direction at a time, so a stretch ends where either
        // changes. Line breaks and pictures get no glyphs and end it too.
        for (int first = 0, end; first < _letters.Count; first = end)
        {
            end = first + 1;
            if (IsGlyphless(first))
                continue;
            while (end < _letters.Count && !IsGlyphless(end) && StyleOf(first).Face == StyleOf(end).Face &&
                   _letters[first].Is(LetterKind.Backwards) == _letters[end].Is(LetterKind.Backwards))
                end++;
            Shape(first, end);
        }
    }

    bool IsGlyphless(int letter) => _letters[letter].Is(LetterKind.NewLine) || StyleOf(letter).Picture != null;

    void Split()
    {
        ReadOnlySpan<char> text = _markup.Plain;
        int style = 0;
        bool inWord = false, hasLetter = false;
        for (int at = 0, length; at < text.Length; at += length)
        {
            length = StringInfo.GetNextTextElementLength(text[at..]);
            // Starts rise strictly, so one pass over the styles is enough: the last one that
            // begins at or before the letter holds.
            while (style + 1 < _markup.Styles.Count && _markup.Styles[style + 1].Start <= at)
                style++;
            bool wasInWord = inWord;
            // Punctuation goes on with a word only as a joint: "don't" is one word, while the full
            // stop in "end." is outside.
            inWord = char.IsPunctuation(text[at]) ? inWord && IsJoint(text, at) : !char.IsWhiteSpace(text[at]);
            if (inWord && wasInWord)
                _words[^1] = new(_words[^1].First, _letters.Count + 1);
            else if (inWord)
                _words.Add(new(_letters.Count, _letters.Count + 1));
            LetterKind kind = IsBackwards && text[at] is '(' or ')' or '[' or ']' ? LetterKind.Backwards : KindOf(text, at); // they are turned around, too
            // The first letter with a direction decides for the whole text: Latin before Hebrew
            // sets HasBackwards only, Hebrew before Latin sets both. Digits and signs before it
            // don't count.
            if (kind == LetterKind.Backwards)
                (HasBackwards, IsBackwards) = (true, IsBackwards || !hasLetter);
            hasLetter = hasLetter || kind == LetterKind.Backwards || char.IsLetter(text[at]);
            _letters.Add(new() { Start = at, Length = length, Style = style, Kind = kind });
            // A square picture gets 1.1 + 2 * 0.06 = 1.22 of the font size.
            if (_markup.Styles[style].Style.Picture is { } picture)
                All[^1].Advance = picture.Size.X / picture.Size.Y * PictureHeight + 2 * PictureMargin;
        }
    }

    /// <summary>The sign within a word such as "don't" or "well-known".</summary>
    static bool IsJoint(ReadOnlySpan<char> text, int at) =>
        text[at] is '\'' or '’' or '-' && at + 1 < text.Length && char.IsLetterOrDigit(text[at + 1]);

    /// <summary>
    /// No-break spaces are white but give no place to break. A dash gives one only behind something
    /// other than white space, so "-5" stays whole. In scripts without spaces, a character followed
    /// by punctuation gives none, which keeps the punctuation from starting a line.
    /// </summary>
    static LetterKind KindOf(ReadOnlySpan<char> text, int at) => text[at] switch
    {
        '\n' or '\r' => LetterKind.White | LetterKind.NewLine,
        '\u00a0' or '\u202f' => LetterKind.White,
        '-' or '–' or '—' => at > 0 && !char.IsWhiteSpace(text[at - 1]) ? LetterKind.Breaks : LetterKind.None,
        // Scripts without spaces.
        >= '\u2e80' and <= '\u9fff' or >= '\uff00' and <= '\uffef' => at + 1 < text.Length && char.IsPunctuation(text[at + 1]) ? LetterKind.None : LetterKind.Breaks,
        char c => char.IsWhiteSpace(c) ? LetterKind.White | LetterKind.Breaks : ReadingOrder.IsBackwards(c) ? LetterKind.Backwards : LetterKind.None,
    };

    /// <summary>
    /// Face.Shape appends glyphs in the order of the text for both directions, so glyphs and
    /// letters can be walked together.
    /// </summary>
    void Shape(int first, int end)
    {
        Span<Letter> all = All;
        Face face = StyleOf(first).Face;
        int start = all[first].Start, glyph = _glyphs.Count;
        face.Shape(_markup.Plain, start, all[end - 1].Start + all[end - 1].Length - start, all[first].Is(LetterKind.Backwards), _glyphs);
        bool lacking = false;
        for (int at = first; glyph < _glyphs.Count; glyph++)
        {
            // Char is a place in the plain text. Letters that are passed over here without a glyph
            // keep a count and an advance of 0.
            while (_glyphs[glyph].Char >= all[at].Start + all[at].Length)
                at++;
            ref Letter letter = ref all[at];
            // One box stands for a character that the font lacks, also where that is made of several code points.
            if (letter.GlyphCount++ == 0)
            {
                // Glyph 0 is the font's sign for a missing character. If the first one is missing,
                // its box stays and the letter's other glyphs become blanks without width.
                letter.Glyph = glyph;
                lacking = _glyphs[glyph].Id == 0;
            }
            else if (lacking || _glyphs[glyph].Id == 0)
                _glyphs[glyph] = new(_glyphs[glyph].Char, face.Blank, 0, 0, 0);
            letter.Advance += _glyphs[glyph].Advance;
        }
    }
}
