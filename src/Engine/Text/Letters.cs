using System.Globalization;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A string as shaped letters. That depends on the string and its fonts alone, not on sizes.</summary>
sealed class Letters
{
    /// <summary>Of a sprite, in parts of the font size: a little more than a capital. Then the room on each side of it.</summary>
    public const float PictureHeight = 1.1f, PictureMargin = 0.06f;

    readonly Markup markup = new();
    readonly List<Letter> letters = [];
    readonly List<Glyph> glyphs = [];
    readonly List<TextPart> words = [];

    public int Count => letters.Count;
    public Span<Letter> All => CollectionsMarshal.AsSpan(letters);
    public ReadOnlySpan<Glyph> Glyphs => CollectionsMarshal.AsSpan(glyphs);
    public IReadOnlyList<TextPart> Words => words;

    /// <summary>The text without its tags.</summary>
    public ReadOnlySpan<char> Plain => markup.Plain;

    public LetterStyle StyleOf(int letter) => markup.Styles[letter < letters.Count ? letters[letter].Style : ^1].Style;

    public void Read(string value, bool tags, LetterStyle style)
    {
        markup.Read(value, tags, style);
        letters.Clear();
        glyphs.Clear();
        words.Clear();
        Split();
        for (int first = 0, end; first < letters.Count; first = end)
        {
            end = first + 1;
            if (IsGlyphless(first))
                continue;
            while (end < letters.Count && !IsGlyphless(end) && StyleOf(first).Face == StyleOf(end).Face)
                end++;
            Shape(first, end);
        }
    }

    bool IsGlyphless(int letter) => letters[letter].Is(LetterKind.NewLine) || StyleOf(letter).Picture != null;

    void Split()
    {
        ReadOnlySpan<char> text = markup.Plain;
        int style = 0;
        bool inWord = false;
        for (int at = 0, length; at < text.Length; at += length)
        {
            length = StringInfo.GetNextTextElementLength(text[at..]);
            while (style + 1 < markup.Styles.Count && markup.Styles[style + 1].Start <= at)
                style++;
            bool wasInWord = inWord;
            inWord = char.IsPunctuation(text[at]) ? inWord && IsJoint(text, at) : !char.IsWhiteSpace(text[at]);
            if (inWord && wasInWord)
                words[^1] = new(words[^1].First, letters.Count + 1);
            else if (inWord)
                words.Add(new(letters.Count, letters.Count + 1));
            letters.Add(new() { Start = at, Length = length, Style = style, Kind = KindOf(text, at) });
            if (markup.Styles[style].Style.Picture is { } picture)
                All[^1].Advance = picture.Size.X / picture.Size.Y * PictureHeight + 2 * PictureMargin;
        }
    }

    /// <summary>The sign within a word such as "don't" or "well-known".</summary>
    static bool IsJoint(ReadOnlySpan<char> text, int at) =>
        text[at] is '\'' or '’' or '-' && at + 1 < text.Length && char.IsLetterOrDigit(text[at + 1]);

    static LetterKind KindOf(ReadOnlySpan<char> text, int at) => text[at] switch
    {
        '\n' or '\r' => LetterKind.White | LetterKind.NewLine,
        '\u00a0' or '\u202f' => LetterKind.White,
        '-' or '–' or '—' => at > 0 && !char.IsWhiteSpace(text[at - 1]) ? LetterKind.Breaks : LetterKind.None,
        char c => char.IsWhiteSpace(c) ? LetterKind.White | LetterKind.Breaks : LetterKind.None,
    };

    void Shape(int first, int end)
    {
        Span<Letter> all = All;
        Face face = StyleOf(first).Face;
        int start = all[first].Start, glyph = glyphs.Count;
        face.Shape(markup.Plain, start, all[end - 1].Start + all[end - 1].Length - start, glyphs);
        bool lacking = false;
        for (int at = first; glyph < glyphs.Count; glyph++)
        {
            while (glyphs[glyph].Char >= all[at].Start + all[at].Length)
                at++;
            ref Letter letter = ref all[at];
            // One box stands for a character that the font lacks, also where that is made of several code points.
            if (letter.GlyphCount++ == 0)
            {
                letter.Glyph = glyph;
                lacking = glyphs[glyph].Id == 0;
            }
            else if (lacking || glyphs[glyph].Id == 0)
                glyphs[glyph] = new(glyphs[glyph].Char, face.Blank, 0, 0, 0);
            letter.Advance += glyphs[glyph].Advance;
        }
    }
}
