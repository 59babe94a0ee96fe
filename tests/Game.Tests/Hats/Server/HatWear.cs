/*
 * Counts rounds towards each hat and pays for it, when the player puts it on and after each round
 * while it is worn.
 */
namespace GameServer;

sealed class HatWear : Command
{
    protected override void Run()
    {
        IDesignRow kind = Rules.Design("hats", Int("hat")) ?? throw new Refusal(ReplyCode.Refused, "there is no such hat");
        Row hat = Me["hats"][kind.Id];
        if (hat.Int("rounds") < Rules.Setting("rounds_for_a_hat", 1) || hat.Int("worn") == 1)
            Refuse("the player has not earned it yet, or wears it");
        // From now on the check above refuses this hat, so a repeated request isn't paid again.
        hat["worn"] = 1;
        Reply["paid"] = Pay(kind.Rule("payout_ml", Rules));
    }
}

sealed class EarnHats : RoundEffect
{
    public override void Apply(RoundReport report)
    {
        foreach (IDesignRow kind in Rules.Table("hats")!)
        {
            Row hat = Me["hats"][kind.Id];
            hat.Add("rounds", 1);
            if (hat.Int("worn") == 1)
                Reply["hat_paid"] = Pay(kind.Rule("round_ml", Rules));
        }
    }
}
