using Map = System.Collections.Generic.Dictionary<string, object?>;

namespace Common;

/// <summary>What the hourly farm gives, and why: the same on its signs and on the server that pays it.</summary>
public readonly record struct Harvest(int Base, int League, int Pass)
{
    const int LeagueTournament = 1, PassSetting = 84, BundleSetting = 245;

    public int Total => Base + League + Pass;

    /// <summary>What the player would be given now.</summary>
    public static Harvest Of(IRuleWorld world)
    {
        int basis = BaseOf(world);
        return new(basis, Share(basis, Boost(LeagueOf(world))), PassTrack.IsOwned(world.Player, world.Now) ? Share(basis, PassBoost(world)) : 0);
    }

    /// <summary>By the player's economy level.</summary>
    public static int BaseOf(IRuleWorld world) => EconomyLevel.Of(world)?.Int("hourly_farm_payout") ?? 0;

    /// <summary>From 1 on, which is also that of players who were never in a league.</summary>
    public static int LeagueNumber(IRuleWorld world) => Math.Max(1, Values.IntOrZero(world.Player.Row("users", "").Value("tournament_1_league")));

    public static IDesignRow? LeagueOf(IRuleWorld world) => LeagueNumber(world) is var mine ? Leagues(world).FirstOrDefault(row => row.Int("league_id") == mine) : null;

    /// <summary>From the lowest to the highest.</summary>
    public static IEnumerable<IDesignRow> Leagues(IRuleWorld world) => (world.Table("tournament_leagues") ?? []).Where(static row => row.Int("tournament_id") == LeagueTournament);

    /// <summary>The share that a league adds: 0.25 for a quarter more.</summary>
    public static double Boost(IDesignRow? league) => Values.Double((league?.Value("content") as Map)?.GetValueOrDefault("farming_boost") ?? 0);

    /// <summary>The share that a pass adds, for those who have one.</summary>
    public static double PassBoost(IRuleWorld world) => Values.Double(world.Design("settings", PassTrack.IsBundle(world) ? BundleSetting : PassSetting)?.Value("value") ?? 0);

    static int Share(int basis, double boost) => (int)Math.Round(basis * boost, MidpointRounding.AwayFromZero);
}
