namespace Ridar;

/// <summary>Pays the sets that are complete, when the player has left them without doing so.</summary>
sealed class ClaimCompletedSeasonSets : LobbyStep
{
    public override string Name => "claimCompletedSeasonSets";
    public override bool IsDue => SharedSeasonsButton.IsOpen;

    public override async Task Run()
    {
        foreach (ExchangeNode set in AlbumHelpers.Sets.rootNodes)
            if (AlbumHelpers.Due(set).Any())
                await AlbumHelpers.Claim(set);
    }
}
