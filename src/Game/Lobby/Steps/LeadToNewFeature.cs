namespace Ridar;

/// <summary>Ridar leads to a feature that has just opened, unless the player has learned something else since their last round.</summary>
sealed class LeadToNewFeature : LobbyStep
{
    public override string Name => "leadToNewFeature";

    /// <summary>Who has just come to the game and has seen enough is led there on the way to the next round.</summary>
    public override bool Keeps => !Interlude.HasSetOut;

    /// <summary>The way begins at an icon of the lobby.</summary>
    public override bool IsDue => Context.Get<LobbyState>()?.modal != null;

    /// <summary>The feature's own, and what that asks on the first visit.</summary>
    public override int Windows => 2;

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
