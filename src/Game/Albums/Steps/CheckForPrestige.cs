namespace Ridar;

/// <summary>The same for the whole album.</summary>
sealed class CheckForPrestige : LobbyStep
{
    public override string Name => "checkForPrestige";
    public override bool IsDue => SharedSeasonsButton.IsOpen;

    public override Task Run() => AlbumHelpers.CompleteSeason();
}
