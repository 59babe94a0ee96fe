namespace Ridar;

/// <summary>Gives back what a round has cost that was cut off.</summary>
public sealed class ModalGameReimbursement : MonoModal
{
    [Field] MLDisplay _returnedItemDisplay;

    /// <summary>It has begun to land, or there is nothing.</summary>
    public event Action? onReimbursement;

    public static Task Make(Action<ModalGameReimbursement>? initialization = null, string prefabKey = "modal_game_reimbursement") =>
        Make<ModalGameReimbursement>(initialization, prefabKey);

    public void initialize(ServerRequest request)
    {
        if (request.wasSuccessful)
        {
            _returnedItemDisplay.fillDisplay(Helpers.ServerRequestPayout(request));
            toState<StateReturn>();
        }
        else
            toState<StateNoReturn>();
    }

    public void tapButton()
    {
        interactabilityPause(0);
        if (state is StateReturn)
            Helpers.AnimatePayout(_returnedItemDisplay, disableOrigin: true, onFirstIconHit: _ => onReimbursement?.Invoke(), onComplete: close);
        else
            close();
    }

    protected override void processInput() => tapButton();

    protected override void OnDestroy()
    {
        base.OnDestroy();
        onReimbursement?.Invoke();
    }

    sealed class StateReturn : MonoState;

    sealed class StateNoReturn : MonoState;
}
