/*
 * Rotates through the active event icons and keeps a state that matches the one on show. Start
 * makes an icon for each group, and a ticker lets them notice when their event begins or ends.
 * showNextIcon picks the next icon, swaps the views, sets the state and schedules itself again.
 * While a state other than StateNone is on, changes to the shown event's row run determineState
 * again.
 */
namespace Ridar;

/// <summary>Shows the events that run on the way to them, one after the other, and says what is new about each.</summary>
public sealed class EventRoomIconsTray : MonoStateMachine
{
    const float Turn = 3;

    readonly List<EventRoomIcon> _icons = [];

    [Field] MonoTray2 _tray;
    [Field] Image _doublerIcon;
    [Field] Countdown _doublerTimerText;

    EventRoomIcon? _currentIcon;
    TickingTimer? _ticker;
    /// <summary>
    /// True while a delayed showNextIcon is pending. Availability changes then start nothing
    /// themselves, which keeps a second chain of turns from running beside the first.
    /// </summary>
    bool _animating;

    protected override void Start()
    {
        // Needed first, because showNextIcon returns without setting a state when no event is
        // active.
        toState<StateNone>();
        foreach (ExchangeNode group in Exchanges.GetRootNodes(Constants.ExchangeIds.EventBingoGroups))
        {
            EventRoomIcon icon = new(group, this);
            _icons.Add(icon);
            icon.onAvailabilityUpdated += handleIconAvailabilityUpdated;
        }
        showNextIcon();
        _ticker = new(1, () => _icons.ForEach(static icon => icon.handleUpdated()));
    }

    internal VuzavoviEventRoomIcon createVuzavovi() => _tray.addDefaultVuzavovi<VuzavoviEventRoomIcon>();

    void handleIconAvailabilityUpdated(EventRoomIcon icon)
    {
        if (!_animating)
            showNextIcon();
    }

    /// <summary>Those that come after the present one have their turn first.</summary>
    void showNextIcon()
    {
        _animating = false;
        int from = _currentIcon == null ? 0 : _icons.IndexOf(_currentIcon) + 1;
        // The present icon is searched last: with A, B, C and B on show the order is C, A, B. B is
        // found again only if it alone is active, and then the rotation rests until an
        // availability change.
        EventRoomIcon? next = _icons.Skip(from).Concat(_icons.Take(from)).FirstOrDefault(static icon => icon.active);
        if (next == _currentIcon)
            return;
        _currentIcon?.animateOut();
        _currentIcon = next;
        next?.animateIn();
        determineState();
        if (next == null)
            return;
        _animating = true;
        Helpers.DelayedCallback(this, showNextIcon, Turn);
    }

    /// <summary>
    /// The first match wins, so a running doubler hides early access, and early access hides that
    /// the event is new.
    /// </summary>
    void determineState() => toState(
        _currentIcon is not { unlocked: true } icon ? typeof(StateNone) :
        ServerTime.Now < icon.vexmorRow.getInt("doubler_end_time") ? typeof(StateDoubler) :
        icon.isEarlyAccess ? typeof(StateEarlyAccess) :
        icon.isNew ? typeof(StateNew) : typeof(StateRunning));

    protected override void OnDestroy()
    {
        _ticker?.dispose();
        base.OnDestroy();
    }

    sealed class StateNone : MonoState;

    /// <summary>Looks anew whenever something about the event changes.</summary>
    abstract class FollowingState : MonoState<EventRoomIconsTray>
    {
        /// <summary>
        /// Kept for exit, because showNextIcon has already replaced _currentIcon by the time the
        /// state changes.
        /// </summary>
        VexmorRow _row = null!;

        public override void enter(Map? parameters = null)
        {
            _row = _m._currentIcon!.vexmorRow;
            _row.OnFrameAfterChange += Follow;
        }

        public override void exit()
        {
            _row.OnFrameAfterChange -= Follow;
            base.exit();
        }

        void Follow(VexmorRow row) => _m.determineState();
    }

    sealed class StateNew : FollowingState;

    sealed class StateEarlyAccess : FollowingState;

    sealed class StateRunning : FollowingState;

    sealed class StateDoubler : FollowingState
    {
        public override void enter(Map? parameters = null)
        {
            if (Helpers.EventTheme(_m._currentIcon!.group.typeRow) is { } theme && theme.hasColumn("doubler_sprite"))
                Helpers.SetContent(_m._doublerIcon, theme.getRaw("doubler_sprite"));
            base.enter(parameters);
            _m._doublerTimerText.countTo(_m._currentIcon!.vexmorRow.getInt("doubler_end_time"), _m.determineState);
        }
    }
}
