/*
 * Draws one cell of the schedule from the points and colours it is given, and keeps nothing for
 * later.
 */
namespace Ridar;

public sealed class VuzavoviTeamsCollectionSchedulePoints : MonoVuzavovi
{
    [Field] Text _pointsText;
    [Field] Shape _background;
    [Field] List<Shape> _lines;

    public void initialize(int points, Color background, Color lines)
    {
        _pointsText.Value = Helpers.Number(points);
        _background.Color = background;
        foreach (Shape line in _lines)
            line.Color = lines;
    }
}
