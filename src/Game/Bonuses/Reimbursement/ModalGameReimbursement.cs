namespace Ridar;

/// <summary>Says what has become of a round that was cut off, and gives back what it has cost.</summary>
public sealed class ModalGameReimbursement : MonoModal
{
    [Field] MLDisplay _returnedItemDisplay;

    /// <summary>Why nothing comes back, where the server has said so.</summary>
    [Field] SceneObject _onceADay;

    /// <summary>The counters may go on: all has flown to them, or there is nothing.</summary>
    public event Action? onReimbursement;

    public static Task Make(Action<ModalGameReimbursement>? initialization = null, string prefabKey = "modal_game_reimbursement") =>
        Make<ModalGameReimbursement>(initialization, prefabKey);

    public void initialize(ServerRequest request)
    {
        _onceADay.Active = request.wasSuccessful;
        if (request.wasSuccessful && Helpers.ServerRequestPayout(request) is { tokens.Count: > 0 } paid)
        {
            _returnedItemDisplay.fillDisplay(paid);
            toState<StateReturn>();
        }
        else
            toState<StateNoReturn>();
    }

    public async void tapButton()
    {
        interactabilityPause(0);
        if (state is StateReturn)
        {
            _ = Object.GetOrAdd<Group>().FadeTo(0, 0.2f);
            await ModalItemsReceived.Make(_returnedItemDisplay.totalML, onReimbursement);
        }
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
