namespace Ridar;

/// <summary>Packs of cards from the chests of a round are opened among its results, once the player has heard of the season that they are for.</summary>
sealed class AnimatedAfterBingoCardPacks : AnimatedAfterBingo
{
    public override bool IsLine => false;

    public override bool IsDue(BingoGameInfo round) => SharedSeasonsButton.IsOpen && !CheckSeasonsStartEnd.IsAwaited && MIRDisplayCardPackOpen.Next != null;

    protected override Task Show() => MIRDisplayCardPackOpen.OpenWaiting();
}
