using System.Numerics;

namespace Ridar;

/// <summary>Where the lobby looks: at the podium, or at the rooms of events beside it.</summary>
public sealed class LobbyView : LobbyPart
{
    public const float ZoomTime = 0.7f;

    const string ZoomPreference = "LobbyZoomState", EventRoomsKey = "lobby_event_rooms";
    const float SkipTime = 0.1f, ZoomSize = 1.59f, Parallax = 0.12f;

    /// <summary>Holds the podium and, beside it, the rooms.</summary>
    [Field] SceneObject _stageParent;
    [Field] SceneObject _eventRoomsParent;

    /// <summary>What moves behind the stage, and what the podium carries, with where that is when the rooms are seen.</summary>
    [Field] SceneObject _place, _episodeAnchor, _episodeOffscreen;
    [Field] Button _eventFocusButton, _eventUnfocusButton;
    [Field] Sound? _eventFocusSound, _eventUnfocusSound;
    [Field] SwipeDetector _swipeDetector;
    [Field] EpisodeMapIcon _episodeMapIcon;

    /// <summary>What stands where the events are seen.</summary>
    [Field] List<SceneObject> _podiumOnly;

    /// <summary>From the narrowest to the widest window: how wide it is, and where the stage stands then when the rooms are seen.</summary>
    [Field] Vector2 _stageParentFocusWidthRange, _stageParentFocusXRange;

    Vector3 _stageParentPosition, _episodeAnchorStartPos;
    Sequence _zoom;

    /// <summary>Null while the game has none.</summary>
    public IEventRooms? eventRooms { get; private set; }

    /// <summary>The rooms are seen, and not the podium.</summary>
    public bool isAtEvents { get; private set; }

    public bool isZooming { get; private set; }

    Group EventRoomsGroup => _eventRoomsParent.GetOrAdd<Group>();

    public void begin()
    {
        _episodeAnchorStartPos = _episodeAnchor.Position;
        eventRooms = Helpers.GetPrefabRow(EventRoomsKey) == null ? null : Helpers.CreatePrefab<IEventRooms>(EventRoomsKey, _eventRoomsParent);
        eventRooms?.initialize();
        (EventRoomsGroup.TakesTaps, EventRoomsGroup.Alpha) = (false, 0); // wide windows would show a part of the first
        Show(_eventUnfocusButton, false, 0);
        Show(_eventFocusButton, eventRooms?.isOpen == true, 0);
        _swipeDetector.onSwipe += handleSwipe;
        if (eventRooms?.isOpen == true && Preferences.Get(ZoomPreference, 0) == 1)
            Game.WaitTillEndOfFrame(() =>
            {
                if (!Lobby.IsClosed)
                    zoomInEvents(true, skip: true);
            });
    }

    /// <summary>The next lobby shows the rooms of events first.</summary>
    public static void beginAtEvents() => Preferences.Set(ZoomPreference, 1);

    public void tapFocusEvents() => zoomInEvents(true);

    public void tapUnfocusEvents() => zoomInEvents(false);

    /// <param name="skip">At once, and without a sound.</param>
    public void zoomInEvents(bool zoomIn, bool skip = false)
    {
        if (zoomIn == isAtEvents || isZooming || eventRooms == null || zoomIn && Lobby.isCompleting)
            return;
        isZooming = true;
        Action release = Lobby.interactabilityPause(0); // what is on its way out of the view can't be tapped any more
        float seconds = skip ? SkipTime : ZoomTime;
        _episodeMapIcon.toggle(zoomIn, seconds, Ease.InOutCubic);
        eventRooms.toggleHelpers(zoomIn, seconds);
        EventRoomsGroup.TakesTaps = false;
        EventRoomsGroup.FadeTo(zoomIn ? 1 : 0, seconds);
        if (!skip)
            SoundPlayer.PlaySoundClip(zoomIn ? _eventFocusSound : _eventUnfocusSound);
        if (zoomIn)
        {
            _stageParentPosition = _stageParent.Position;
            Host.stepAside();
        }
        foreach (SceneObject away in _podiumOnly)
        {
            Group group = away.GetOrAdd<Group>();
            group.TakesTaps = !zoomIn;
            group.FadeTo(zoomIn ? 0 : 1, seconds);
        }
        Vector3 to = zoomIn ? new(FocusX, 0, 0) : _stageParentPosition;
        Show(_eventFocusButton, !zoomIn, seconds);
        Show(_eventUnfocusButton, zoomIn, seconds);
        _zoom = new Sequence().Owner(this)
            .Append(_stageParent.MoveTo(to, seconds).Ease(Ease.InOutCubic))
            .Join(_stageParent.ScaleTo(zoomIn ? ZoomSize : 1, seconds).Ease(Ease.InOutCubic))
            .Join(_place.OffsetTo(zoomIn ? new(FocusX * Parallax, 0) : default, seconds).Ease(Ease.InOutCubic))
            .Join(_place.ScaleTo(zoomIn ? 1 + 2 * Parallax : 1, seconds).Ease(Ease.InOutCubic))
            .Join(_episodeAnchor.MoveTo(zoomIn ? _episodeOffscreen.Position : _episodeAnchorStartPos, seconds).Ease(Ease.InOutCubic))
            .Append(() =>
            {
                (isAtEvents, isZooming) = (zoomIn, false);
                EventRoomsGroup.TakesTaps = zoomIn;
                Preferences.Set(ZoomPreference, zoomIn ? 1 : 0);
                release();
                if (!zoomIn && !Lobby.isCompleting)
                    Host.stepBack();
                else if (eventRooms.isNew && !ZEMBTutorials.IsActive(Constants.Tutorial.PaviloEvents.Key))
                    eventRooms.unlockEvents(null); // who has come here alone needs nobody to lead them
            });
    }

    /// <summary>Back to the podium at once, also from the middle of the way to the rooms.</summary>
    public void leaveEvents()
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

    public void setCurrentZoomButton(bool enabled)
    {
        Button button = isAtEvents ? _eventUnfocusButton : _eventFocusButton;
        button.Object.Active = enabled && eventRooms?.isOpen == true;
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
        if (MathF.Abs(way.X) > SwipeLength && MathF.Abs(way.X) > MathF.Abs(way.Y) && eventRooms?.isOpen == true)
            zoomInEvents(way.X < 0);
    }

    const float SwipeLength = 80;
}
