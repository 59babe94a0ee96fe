namespace Ridar;

/// <summary>The player has come here in the middle of a tutorial: nothing else waits for them this time.</summary>
sealed class CheckActiveTutorial : LobbyStep
{
    public override string Name => "checkActiveTutorial";

    public override bool IsDue => ZEMBTutorials.ActiveTutorial != null;

    public override Task Run() => Await.Callback(static done => ZEMBTutorials.PlayTutorialFromLobby(ZEMBTutorials.ActiveTutorial!.key, done));
}
