namespace Ridar;

/// <summary>
/// What the player had before a round was paid, so that screens can show how it grew: the means that all share here, everything
/// else by feature, as in <c>balances.Of&lt;PassBalances&gt;().passProgress</c>.
/// </summary>
public sealed class PlayerCachedBalances
{
    readonly List<BalancesBefore> _features = [.. Features.Of<BalancesBefore>()
        .Select(static feature => (BalancesBefore)Activator.CreateInstance(feature.GetType(), nonPublic: true)!)];

    public int tokenBalance { get; private set; }

    /// <summary>So many coins the server has paid for the round.</summary>
    public int tokensWon { get; private set; }
    public int xpBalance { get; private set; }
    public int powerupBalance { get; private set; }
    public int playerLevel { get; private set; }

    /// <summary>The share of the way to the next level.</summary>
    public float playerLevelProgress { get; private set; }

    /// <summary>How often each kind of chest has ever paid, by its row.</summary>
    public Dictionary<int, int> chestPayoutsBefore { get; } = [];

    public T Of<T>() where T : BalancesBefore => _features.OfType<T>().First();

    public void cacheStartGame() => Each(static feature => feature.cacheStartGame());

    public void cacheEndGameBeforeProcess(ExchangeNode room)
    {
        User me = Game.Me!;
        tokenBalance = Tokens;
        xpBalance = me.getRowSet("currencies").getOrCreate(Constants.Currencies.PlayerXP).getInt("amount");
        powerupBalance = (int)me.getRowSet("power_ups").sum("amount");
        PayoutsMilestones levels = PayoutsMilestones.Get(Constants.PayoutsMilestones.PlayerLevel);
        levels.updateMilestoneTargets();
        (playerLevel, playerLevelProgress) = (me.playerLevel, levels.nextApproachingMilestone?.progressPercent ?? 1);
        foreach (TypeRow chest in TypeSelect.Select("bingo_chest_payouts")?.rows ?? [])
            chestPayoutsBefore[chest.id] = me.getRowSet("bingo_chest_payouts").getOrCreate(chest.id).getInt("claims_lifetime");
        Each(feature => feature.cacheEndGameBeforeProcess(room));
    }

    public void cacheEndGameAfterProcess(ServerRequest result)
    {
        tokensWon = Tokens - tokenBalance;
        Each(feature => feature.cacheEndGameAfterProcess(result));
    }

    static int Tokens => Game.Me!.getRowSet("currencies").getOrCreate(Constants.Currencies.BingoToken).getInt("amount");

    /// <summary>A round is counted also when a feature can't remember something.</summary>
    void Each(Action<BalancesBefore> remember)
    {
        foreach (BalancesBefore feature in _features)
            try
            {
                remember(feature);
            }
            catch (Exception error)
            {
                Log.Error(error, feature.GetType().Name);
            }
    }
}
