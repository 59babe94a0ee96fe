/*
 * Opens modals with fixed sample texts, one for each method, under the name given in its Stop
 * attribute. Nothing here acts on an answer: the confirmations get null for a callback and the
 * show gets an empty one.
 */
namespace GameTests;

static class UiStops
{
    [Stop("modal_confirm")]
    static void Confirm() => ModalConfirm.Make(new("Leave the round? You'll lose what you've paid and won, and your streak ends."), null);

    /// <summary>
    /// The key handed in becomes the prefabKey, so the same question can be shown with different
    /// templates.
    /// </summary>
    [Stop("modal_confirm_end")]
    static void ConfirmEnd(string key) => ModalConfirm.Make(new("Do you want to quit the game?"), null, prefabKey: key);

    [Stop("modal_message")]
    static void Message() => ModalMessage.Make(new("That didn't work. Please try again."));

    [Stop("modal_in_place_of")]
    static void Store() => ModalInPlaceOf.Ask(new("Demo store"), new("$4.99"), new("Just a demo: you won't be charged."),
        new("Buy"), new("Pay later"), new("Card declined"), new("Cancel"));

    [Stop("modal_in_place_of_scene")]
    static void Advertisement() => ModalInPlaceOf.Watch(new("Ridar’s little show"), Assets.Get<Template>("kit/Mascot"), 5, static () => { },
        new("A little show instead of an ad, and nobody gets paid for it. Watch to the end for your reward!"), new("Done"), new("It didn't load"), new("Skip"));
}
