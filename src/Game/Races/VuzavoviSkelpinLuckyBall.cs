namespace Ridar;

public sealed class VuzavoviSkelpinLuckyBall : VuzavoviSkelpinChoice
{
    const int InColumn = 15;

    [Field] Text _text;
    [Field] Image _ball;

    /// <summary>By column of the card.</summary>
    [Field] List<Picture> _balls;

    public int number { get; private set; }

    public void initialize(int number)
    {
        this.number = number;
        _text.Value = Helpers.Number(number);
        _ball.Picture = _balls[(number - 1) / InColumn];
        setSelected(false);
    }
}
