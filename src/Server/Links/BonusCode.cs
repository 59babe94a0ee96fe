/*
 * Finds a code whatever its case and outer spaces, and pays only after checking its end and
 * earlier use.
 */
namespace GameServer;

/// <summary>Pays what a code is worth, once to each player.</summary>
sealed class BonusCode : Command
{
    const int Expired = -3, Claimed = -5;

    protected override void Run()
    {
        string code = Text("code").Trim();
        DesignRow bonus = Design["bonus_codes"].FirstOrDefault(row => code.Equals(row.Text("code"), StringComparison.OrdinalIgnoreCase)) ??
            throw new Refusal(ReplyCode.Refused, "there is no such bonus code");
        // An end_time of 0 is no end, and the moment of the end itself still counts.
        if (bonus.Int("end_time") is > 0 and var end && Now > end)
            Refuse("the bonus code has expired", Expired);
        // Kept under the row's key, so other spellings of a code share one claim.
        Row mine = Me["bonus_codes"][bonus.Key];
        if (mine.Int("claims") > 0)
            Refuse("the player has used the bonus code", Claimed);
        mine["claims"] = 1;
        Reply["payout"] = Pay(Rule(bonus["payout_ml"]));
    }
}
