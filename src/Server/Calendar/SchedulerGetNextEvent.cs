/*
 * Replies with when the requested thread's next occasion starts, refusing if sixty days hold none.
 */
namespace GameServer;

/// <summary>When something begins next on a thread of the calendar.</summary>
sealed class SchedulerGetNextEvent : Command
{
    const int Ahead = 60 * Seconds.Day;

    protected override void Run()
    {
        int thread = Int("thread");
        // Relies on Between yielding by start; one starting exactly now is skipped.
        Occasion next = Calendar.Between(Design["calendar"], Now, Now + Ahead).FirstOrDefault(occasion => occasion.Thread == thread && occasion.Start > Now) ??
            throw new Refusal(ReplyCode.Refused, "nothing is planned there");
        Reply["event"] = new Map { ["start_time"] = next.Start };
    }
}
