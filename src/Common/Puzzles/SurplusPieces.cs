namespace Common;

/// <summary>A finished picture needs each of its pieces once. For the others there are bingo tokens.</summary>
public static class SurplusPieces
{
    const string Rate = "puzzle_piece_conversion_payout";

    public static int Worth(IRuleWorld world, int pieces) => (int)Math.Round(EconomyLevel.Factor(world, Rate) * pieces);
}
