namespace Ridar;

/// <summary>Ridar leads to a feature that has just opened, unless the player has learned something else since their last round.</summary>
sealed class LeadToNewFeature : LobbyStep
{
    public override string Name => "leadToNewFeature";

    public override async Task Run()
    {
        if (Lobby.modal is not { iconUnlockTutorialController: var icons } lobby)
            return;
        var told = new TaskCompletionSource();
        if (!icons.checkForAvailableFeatureIconTutorial(told.SetResult))
            return;
        EndQueue();
        if (icons.begin(lobby))
            await told.Task;
    }
}
