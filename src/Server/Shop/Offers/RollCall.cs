namespace GameServer;

/// <summary>Agrees that a roll call shows to the player, and counts that. One that lets some occasions pass has those counted.</summary>
sealed class RollCall : Command
{
    protected override void Run()
    {
        IDesignRow rollCall = Rules.Design("roll_calls", Int("rollCall")) ?? throw new Refusal(ReplyCode.Refused, "there is no such roll call");
        Row mine = Me["roll_calls"][rollCall.Id];
        var limits = new RollCallLimits(rollCall, Rules.Wrap(mine), Now);
        if (limits.LetsPass)
        {
            mine.Add("attempts_current", 1);
            Reply["code"] = ReplyCode.DoneBefore; // counted, but nothing to show
            return;
        }
        if (rollCall.Int("active") != 1 || !limits.IsForced && (limits.IsUsedUp || limits.CoolsDown || !rollCall.Rule("req_ml", Rules).canAfford()))
            Refuse("the player has seen it, or may not");
        mine.Add("seen_total", 1);
        (mine["last_seen_time"], mine["attempts_current"]) = (Now, 0);
    }
}
