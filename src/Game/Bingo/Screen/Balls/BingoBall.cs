namespace Ridar;

/// <summary>A ball with its number, in the colour of its column.</summary>
public sealed class BingoBall : Component
{
    const int ColumnSize = 15;

    /// <summary>On a smaller ball nobody could read the letter, and the number takes its place.</summary>
    const float SmallestWithLetter = 100;

    const float BelowLetter = 0.66f, WithoutLetter = 0.86f;

    [Field] Image _ball;
    [Field] Text _letter, _text;
    [Field] List<Column> _columns;

    [Field]
    public int Number
    {
        get;
        set
        {
            field = value;
            if (IsRunning)
                Show();
        }
    }

    /// <summary>In place of the column's own.</summary>
    public Picture? Look
    {
        get;
        set
        {
            field = value;
            if (IsRunning)
                Show();
        }
    }

    protected override void OnEnable() => Show();

    protected override void OnResize()
    {
        _letter.Object.Active = Object.Size.Y >= SmallestWithLetter;
        _text.Object.AnchorMax = _text.Object.AnchorMax with { Y = _letter.Object.Active ? BelowLetter : WithoutLetter };
    }

    void Show()
    {
        Column column = _columns[Number >= 1 && Number <= _columns.Count * ColumnSize ? (Number - 1) / ColumnSize : 0];
        _ball.Picture = Look ?? column.Picture;
        (_letter.Value, _letter.Color) = (AnimatedBingoBallsCalled.LetterOf(Number), column.Color);
        _text.Value = Values.Text(Number);
    }

    /// <summary>How the balls of a column look.</summary>
    public sealed class Column
    {
        [Field] public Picture Picture { get; set; }
        [Field] public Color Color { get; set; }
    }
}
