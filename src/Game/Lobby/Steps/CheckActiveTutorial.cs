namespace Ridar;

sealed class CheckActiveTutorial : LobbyStep
{
    public override string Name => "checkActiveTutorial";

    public override Task Run() => Await.Callback(static done => Helpers.TriggerTutorialWithKey("first_visit", done, _ => done()));
}
