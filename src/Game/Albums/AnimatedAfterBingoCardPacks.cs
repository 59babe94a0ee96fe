namespace Ridar;

/// <summary>Packs of cards from the chests of a round are opened among its results.</summary>
sealed class AnimatedAfterBingoCardPacks : AnimatedAfterBingo
{
    public override bool IsLine => false;

    public override bool IsDue(BingoGameInfo round) => SharedSeasonsButton.IsOpen && MIRDisplayCardPackOpen.Next != null;

    protected override Task Show() => Interlude.Run<OpenCardPacks>();
}
