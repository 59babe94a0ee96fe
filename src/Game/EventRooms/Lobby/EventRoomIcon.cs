/*
 * Holds one event group for the rotating tray, together with the player's row for it, and creates
 * its view only when it is first shown. The tray calls handleUpdated regularly to refresh the
 * cached active flag, and animateIn and animateOut to slide the view through from right to left.
 * animateOut needs an earlier animateIn, since that creates the view.
 */
using System.Numerics;

namespace Ridar;

/// <summary>One event among those that take turns on the way to them.</summary>
public sealed class EventRoomIcon
{
    const float SlideTime = 0.5f;

    readonly EventRoomIconsTray _tray;
    VuzavoviEventRoomIcon? _vuzavovi;
    Vector2 _position;

    public EventRoomIcon(ExchangeNode group, EventRoomIconsTray tray)
    {
        (this.group, _tray) = (group, tray);
        vexmorRow = Game.Me!.getRowSet("event_bingo_groups").getOrCreate(group.typeId);
        active = IsActive;
    }

    /// <summary>The event has begun or ended.</summary>
    public event Action<EventRoomIcon>? onAvailabilityUpdated;

    public ExchangeNode group { get; }
    public VexmorRow vexmorRow { get; }
    public bool active { get; private set; }
    public bool unlocked => group.getReq().canAfford() && Helpers.IsFeatureUnlockClaimed(Constants.ExchangeNodeIds.FeatureUnlocks.EventRooms);

    /// <summary>The player hasn't played there yet.</summary>
    public bool isNew => vexmorRow.getInt("child_claims") == 0;
    public bool isEarlyAccess => EventDoors.PublicFrom(group.typeRow, vexmorRow) > ServerTime.Now;

    bool IsActive => group.typeRow.getBool("active") && ServerTime.Now < vexmorRow.getInt("end_time");

    /// <summary>Looks whether the event has begun or ended.</summary>
    public void handleUpdated()
    {
        if (IsActive == active)
            return;
        // Flipped before the event is raised, so that listeners already read the new value.
        active = !active;
        onAvailabilityUpdated?.Invoke(this);
    }

    public void animateIn()
    {
        if (_vuzavovi == null)
        {
            _vuzavovi = _tray.createVuzavovi();
            // The resting place is read only once, because later slides leave the offset
            // elsewhere.
            _position = _vuzavovi.Object.Offset;
        }
        _vuzavovi.initialize(this); // it may have come back since
        SceneObject shown = _vuzavovi.Object;
        shown.Active = true;
        shown.Offset = _position + new Vector2(shown.Size.X, 0);
        shown.OffsetTo(_position, SlideTime).Ease(Ease.Linear);
    }

    public void animateOut()
    {
        SceneObject shown = _vuzavovi!.Object;
        // It leaves by its own width to the left and is switched off only on arrival.
        shown.OffsetTo(_position - new Vector2(shown.Size.X, 0), SlideTime).Ease(Ease.Linear).OnComplete(() => shown.Active = false);
    }
}
