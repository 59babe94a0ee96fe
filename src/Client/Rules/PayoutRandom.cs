namespace Ridar;

/// <summary>One of the payouts that may be drawn.</summary>
public sealed class PayoutRandom(TypeRow typeRow, VexmorRow vexmorRow)
{
    public TypeRow typeRow { get; } = typeRow;
    public VexmorMLNode payoutML { get; } = VexmorML.Make(typeRow.columns.GetValueOrDefault("payout_ml") ?? "[]");

    /// <summary>How often a player can get it; -1 is without end.</summary>
    public int maxPayouts => typeRow.getInt("max_payouts");
    public int claims => vexmorRow.getInt("claims");
    public bool claimable => RandomPayout.IsOpen(RuleWorld.Instance, typeRow, vexmorRow);
}
