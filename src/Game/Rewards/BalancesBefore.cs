namespace Ridar;

/// <summary>
/// What a feature remembers of the player around a round, so that its screens can show how it grew. There is a new one for each
/// round; <see cref="PlayerCachedBalances.Of"/> has it.
/// </summary>
public abstract class BalancesBefore
{
    /// <summary>The player starts a round.</summary>
    public virtual void cacheStartGame() { }

    /// <summary>It is over, and the server hasn't counted it yet.</summary>
    public virtual void cacheEndGameBeforeProcess(ExchangeNode room) { }

    /// <summary>It has.</summary>
    public virtual void cacheEndGameAfterProcess(ServerRequest result) { }

    protected static int Currency(int currency) => Game.Me!.getRowSet("currencies").getOrCreate(currency).getInt("amount");

    /// <summary>A track of the design; null when there is none of that id.</summary>
    protected static PayoutsMilestones? Track(int id)
    {
        if (TypeSelect.Select("payouts_milestones", id) == null)
            return null;
        PayoutsMilestones track = PayoutsMilestones.Get(id);
        track.updateMilestoneTargets();
        return track;
    }
}
