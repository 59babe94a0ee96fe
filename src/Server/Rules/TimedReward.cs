namespace GameServer;

/// <summary>What a feature makes of a reward of its own that comes back after a while, before it is paid.</summary>
abstract class TimedReward : Work
{
    /// <summary>Of the row in "payouts_timed".</summary>
    public abstract int Id { get; }

    public abstract void Prepare(VexmorMLNode payout);
}
