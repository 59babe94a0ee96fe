namespace Ridar;

/// <summary>Covers the rooms of an event whose time is over, and leads back to the lobby.</summary>
public sealed class PregameEventEndController : MonoStateMachine
{
    [Field] Image _eventImageDisplay;

    public event Action? onToLobbySelected;

    public void tapBackToLobby() => onToLobbySelected?.Invoke();

    public void setEventIcon(object? iconPath) => Helpers.SetContent(_eventImageDisplay, iconPath);

    public sealed class StateEventActive : MonoState<PregameEventEndController>;

    public sealed class StateEventEnded : MonoState<PregameEventEndController>;

    public sealed class StateEventLocked : MonoState<PregameEventEndController>;
}
