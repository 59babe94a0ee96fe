/*
 * Pays for a full album through SeasonReward.Claim, which also empties it, and turns its null
 * result into a refusal.
 */
namespace GameServer;

sealed class SeasonsCompleteReward : Command
{
    protected override void Run()
    {
        if (!RunningSeason.IsNewStyle(Rules))
            Refuse("no such season runs");
        Reply["paid"] = SeasonReward.Claim(Call) ?? throw new Refusal(ReplyCode.Refused, "a card is missing, or it was paid already");
    }
}
