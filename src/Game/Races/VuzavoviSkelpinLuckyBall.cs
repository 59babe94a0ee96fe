/*
 * Shows a numbered ball, unselected at first, with the letter and picture of its column.
 */
namespace Ridar;

public sealed class VuzavoviSkelpinLuckyBall : VuzavoviSkelpinChoice
{
    const int InColumn = 15;

    [Field] Text _text, _letter;
    [Field] Image _ball;

    /// <summary>By column of the card.</summary>
    [Field] List<Picture> _balls;

    public int number { get; private set; }

    public void initialize(int number)
    {
        this.number = number;
        _text.Value = Helpers.Number(number);
        // Fifteen numbers share a column: 15 gives 0 and B, 16 gives 1 and I, and 76 would run
        // past the letters.
        int column = (number - 1) / InColumn;
        (_letter.Value, _ball.Picture) = ("BINGO"[column].ToString(), _balls[column]);
        setSelected(false);
    }
}
