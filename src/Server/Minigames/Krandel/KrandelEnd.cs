/*
 * Pays the waiting game by the reward its round earned and the outcome KrandelStart drew, then
 * deletes it so that it can't pay again.
 */
namespace GameServer;

/// <summary>Pays what was drawn.</summary>
sealed class KrandelEnd : Command
{
    protected override void Run()
    {
        if (Me["krandel"].FirstOrDefault() is not { } game || game.Int("outcome") is not (> 0 and var outcome))
            throw new Refusal(ReplyCode.Refused, "no tile is uncovered yet");
        // An outcome without a multiplier counts as 1.
        double share = Values.Double(Rules.Row("krandel_outcomes", outcome).Value("multiplier") ?? 1);
        Reply["paid"] = Pay(MoneyTiles.Payout(Rules, game.Int("reward"), share, game.Int("event") == 1));
        Me["krandel"].Delete(game);
    }
}
