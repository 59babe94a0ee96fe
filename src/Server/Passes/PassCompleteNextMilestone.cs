/*
 * Sells the next step of whichever bingo pass runs now, and refuses when none does.
 */
namespace GameServer;

sealed class PassCompleteNextMilestone : CompleteNextMilestone
{
    protected override void Run()
    {
        if (PassTrack.Running(Rules).Premium is not (> 0 and var track))
            throw new Refusal(ReplyCode.Refused, "no pass runs");
        Complete(track, BingoPasses.Points);
    }
}
