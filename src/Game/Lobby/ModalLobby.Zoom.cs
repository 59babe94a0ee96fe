using System.Numerics;

namespace Ridar;

// The view turns between the podium and the rooms of events.
public sealed partial class ModalLobby
{
    const string ZoomPreference = "LobbyZoomState", EventRoomsKey = "lobby_event_rooms";
    const float ZoomTime = 0.7f, SkipTime = 0.1f, ZoomSize = 1.59f, Parallax = 0.12f;

    /// <summary>Holds the podium and, beside it, the rooms.</summary>
    [Field] SceneObject _stageParent;
    [Field] SceneObject _episodeOffscreen, _eventRoomsParent;
    [Field] Button _eventFocusButton, _eventUnfocusButton;
    [Field] Sound? _eventFocusSound, _eventUnfocusSound;
    [Field] SwipeDetector _swipeDetector;
    [Field] EpisodeMapIcon _episodeMapIcon;

    /// <summary>What stands where the events are seen.</summary>
    [Field] List<SceneObject> _podiumOnly;

    /// <summary>From the narrowest to the widest window: how wide it is, and where the stage stands then when the rooms are seen.</summary>
    [Field] Vector2 _stageParentFocusWidthRange, _stageParentFocusXRange;

    IEventRooms? _eventRooms;

    public bool hasNewEventRooms => _eventRooms?.isNew == true;
    public bool isAtEvents => _eventsZoomed || _isZooming;
    Vector3 _stageParentPosition;
    bool _eventsZoomed, _isZooming;
    Sequence _zoom;

    Group EventRoomsGroup => _eventRoomsParent.GetOrAdd<Group>();

    void makeZoom()
    {
        _eventRooms = Helpers.GetPrefabRow(EventRoomsKey) == null ? null : Helpers.CreatePrefab<IEventRooms>(EventRoomsKey, _eventRoomsParent);
        _eventRooms?.initialize();
        (EventRoomsGroup.TakesTaps, EventRoomsGroup.Alpha) = (false, 0); // wide windows would show a part of the first
        Show(_eventUnfocusButton, false, 0);
        Show(_eventFocusButton, _eventRooms?.isOpen == true, 0);
        _swipeDetector.onSwipe += handleSwipe;
        if (_eventRooms?.isOpen == true && Preferences.Get(ZoomPreference, 0) == 1)
            Game.WaitTillEndOfFrame(() =>
            {
                if (!IsClosed)
                    zoomInEvents(true, skip: true);
            });
    }

    /// <summary>The next lobby shows the rooms of events first.</summary>
    public static void beginAtEvents() => Preferences.Set(ZoomPreference, 1);

    public void tapFocusEvents() => zoomInEvents(true);

    public void tapUnfocusEvents() => zoomInEvents(false);

    public void zoomInEvents(bool zoomIn) => zoomInEvents(zoomIn, skip: false);

    /// <param name="skip">At once, and without a sound.</param>
    public void zoomInEvents(bool zoomIn, bool skip)
    {
        if (zoomIn == _eventsZoomed || _isZooming || _eventRooms == null || zoomIn && _isCompleting)
            return;
        _isZooming = true;
        Action release = interactabilityPause(0); // what is on its way out of the view can't be tapped any more
        float seconds = skip ? SkipTime : ZoomTime;
        _episodeMapIcon.toggle(zoomIn, seconds, Ease.InOutCubic);
        _eventRooms.toggleHelpers(zoomIn, seconds);
        EventRoomsGroup.TakesTaps = false;
        EventRoomsGroup.FadeTo(zoomIn ? 1 : 0, seconds);
        if (!skip)
            SoundPlayer.PlaySoundClip(zoomIn ? _eventFocusSound : _eventUnfocusSound);
        if (zoomIn)
        {
            _stageParentPosition = _stageParent.Position;
            MiniMascot.animateOut();
        }
        foreach (SceneObject away in _podiumOnly)
        {
            Group group = away.GetOrAdd<Group>();
            group.TakesTaps = !zoomIn;
            group.FadeTo(zoomIn ? 0 : 1, seconds);
        }
        Vector3 to = zoomIn ? new(FocusX, 0, 0) : _stageParentPosition;
        SceneObject place = _lobbyBackground.Object.Parent!;
        Show(_eventFocusButton, !zoomIn, seconds);
        Show(_eventUnfocusButton, zoomIn, seconds);
        _zoom = new Sequence().Owner(this)
            .Append(_stageParent.MoveTo(to, seconds).Ease(Ease.InOutCubic))
            .Join(_stageParent.ScaleTo(zoomIn ? ZoomSize : 1, seconds).Ease(Ease.InOutCubic))
            .Join(place.OffsetTo(zoomIn ? new(FocusX * Parallax, 0) : default, seconds).Ease(Ease.InOutCubic))
            .Join(place.ScaleTo(zoomIn ? 1 + 2 * Parallax : 1, seconds).Ease(Ease.InOutCubic))
            .Join(_episodeAnchor.MoveTo(zoomIn ? _episodeOffscreen.Position : _episodeAnchorStartPos, seconds).Ease(Ease.InOutCubic))
            .Append(() =>
            {
                (_eventsZoomed, _isZooming) = (zoomIn, false);
                EventRoomsGroup.TakesTaps = zoomIn;
                Preferences.Set(ZoomPreference, zoomIn ? 1 : 0);
                release();
                if (!zoomIn && !_isCompleting)
                    bringMascot();
                else if (hasNewEventRooms && !ZEMBTutorials.IsActive(Constants.Tutorial.PaviloEvents.Key))
                    _eventRooms.unlockEvents(null); // who has come here alone needs nobody to lead them
            });
    }

    /// <summary>Back to the podium at once, also from the middle of the way to the rooms.</summary>
    void leaveEvents()
    {
        _zoom.Complete();
        zoomInEvents(false, skip: true);
    }

    /// <summary>Wide windows show more of the rooms' surroundings.</summary>
    float FocusX
    {
        get
        {
            (float least, float most) = (_stageParentFocusWidthRange.X, _stageParentFocusWidthRange.Y);
            float share = least == most ? 0 : Math.Clamp((_stageParent.Size.X - least) / (most - least), 0, 1);
            return float.Lerp(_stageParentFocusXRange.X, _stageParentFocusXRange.Y, share);
        }
    }

    void setCurrentZoomButton(bool enabled)
    {
        Button button = _eventsZoomed ? _eventUnfocusButton : _eventFocusButton;
        button.Object.Active = enabled && _eventRooms?.isOpen == true;
    }

    static void Show(Button button, bool shown, float seconds)
    {
        button.Interactable = shown;
        Group group = button.Object.GetOrAdd<Group>();
        if (shown)
            button.Object.Active = true;
        group.FadeTo(shown ? 1 : 0, seconds).OnComplete(() => button.Object.Active = shown);
    }

    void handleSwipe(Pointer pointer)
    {
        Vector2 way = pointer.Position - pointer.PressedAt;
        if (MathF.Abs(way.X) > SwipeLength && MathF.Abs(way.X) > MathF.Abs(way.Y) && _eventRooms?.isOpen == true)
            zoomInEvents(way.X < 0);
    }

    const float SwipeLength = 80;
}
