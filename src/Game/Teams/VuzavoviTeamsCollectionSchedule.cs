/*
 * Shows one day of the schedule: its item, its name, and a cell of points for each reveal. Whether
 * the day is running now decides both the state and the colour of the lines, which is handed on to
 * the cells.
 */
namespace Ridar;

/// <summary>A day in the schedule, with what its first, second and further reveals bring.</summary>
public sealed class VuzavoviTeamsCollectionSchedule : MonoVuzavovi
{
    [Field] Text _dayOfWeekText;
    [Field] Text? _itemNameText;
    [Field] Image _itemIcon;
    [Field] List<Shape> _lines;
    [Field] MonoTray2 _pointsTray;
    [Field] List<Color> _gridPattern;
    [Field] Color _linesColorIdle, _linesColorActive;

    /// <summary>
    /// Carries on from cell to cell, so the background colours alternate across the tray.
    /// </summary>
    int _gridColourIndex;

    public void initialize(ExchangeNode day, int reveals)
    {
        int number = day.typeRow.getInt("node_sequence");
        Map? item = CollectionTheme.Item(number);
        Helpers.SetContent(_itemIcon, item?.GetValueOrDefault("sprite"));
        _itemNameText?.Value = new StringLocalized(Values.Text(item?.GetValueOrDefault("name"))).value;
        _dayOfWeekText.Value = CollectionTheme.DayName(number);
        // Both ends are exclusive: at the very second of the start or the end the day counts as
        // idle.
        bool runs = day.vexmorRow.getInt("start_time") < ServerTime.Now && ServerTime.Now < day.vexmorRow.getInt("end_time");
        toState(runs ? typeof(StateActive) : typeof(StateIdle));
        Color lines = runs ? _linesColorActive : _linesColorIdle;
        foreach (Shape line in _lines)
            line.Color = lines;
        _pointsTray.refillWith<VuzavoviTeamsCollectionSchedulePoints, int>(Enumerable.Range(0, reveals), (cell, level) =>
        {
            // Levels count from 0, so the first reveal is level 0.
            VexmorMLNode payout = day.typeRow.getVXM("alliance_payout_ml", level);
            // Shows the target less its offset: a target of 300 with an offset of 100 gives 200.
            cell.initialize((int)(payout.target() - payout.relativeOffset()), _gridPattern[_gridColourIndex], lines);
            // Wraps round: two colours over three cells give 0, 1, 0. The pattern needs at least
            // one colour.
            _gridColourIndex = (_gridColourIndex + 1) % _gridPattern.Count;
        });
    }

    sealed class StateIdle : MonoState<VuzavoviTeamsCollectionSchedule>;

    sealed class StateActive : MonoState<VuzavoviTeamsCollectionSchedule>;
}
