/*
 * Fills an event's icon from the data it is given: theme pictures, an active or locked state, and
 * a countdown to the row's end time.
 */
namespace Ridar;

/// <summary>Who is at home in an event, and how long it still runs.</summary>
public sealed class VuzavoviEventRoomIcon : MonoVuzavovi
{
    [Field] Image _place, _icon;
    [Field] Countdown _endTimeText;

    public void initialize(EventRoomIcon icon)
    {
        // With no theme, no list or fewer than two entries, both images stay as they are.
        if (Helpers.EventTheme(icon.group.typeRow)?.getJsonList("pregame_sprites") is [var place, var picture, ..])
        {
            Helpers.SetContent(_place, place);
            Helpers.SetContent(_icon, picture);
        }
        if (icon.unlocked)
            toState<StateActive>();
        else
            toState<StateLocked>();
        _endTimeText.countTo(icon.vexmorRow.getInt("end_time"));
    }

    sealed class StateLocked : MonoState;

    sealed class StateActive : MonoState;
}
