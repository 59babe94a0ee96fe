namespace Ridar;

/// <summary>The rooms of events have opened, and the player hasn't seen it.</summary>
sealed class CheckEventsUnlocked : LobbyStep
{
    public override string Name => "checkEventsUnlocked";

    static VexmorRow Events => Game.Me!.getRowSet("feature_unlocks").getOrCreate(Constants.ExchangeNodeIds.FeatureUnlocks.EventRooms);

    public override bool IsDue => Events.getInt("claims") > 0 && Events.getInt("seen_unlock") == 0 && Lobby.modal?.hasEventRooms == true && !ZEMBTutorials.HasTaught && !LessonsWait;

    public override Task Run()
    {
        ZEMBTutorials.TutorialBegin(Constants.Tutorial.PaviloEvents.Key);
        EndQueue();
        return Await.Callback(Lobby.modal!.playEventUnlockAnimation);
    }
}
