namespace Common;

/// <summary>How far a piggy bank is. Rows and rules know it by its number.</summary>
public enum PiggyBankPhase { Paid = 0, Filling = 1, Full = 2, Bonus = 3, Broken = 4 }

/// <summary>
/// Banks that fill by playing, one kind after the other. They save in a unit of their own; each kind has a "modifier" that says what
/// such a unit is worth.
/// </summary>
public static class PiggyBank
{
    public const string RowSet = "piggy_banks";

    /// <summary>The set in which they are claimed, and the feature that opens them.</summary>
    public const int Banks = 15, Feature = Unlocks.PiggyBank;

    const int First = 1;

    /// <summary>The player's bank that ends last, whether that has been or not; null before the first one.</summary>
    public static IRuleRow? Last(IRuleWorld world)
    {
        IRuleRow? last = null;
        foreach (IRuleRow bank in world.Player.Rows(RowSet)?.All ?? [])
            if (bank.Int("end_time") > (last?.Int("end_time") ?? 0))
                last = bank;
        return last;
    }

    /// <summary>The kind of bank that the player can begin now; null while there is one, or it is too soon.</summary>
    public static IDesignRow? Next(IRuleWorld world)
    {
        if (Last(world) is not { } last)
            return world.Design("feature_unlocks", Feature)?.Rule("req_ml", world).canAfford() == true ? world.Design(RowSet, First) : null;
        int cooldown = last.Int("cooldown");
        if (cooldown < 1 || last.Int("total_activations") < 1 || !IsOver(last, world.Now - cooldown))
            return null;
        IDesignRow[] kinds = [.. (world.Table(RowSet) ?? []).OrderBy(static kind => kind.Int("node_sequence"))];
        return kinds[(Array.FindIndex(kinds, kind => kind.Id == last.Int("type")) + 1) % kinds.Length];
    }

    /// <summary>One that is paid for waits until it is broken, however long that takes.</summary>
    public static bool IsOver(IRuleRow bank, int now) => bank.Int("end_time") < now && Phase(bank) != PiggyBankPhase.Paid;

    public static PiggyBankPhase Phase(IRuleRow bank) => Enum.TryParse(Values.Text(bank.Value("phase")), ignoreCase: true, out PiggyBankPhase phase) ? phase : PiggyBankPhase.Paid;

    public static int Capacity(IRuleRow bank) => Worth(bank, bank.Int("amount_max"));

    public static int Saved(IRuleRow bank) => Math.Min(Worth(bank, bank.Int("amount")), Capacity(bank));

    /// <summary>What whoever breaks it gets, as the window says.</summary>
    public static int Prize(IRuleRow bank) => Saved(bank) * Factor(bank);

    /// <summary>A bank that was full for a while gives so many times what it has saved.</summary>
    public static int Factor(IRuleRow bank) => Phase(bank) == PiggyBankPhase.Bonus ? 1 + bank.Int("bonus_multiplier") : 1;

    /// <summary>What so much in it is worth to the player.</summary>
    public static int Worth(IRuleRow bank, double amount) => (int)MathF.Floor(Values.Float(bank.Value("modifier")) * (float)amount);
}
