namespace Ridar;

/// <summary>The rooms of events have opened, and the player hasn't seen it.</summary>
sealed class CheckEventsUnlocked : LobbyStep
{
    public override string Name => "checkEventsUnlocked";

    static VexmorRow Events => Game.Me!.getRowSet("feature_unlocks").getOrCreate(Constants.ExchangeNodeIds.FeatureUnlocks.EventRooms);

    public override bool IsDue => Events.getInt("claims") > 0 && Events.getInt("seen_unlock") == 0 && Lobby.modal?.hasEventRooms == true && !ZEMBTutorials.HasTaught;

    public override async Task Run()
    {
        ZEMBTutorials.TutorialBegin(Constants.Tutorial.PaviloEvents.Key);
        EndQueue();
        ModalLobby lobby = Lobby.modal!;
        await Await.Callback(lobby.playEventUnlockAnimation);
        GiveToday(lobby);
    }

    /// <summary>The gift of this day can't wait for another one. It greets the player when they turn back to the podium.</summary>
    static async void GiveToday(ModalLobby lobby)
    {
        while (Exists(lobby) && lobby.isAtEvents)
            await Await.Callback(Game.WaitOneFrame);
        if (Exists(lobby))
            Again<LobbyStep>("checkForDailyLoginReward", lobby);
    }
}
