namespace Ridar;

/// <summary>Opens the features that the player's level allows, and tells of one that is new.</summary>
sealed class CheckNewFeatureAvailable : LobbyStep
{
    public override string Name => "checkNewFeatureAvailable";

    public override async Task Run()
    {
        while (FeatureUnlocks.Next != null)
            if (!await FeatureUnlocks.OpenNext())
                return;
        if (Lobby.modal is { } lobby)
            await Tell(lobby.iconUnlockTutorialController);
    }

    /// <summary>Nothing else of the queue comes after it: the player is led to the feature.</summary>
    static Task Tell(FeatureIconTutorialController icons) => Await.Callback(done =>
    {
        if (!icons.checkForAvailableFeatureIconTutorial(done, done))
            return;
        EndQueue();
        if (!ZEMBTutorials.TutorialBegin(icons.tutorialKey, afterStartLog: _ => icons.playTutorialSequence()))
            done();
    });
}
