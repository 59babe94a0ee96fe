namespace Ridar;

/// <summary>Shows players the rooms of events when these have opened. Who has found them alone, or has just learned something else, isn't led there.</summary>
sealed class CheckEventsUnlocked : LobbyStep
{
    public override string Name => "checkEventsUnlocked";

    public override bool IsDue => Lobby.modal?.hasNewEventRooms == true && !ZEMBTutorials.HasTaught;

    public override Task Run()
    {
        ZEMBTutorials.TutorialBegin(Constants.Tutorial.PaviloEvents.Key);
        EndQueue();
        return Await.Callback(Lobby.modal!.Get<LobbyLessons>()!.playEventUnlockAnimation);
    }
}
