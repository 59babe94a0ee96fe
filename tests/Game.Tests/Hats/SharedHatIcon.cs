/*
 * Shows the way to hat 1 in the lobby as locked or active, and opens its window on a tap.
 */
namespace Ridar;

/// <summary>The way to the hat.</summary>
public sealed class SharedHatIcon : SharedFeatureIconBase
{
    protected override void OnCreate()
    {
        base.OnCreate();
        // Leads to detectState, which chooses the first state.
        setStateDirty();
    }

    public override void detectState() => toState(isIconLocked() ? typeof(StateLocked) : typeof(StateActive));

    public override void tapOpenModal() => ModalHat.Make(1);

    sealed class StateActive : MonoState;

    sealed class StateLocked : MonoState;
}
