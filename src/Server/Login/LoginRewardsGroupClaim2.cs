namespace GameServer;

/// <summary>Pays a reward that is due, of which the reply has the id. Who comes late waits no longer for the next one.</summary>
sealed class LoginRewardsGroupClaim2 : Command
{
    protected override void Run()
    {
        if (!Me[LoginGroup.RowSet].TryFind(Int("row_id"), out Row? mine) || !LoginGroup.IsDue(Rules, Rules.Wrap(mine)))
            throw new Refusal(ReplyCode.Refused, "it is not due");
        IDesignRow kind = LoginGroup.Kind(Rules, mine.Int("type_id"))!;
        List<IDesignRow> rewards = [.. LoginGroup.Rewards(Rules, kind)];
        int place = Math.Max(0, rewards.FindIndex(reward => reward.Id == mine.Int("next_reward_id")));
        Reply["reward_id"] = rewards[place].Id;
        Reply["paid"] = Pay(rewards[place].Rule("payout_ml", Rules));
        SetNext(mine, rewards[(place + 1) % rewards.Count]);
        int wait = kind.Int("time_rollover");
        mine["next_claim_time"] = Now + wait - (Now - mine.Int("next_claim_time")) % wait;
    }

    public static void SetNext(Row mine, IDesignRow reward) => (mine["next_reward_id"], mine["next_claim_id"]) = (reward.Id, reward.Id);
}
