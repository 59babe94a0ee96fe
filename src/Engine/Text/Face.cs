using HarfBuzzSharp;
using SkiaSharp;
using Buffer = HarfBuzzSharp.Buffer;

namespace Engine;

/// <summary>
/// A font file: its letters' shapes and measures, in parts of the font size. Where the game has letters of its own, such as
/// <c>content/fonts/Black.ttf</c>, only characters that these lack come from the fonts beside the program.
/// </summary>
sealed unsafe class Face
{
    static readonly Dictionary<(string Content, FontWeight, bool), Face> _known = [];
    static readonly Buffer _buffer = new();

    // Each character keeps glyphs of its own, so that it can be shown, coloured and moved alone.
    static readonly Feature[] _features = [new(Tag.Parse("liga"), 0, 0, uint.MaxValue), new(Tag.Parse("clig"), 0, 0, uint.MaxValue)];

    readonly Font _shaper;
    readonly float _unit;
    readonly Face? _rest;

    Face(string file, Face? rest = null, bool slants = false)
    {
        this._rest = rest;
        byte[] bytes = File.ReadAllBytes(file); // the libraries don't find every path that Windows has
        fixed (byte* start = bytes)
        {
            using Blob blob = new((nint)start, bytes.Length, MemoryMode.Duplicate);
            using var face = new HarfBuzzSharp.Face(blob, 0);
            _shaper = new(face);
            _unit = 1f / face.UnitsPerEm;
        }
        using SKData data = SKData.CreateCopy(bytes);
        Font = new(SKTypeface.FromData(data), 1)
        {
            Subpixel = true,
            LinearMetrics = true,
            Edging = SKFontEdging.Antialias,
            Hinting = SKFontHinting.None,
            SkewX = slants ? -0.2f : 0,
        };
        SKFontMetrics metrics = Font.Metrics;
        CapHeight = metrics.CapHeight;
        LineHeight = metrics.Descent - metrics.Ascent;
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
        var plain = new Face(file);
        return _known[(Assets.Root, weight, italic)] = OwnFile(weight) is { } own ? new(own, plain, italic) : plain;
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

    /// <summary>The face that has this character.</summary>
    public Face For(char c) => _rest == null || char.IsWhiteSpace(c) || Font.ContainsGlyph(c) ? this : _rest;

    /// <summary>Adds the glyphs of a stretch of text; their <see cref="Glyph.Char"/> tells where they come from.</summary>
    public void Shape(ReadOnlySpan<char> text, int start, int length, List<Glyph> glyphs)
    {
        _buffer.ClearContents();
        _buffer.AddUtf16(text, start, length);
        _buffer.GuessSegmentProperties();
        _buffer.Direction = Direction.LeftToRight; // the fonts have no letters of scripts that run the other way
        _shaper.Shape(_buffer, _features);
        ReadOnlySpan<GlyphInfo> infos = _buffer.GetGlyphInfoSpan();
        ReadOnlySpan<GlyphPosition> places = _buffer.GetGlyphPositionSpan();
        for (int i = 0; i < infos.Length; i++)
            glyphs.Add(new((int)infos[i].Cluster, (ushort)infos[i].Codepoint, places[i].XAdvance * _unit, places[i].XOffset * _unit, -places[i].YOffset * _unit));
    }
}
