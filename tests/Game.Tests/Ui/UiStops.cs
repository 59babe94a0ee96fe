namespace GameTests;

static class UiStops
{
    [Stop("modal_confirm")]
    static void Confirm() => ModalConfirm.Make(new("Do you want to leave the round? Your stake is lost."), null);

    [Stop("modal_confirm_end")]
    static void ConfirmEnd(string key) => ModalConfirm.Make(new("Do you want to quit the game?"), null, prefabKey: key);

    [Stop("modal_message")]
    static void Message() => ModalMessage.Make(new("Something went wrong. Try again later."));

    [Stop("modal_in_place_of")]
    static void Store() => ModalInPlaceOf.Ask(new("Demo store"), new("$4.99"), new("Just a demo: you won't be charged."), new("Buy"), new("Buy later"), new("Cancel"));

    [Stop("modal_in_place_of_scene")]
    static void Advertisement() => ModalInPlaceOf.Watch(new("An advertisement"), Assets.Get<Template>("kit/Mascot"), 5, new("Only a trial."), new("Take the reward"), new("Close"));
}
