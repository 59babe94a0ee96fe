/*
 * Resets the row of the bank whose turn it is to a filling one with its starting amount, and
 * refuses a request that names another.
 */
namespace GameServer;

/// <summary>Begins the next bank.</summary>
sealed class PiggyBankActivate : Command
{
    protected override void Run()
    {
        if (PiggyBank.Next(Rules) is not { } kind || kind.Id != Int("piggyBankTypeId"))
            throw new Refusal(ReplyCode.Refused, "it is not that bank's turn");
        Row bank = Me[PiggyBank.RowSet][kind.Id];
        (bank["type"], bank["phase"], bank["phase_time"], bank["end_time"]) = (kind.Id, (int)PiggyBankPhase.Filling, Now, Now + kind.Int("duration"));
        (bank["amount"], bank["amount_max"], bank["seen_start"], bank["seen_bonus"]) = (kind.Int("amount_starting"), kind.Int("capacity"), 0, 0);
        // Added to, where the columns above are overwritten, so the count lasts through later
        // activations.
        bank.Add("total_activations", 1);
    }
}
