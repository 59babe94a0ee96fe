/*
 * Shows the icon while the event is open and hides it otherwise. OnCreate follows the rows of the
 * event and of the items and marks the state dirty. detectState chooses between two states, and
 * their enter methods switch the content, the dot and the countdown.
 */
namespace Ridar;

/// <summary>The way to the grand prize while its event runs. A dot says that the player can pay for something there.</summary>
public sealed class SharedPaviloQuorventLobbyIcon : SharedFeatureIconBase
{
    [Field] SceneObject _content, _redDot;
    [Field] Countdown _timeLeftText;

    public override SceneObject? alert => _redDot;

    public override bool isIconLocked() => false;

    public override void detectState()
    {
        // Once the end time has passed the requirement no longer matters, so null is handed over.
        Await(ServerTime.Now < PaviloQuorvent.EndTime ? PaviloQuorvent.Event.getReq() : null);
        toState(PaviloQuorvent.IsOpen ? typeof(StateActive) : typeof(StateOff));
    }

    public override void tapOpenModal() => ModalPaviloQuorvent.Make();

    protected override void OnCreate()
    {
        base.OnCreate();
        Follow(Game.Me!.getRowSet(Constants.TypeTables.PaviloQuorvents));
        Follow(Game.Me.getRowSet(Constants.TypeTables.PaviloQuorventConsumerItems));
        setStateDirty();
    }

    sealed class StateOff : MonoState<SharedPaviloQuorventLobbyIcon>
    {
        public override void enter(Map? parameters = null) => _m.ShowIn(false, _m._content);
    }

    sealed class StateActive : MonoState<SharedPaviloQuorventLobbyIcon>
    {
        public override void enter(Map? parameters = null)
        {
            _m.ShowIn(true, _m._content);
            _m._redDot.Active = PaviloQuorvent.Event.hasClaimableChild();
            // At the end time no row need change, so the countdown itself marks the state dirty.
            _m._timeLeftText.countTo(PaviloQuorvent.EndTime, _m.setStateDirty);
        }
    }
}
