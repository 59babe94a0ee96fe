using HarfBuzzSharp;
using SkiaSharp;
using Buffer = HarfBuzzSharp.Buffer;

namespace Engine;

/// <summary>
/// A font file: its letters' shapes and measures, in parts of the font size. Where the game has letters of its own, such as
/// <c>content/fonts/Black.ttf</c>, only characters that these lack come from the fonts beside the program, and what those lack from the machine's.
/// </summary>
sealed class Face
{
    static readonly Dictionary<(string Content, FontWeight, bool), Face> _known = [];
    static readonly Buffer _buffer = new();

    // Each character keeps glyphs of its own, so that it can be shown, coloured and moved alone.
    static readonly Feature[] _features = [new(Tag.Parse("liga"), 0, 0, uint.MaxValue), new(Tag.Parse("clig"), 0, 0, uint.MaxValue)];

    /// <summary>Of fonts with pictures in place of shapes.</summary>
    static readonly uint[] _colors = [.. new[] { "COLR", "CBDT", "sbix", "SVG " }.Select(static tag => (uint)Tag.Parse(tag))];

    readonly Font _shaper;
    readonly float _unit;
    readonly Face? _rest;
    readonly FontWeight _weight;
    readonly bool _italic;

    /// <summary>The library frees them itself.</summary>
    readonly List<Blob> _tables = [];

    Face(string file, FontWeight weight, bool italic, Face? rest = null) : this(Open(file), slants: rest != null && italic)
    {
        (_weight, _italic, _rest) = (weight, italic, rest);
    }

    /// <summary>One of the system's. It keeps to the lines of the face that it stands beside.</summary>
    public Face(SKTypeface font, bool italic, Face beside) : this(font, slants: italic && !font.IsItalic)
    {
        IsSystems = true;
        IsColored = Array.Exists(_colors, tag => font.GetTableSize(tag) > 0);
        (CapHeight, LineHeight, Ascent, Descent) = (beside.CapHeight, beside.LineHeight, beside.Ascent, beside.Descent);
        (Underline, Strikeout, RuleHeight) = (beside.Underline, beside.Strikeout, beside.RuleHeight);
    }

    Face(SKTypeface font, bool slants)
    {
        using var face = new HarfBuzzSharp.Face((_, tag) => Table(font, tag));
        _shaper = new(face);
        _unit = 1f / face.UnitsPerEm;
        Font = new(font, 1)
        {
            Subpixel = true,
            LinearMetrics = true,
            Edging = SKFontEdging.Antialias,
            Hinting = SKFontHinting.None,
            SkewX = slants ? -0.2f : 0,
        };
        SKFontMetrics metrics = Font.Metrics;
        CapHeight = metrics.CapHeight;
        _shaper.TryGetHorizontalFontExtents(out FontExtents line); // a font has other ones for Windows, which the system would take there
        LineHeight = (float)(line.Ascender - line.Descender) / face.UnitsPerEm;
        // The same room above capitals and below the baseline, so that digits stand in the middle of a cell.
        Descent = (LineHeight - CapHeight) / 2;
        Ascent = LineHeight - Descent;
        Underline = metrics.UnderlinePosition ?? 0.1f;
        Strikeout = CapHeight * -0.36f; // through the middle of small letters
        RuleHeight = metrics.UnderlineThickness ?? 0.05f;
        ushort dots = Font.GetGlyph('…');
        Blank = Font.GetGlyph(' ');
        Ellipsis = new(0, dots, Font.GetGlyphWidths([dots])[0], 0, 0);
    }

    /// <summary>The libraries don't find every path that Windows has.</summary>
    static SKTypeface Open(string file)
    {
        using SKData data = SKData.CreateCopy(File.ReadAllBytes(file));
        return SKTypeface.FromData(data);
    }

    unsafe Blob Table(SKTypeface font, Tag tag)
    {
        if (!font.TryGetTableData(tag, out byte[] bytes) || bytes.Length == 0)
            return Blob.Empty;
        fixed (byte* start = bytes)
            _tables.Add(new((nint)start, bytes.Length, MemoryMode.Duplicate));
        return _tables[^1];
    }

    /// <summary>For building blobs: set its size first.</summary>
    public SKFont Font { get; }

    public float CapHeight { get; }
    public float LineHeight { get; }
    public float Ascent { get; }
    public float Descent { get; }

    /// <summary>From the baseline down to the middle of a line under or through the text, and that line's height.</summary>
    public float Underline { get; }
    public float Strikeout { get; }
    public float RuleHeight { get; }

    /// <summary>Comes from the machine, and has whole characters of any script.</summary>
    public bool IsSystems { get; }

    /// <summary>Its letters are pictures, and need no outline.</summary>
    public bool IsColored { get; }

    public ushort Blank { get; }
    public Glyph Ellipsis { get; }

    public static Face Of(FontWeight weight, bool italic)
    {
        if (_known.TryGetValue((Assets.Root, weight, italic), out Face? face))
            return face;
        string name = weight is FontWeight.Regular ? italic ? "Italic" : "Regular" : italic ? $"{weight}Italic" : $"{weight}";
        string file = Path.Combine(AppContext.BaseDirectory, "fonts", $"Roboto-{name}.ttf");
        if (!File.Exists(file))
            throw new AssetException($"fonts/Roboto-{name}.ttf", "this font file is missing beside the program");
        var plain = new Face(file, weight, italic);
        return _known[(Assets.Root, weight, italic)] = OwnFile(weight) is { } own ? new(own, weight, italic, plain) : plain;
    }

    /// <summary>The game's own letters of the nearest weight.</summary>
    static string? OwnFile(FontWeight wanted)
    {
        string? nearest = null;
        int distance = int.MaxValue;
        foreach (FontWeight weight in Enum.GetValues<FontWeight>())
        {
            string file = Path.Combine(Assets.Root, "fonts", $"{weight}.ttf");
            if (Math.Abs(weight - wanted) <= distance && File.Exists(file))
                (nearest, distance) = (file, Math.Abs(weight - wanted));
        }
        return nearest;
    }

    /// <summary>The face that has the character with which a text begins.</summary>
    public Face For(ReadOnlySpan<char> text) =>
        char.IsWhiteSpace(text[0]) || Font.ContainsGlyph(text[0]) ? this
        : _rest != null ? _rest.For(text)
        : SystemFonts.Find(text, _weight, _italic, beside: this) ?? this;

    /// <summary>Adds the glyphs of a stretch of text; their <see cref="Glyph.Char"/> tells where they come from.</summary>
    public void Shape(ReadOnlySpan<char> text, int start, int length, bool isBackwards, List<Glyph> glyphs)
    {
        _buffer.ClearContents();
        _buffer.AddUtf16(text, start, length);
        _buffer.GuessSegmentProperties();
        _buffer.Direction = isBackwards ? Direction.RightToLeft : Direction.LeftToRight;
        _shaper.Shape(_buffer, _features);
        if (isBackwards)
            _buffer.ReverseClusters();
        ReadOnlySpan<GlyphInfo> infos = _buffer.GetGlyphInfoSpan();
        ReadOnlySpan<GlyphPosition> places = _buffer.GetGlyphPositionSpan();
        for (int i = 0; i < infos.Length; i++)
            glyphs.Add(new((int)infos[i].Cluster, (ushort)infos[i].Codepoint, places[i].XAdvance * _unit, places[i].XOffset * _unit, -places[i].YOffset * _unit));
    }
}
