namespace GameServer;

/// <summary>What it does for a feature that an advertisement was watched, where nothing is claimed for it afterwards. Each such class hears of all.</summary>
abstract class AdEffect : Work
{
    public abstract void Apply(WatchedAd ad);
}
