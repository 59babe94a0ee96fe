namespace GameServer;

/// <summary>Breaks a bank that was bought, and pays what it had shown.</summary>
sealed class PiggyBankBreak : Command
{
    protected override void Run()
    {
        Row bank = Me[PiggyBank.RowSet][Int("piggyBankTypeId")];
        if (bank.Int("prize") < 1 || PiggyBank.Phase(Rules.Wrap(bank)) != PiggyBankPhase.Paid)
            Refuse("the bank is not paid for");
        Reply["paid"] = Pay(Content(Rules.Row(PiggyBank.RowSet, bank.Int("type")), bank.Int("prize")));
        (bank["prize"], bank["phase"], bank["phase_time"], bank["end_time"]) = (0, (int)PiggyBankPhase.Broken, Now, Now);
    }

    /// <summary>So many times what such a bank saves.</summary>
    VexmorMLNode Content(IDesignRow kind, int times) => Rule(((List<object?>)kind.Value("saves")!).ConvertAll(thing =>
    {
        Map all = new((Map)thing!);
        string count = all.ContainsKey("amount") ? "amount" : "target";
        all[count] = Values.Int(all[count]) * times;
        return (object?)all;
    }));
}
