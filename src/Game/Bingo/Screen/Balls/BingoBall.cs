namespace Ridar;

/// <summary>A ball with its number, in the colour of its column.</summary>
public sealed class BingoBall : Component
{
    const int ColumnSize = 15;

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

    /// <summary>Where the letter would be too small to be read, the number takes its place.</summary>
    public void ShowLetter(bool shown)
    {
        _letter.Object.Active = shown;
        _text.Object.AnchorMax = _text.Object.AnchorMax with { Y = shown ? BelowLetter : WithoutLetter };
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
