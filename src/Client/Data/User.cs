namespace Ridar;

/// <summary>The signed-in player, or any other one whose data the game has loaded.</summary>
public sealed partial class User : VexmorObject
{
    public User(string id, string type, VexmorAuthority authority) : base(id, type, authority)
    {
        if (!BootStrap.Complete)
            BootStrap.OnComplete += waitForBootstrapComplete;
    }

    public int playerLevel => getRowSet("payouts_milestones").getOrCreate(Constants.PayoutsMilestones.PlayerLevel).getInt("claims");

    /// <summary>The premium track of a pass is active, and its time not over.</summary>
    public bool hasPass => PassTrack.IsOwned(this, ServerTime.get());

    public bool joinedRizudAvev => personal.getBool("joined_rizud_avev");

    /// <summary>The player's team.</summary>
    public Alliance? alliance => valInt("alliance") is not 0 and var team
        ? VexmorAuthorityServer.Singleton.get(Values.Text(team), "alliance") as Alliance
        : null;

    public string name => Values.Text(val("name"));

    /// <summary>Nothing until the server has said who that is.</summary>
    public string shownName => name != "0" ? name : "";

    /// <summary>Rounds that the player has left don't count.</summary>
    public int roundsPlayed => getRowSet("stats").getOrCreate("games_completed").getInt("c");

    public int vipTier => getInt("vip_tier_id");

    public bool isDev() => getInt("dev") == 1;

    /// <summary>What the support desk is told about the player.</summary>
    public Dictionary<string, string> GetCustomMetaData() => new() { ["timezone"] = Clock.Provider.LocalTimeZone.DisplayName };

    public string[] GetSupportTags() => [$"qx_zemb_vip_{vipTier}", $"installer_name_{Config.DistributionPlatform}"];

    void waitForBootstrapComplete()
    {
        BootStrap.OnComplete -= waitForBootstrapComplete;
        attachAnalyticsEvents();
    }
}
