using System.Globalization;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Letters in the object's rectangle. They are shaped when the string or the fonts change and arranged when sizes do; a
/// change of colour or place only draws them differently.
/// </summary>
public sealed partial class Text : Graphic, ILayoutSize
{
    // Made with the first letters: many texts are never seen.
    Letters _letters = null!;
    Lines _lines = null!;
    Runs? _runs;
    State _state;
    float _naturalWidth = float.NaN, _askedWidth = float.NaN, _naturalHeight;

    enum State { New, Shaped, Arranged }

    [Field] public string Value { get; set => Set(ref field, value ?? "", State.New); } = "";

    /// <summary>Whether tags in the string are obeyed. Off for what players write.</summary>
    [Field] public bool Tags { get; set => Set(ref field, value, State.New); } = true;

    /// <summary>In units: a line is about a sixth higher.</summary>
    [Field] public float Size { get; set => Set(ref field, value, State.Shaped); } = 36;

    /// <summary>No text shrinks below this size, whatever it allows itself.</summary>
    public static float Smallest { get; set; }

    static Text() => Statics.OnReset(static () => Smallest = 0);

    /// <summary>Taps go through to what it stands on, such as a button under "Tap to continue".</summary>
    public Text() => CatchesPointer = false;

    /// <summary>When set, a text that lacks room shrinks down to this size.</summary>
    [Field] public float MinSize { get; set => Set(ref field, value, State.Shaped); }

    /// <summary>When set, a text that has room to spare grows up to this size.</summary>
    [Field] public float MaxSize { get; set => Set(ref field, value, State.Shaped); }

    [Field] public FontWeight Weight { get; set => Set(ref field, value, State.New); } = FontWeight.Medium;
    [Field] public bool Italic { get; set => Set(ref field, value, State.New); }
    [Field] public Alignment Align { get; set => Set(ref field, value, State.Shaped); } = Alignment.Center;

    /// <summary>Whether a text that is read from right to left stands on the other side than <see cref="Align"/> says: for what players write.</summary>
    [Field] public bool Mirrors { get; set => Set(ref field, value, State.Shaped); }

    /// <summary>Whether lines are stretched to the full width, except for the last of a paragraph.</summary>
    [Field] public bool Justified { get; set => Set(ref field, value, State.Shaped); }

    /// <summary>Whether lines break where the rectangle ends.</summary>
    [Field] public bool Wraps { get; set => Set(ref field, value, State.Shaped); } = true;

    [Field] public TextOverflow Overflow { get; set => Set(ref field, value, State.Shaped); }

    /// <summary>0 for any number.</summary>
    [Field] public int MaxLines { get; set => Set(ref field, value, State.Shaped); }

    /// <summary>Added between letters, in units.</summary>
    [Field] public float LetterSpacing { get; set => Set(ref field, value, State.Shaped); }

    /// <summary>Added to each blank, in units.</summary>
    [Field] public float WordSpacing { get; set => Set(ref field, value, State.Shaped); }

    /// <summary>Added between paragraphs, in units.</summary>
    [Field] public float ParagraphSpacing { get; set => Set(ref field, value, State.Shaped); }

    /// <summary>The distance between lines, 1 being the font's own.</summary>
    [Field] public float LineHeight { get; set => Set(ref field, value, State.Shaped); } = 1;

    /// <summary>Room left free at the edges of the rectangle.</summary>
    [Field] public Edges Padding { get; set => Set(ref field, value, State.Shaped); }

    /// <summary>A gradient over each line, from the top of its capitals to the baseline. The colour multiplies into it.</summary>
    [Field] public Fill? Fill { get; set => Set(ref field, value, State.Shaped); }

    /// <summary>A line around the letters; its whole width lies outside of them.</summary>
    [Field] public Stroke? Outline { get; set => Set(ref field, value, State.Shaped); }

    /// <summary>Of the letters with their outline. One without offset is a glow.</summary>
    [Field] public Shadow Shadow { get; set => Set(ref field, value, State.Shaped); }

    /// <summary>A string for use within one with tags, such as a player's name: what looks like a tag in it is shown as it stands.</summary>
    public static string Literal(string value) => value.Replace("<", "<noparse><</noparse>");

    /// <summary>Whether there is a letter or picture for all that stands in a text: players write in every script.</summary>
    public static bool CanShow(string value)
    {
        Face face = Face.Of(FontWeight.Regular, italic: false);
        for (int at = 0, length; at < value.Length; at += length)
        {
            if (Emoji.At(value.AsSpan(at), out length) != null || char.IsWhiteSpace(value[at]))
                continue;
            Face found = face.For(value.AsSpan(at));
            if (found.IsSystems)
                length = StringInfo.GetNextTextElementLength(value.AsSpan(at));
            else if (!found.Font.ContainsGlyph(value[at]))
                return false;
        }
        return true;
    }

    public Extent LayoutWidth
    {
        get
        {
            if (float.IsNaN(_naturalWidth))
            {
                Shape();
                _naturalWidth = _lines.NaturalWidth() + Padding.Left + Padding.Right;
            }
            return new(Wraps || MinSize > 0 || Overflow != TextOverflow.Visible ? 0 : _naturalWidth, _naturalWidth);
        }
    }

    public Extent LayoutHeight(float width)
    {
        if (width != _askedWidth)
        {
            Shape();
            _naturalHeight = _lines.NaturalHeight(width - Padding.Left - Padding.Right) + Padding.Top + Padding.Bottom;
            _askedWidth = width;
        }
        return new(MinSize > 0 || Overflow != TextOverflow.Visible ? 0 : _naturalHeight, _naturalHeight);
    }

    protected override void OnResize() => Keep(State.Shaped);

    protected override void OnDestroy() => _runs?.Clear();

    void Keep(State what) => _state = what < _state ? what : _state;

    void Set<T>(ref T field, T value, State keeps)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Keep(keeps);
        _naturalWidth = _askedWidth = float.NaN;
        if (Object != null)
            Layout.Mark(Object);
    }

    void Shape()
    {
        if (_state == State.New)
        {
            _runs ??= new(this, _letters = new(), _lines = new(this, _letters));
            _letters.Read(Value, Tags, new(Weight, Italic));
            _looks = [];
        }
        _state = State.Shaped;
    }

    /// <summary>Brings the places of all characters up to date.</summary>
    void Arrange()
    {
        if (_state == State.Arranged)
            return;
        Shape();
        _lines.Arrange(Object.Size);
        _runs!.Build();
        _state = State.Arranged;
        Version++;
        Arranged?.Invoke();
    }

    protected internal override float Reach
    {
        get
        {
            if (_state != State.Arranged)
                return float.PositiveInfinity;
            SKRect bounds = _runs!.Bounds();
            return MathF.Max(MathF.Max(-bounds.Left, -bounds.Top), MathF.Max(bounds.Right - Object.Size.X, bounds.Bottom - Object.Size.Y));
        }
    }

    protected internal override void Draw(Painter painter)
    {
        Arrange();
        _runs!.Draw(painter);
    }
}
