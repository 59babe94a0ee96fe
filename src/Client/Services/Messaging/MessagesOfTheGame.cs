namespace Ridar;

/// <summary>
/// Where there is no messaging service: messages in the game stand in the table "in_app_messages", each of them for once. Push messages come
/// from the game server while the game runs.
/// </summary>
sealed class MessagesOfTheGame : IMessagingService
{
    const string Messages = "in_app_messages";

    public IMessagingService.Display InAppMessages { get; set; }

    public async void AskForPush(Action<bool> answered) => answered(
        NotificationProvider.getUserNotificationPermission() == NotificationProvider.NotificationPermission.Authorized ||
        await ModalInPlaceOf.Ask(new("Standing in for {0}", new StringLocalized("your phone")), new("Can the game send you notifications?"),
            new("You can change that in the settings at any time."), new("Allow"), new("Don't allow")) == 0);

    public Task ShowNext()
    {
        if (InAppMessages == IMessagingService.Display.Later || TypeSelect.Select(Messages)?.rows.FirstOrDefault(IsDue) is not { } message)
            return Task.CompletedTask;
        _ = new ServerBase.InAppMessageSeen(message.id);
        return InAppMessages == IMessagingService.Display.Now ? ModalInAppMessage.Make(message) : Task.CompletedTask;
    }

    /// <summary>Who has answered already isn't asked whether they want push messages.</summary>
    static bool IsDue(TypeRow message) => Game.Me!.getRowSet(Messages).getOrCreate(message.id).getInt("seen") == 0 && message.getVXM("req_ml").canAfford() &&
        !(message.getInt("asks_for_push") == 1 && NotificationProvider.hasRespondedToLocalNotifPrompt);
}
