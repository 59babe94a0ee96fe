using SkiaSharp;

namespace Engine;

/// <summary>
/// Letters in the object's rectangle. They are shaped when the string or the fonts change and arranged when the size or
/// the room does; a change of colour or place only draws them differently.
/// </summary>
public sealed class Text : Graphic, ILayoutSize
{
    static readonly SKPaint fill = new() { IsAntialias = true };
    static readonly SKPaint stroke = new() { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeJoin = SKStrokeJoin.Round };

    readonly Typesetter setter;
    State state;

    enum State { New, Shaped, Arranged }

    public Text() => setter = new(this);

    [Field] public string Value { get; set => Set(ref field, value, State.New); } = "";

    /// <summary>In units: the height of a line is about a sixth more.</summary>
    [Field] public float Size { get; set => Set(ref field, value, State.Shaped); } = 36;

    /// <summary>When set, a text that lacks room shrinks down to this size.</summary>
    [Field] public float MinSize { get; set => Set(ref field, value, State.Shaped); }

    [Field] public FontWeight Weight { get; set => Set(ref field, value, State.New); } = FontWeight.Medium;
    [Field] public bool Italic { get; set => Set(ref field, value, State.New); }
    [Field] public TextAlign Align { get; set => Set(ref field, value, State.Shaped); } = TextAlign.Center;
    [Field] public TextPlace Place { get; set => Set(ref field, value, State.Shaped); } = TextPlace.Middle;

    /// <summary>Whether lines break where the rectangle ends.</summary>
    [Field] public bool Wraps { get; set => Set(ref field, value, State.Shaped); } = true;

    [Field] public TextOverflow Overflow { get; set => Set(ref field, value, State.Shaped); }

    /// <summary>0 for any number.</summary>
    [Field] public int MaxLines { get; set => Set(ref field, value, State.Shaped); }

    /// <summary>Added behind each letter, in units.</summary>
    [Field] public float LetterSpacing { get; set => Set(ref field, value, State.Shaped); }

    /// <summary>The distance between lines, 1 being the font's own.</summary>
    [Field] public float LineHeight { get; set => Set(ref field, value, State.Shaped); } = 1;

    [Field] public Outline Outline { get; set; }

    public Extent LayoutWidth
    {
        get
        {
            Shape();
            float width = setter.NaturalWidth();
            return new(Wraps || Overflow != TextOverflow.Visible ? 0 : width, width);
        }
    }

    public Extent LayoutHeight(float width)
    {
        Shape();
        float height = setter.NaturalHeight(width);
        return new(height, height);
    }

    protected override void OnResize() => state = (State)Math.Min((int)state, (int)State.Shaped);

    void Set<T>(ref T field, T value, State keeps)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        state = (State)Math.Min((int)state, (int)keeps);
        if (Object != null)
            Layout.Mark(Object);
    }

    void Shape()
    {
        if (state == State.New)
            setter.Shape(Value);
        state = State.Shaped;
    }

    void Arrange()
    {
        if (state == State.Arranged)
            return;
        Shape();
        setter.Arrange(Object.Size);
        state = State.Arranged;
    }

    protected internal override void Draw(Painter painter)
    {
        if (painter.Tint.A <= 0 || Value.Length == 0)
            return;
        Arrange();
        if (Outline.Width > 0)
        {
            stroke.ColorF = Outline.Color with { A = Outline.Color.A * painter.Tint.A };
            foreach (ref readonly Run run in setter.Runs)
            {
                stroke.StrokeWidth = Outline.Width * 2 * run.Size / Size;
                painter.Canvas.DrawText(run.Blob, 0, 0, stroke);
            }
        }
        foreach (ref readonly Run run in setter.Runs)
        {
            Color color = setter.Styles[run.Style].Color ?? painter.Tint;
            fill.ColorF = setter.Styles[run.Style].Color == null ? color : color with { A = color.A * painter.Tint.A };
            painter.Canvas.DrawText(run.Blob, 0, 0, fill);
        }
    }
}
