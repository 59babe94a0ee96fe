/*
 * Runs one equip command per tap: the button shows loading while the request is awaited, then ends
 * equipped, or goes back to not equipped when the reply is a refusal. initialize must come first,
 * as it supplies both the command and the callback.
 */
namespace Ridar;

/// <summary>The button to wear something that was won. It has a face for each of its states.</summary>
public sealed class WearLook : MonoStateMachine
{
    [Field] Sound? _equipSfx;

    Func<ServerBase.ServerCommand> _equip = null!;
    Action _onEquipped = null!;

    public bool isEquipped => state is StateEquipped;

    public void initialize(Func<ServerBase.ServerCommand> equip, Action onEquipped)
    {
        (_equip, _onEquipped) = (equip, onEquipped);
        toState<StateNotEquipped>();
    }

    public async void tapEquip()
    {
        SoundPlayer.PlaySoundClip(_equipSfx);
        toState<StateLoading>();
        ServerRequest reply = await _equip();
        // The button may have been destroyed during the await, so this check precedes every
        // further change of state.
        if (!Exists(this))
            return;
        if (ModalMessage.TellsRefusal(reply))
        {
            toState<StateNotEquipped>();
            return;
        }
        toState<StateEquipped>();
        _onEquipped();
    }

    public sealed class StateNotEquipped : MonoState;
    public sealed class StateLoading : MonoState;
    public sealed class StateEquipped : MonoState;
}
