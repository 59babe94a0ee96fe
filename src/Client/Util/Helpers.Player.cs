namespace Ridar;

public static partial class Helpers
{
    /// <summary>The player has accepted the terms as they are now.</summary>
    public static bool AcceptedTerms => Game.Me is { } me && me.personal.getInt("tos_accepted") >= settingInt("tos_version");

    /// <summary>Tells the advertisers' service what the player allows, where there is one.</summary>
    public static void SetMaxSDKPrivacyValues()
    {
        if (!settingBool("maxSDK_enabled"))
            return;
        AdPlayer.SetTargetedAdsConsent(Game.Me!.personal.getInt("targeted_ads_opted_out") == 0);
        if (AcceptedTerms)
            MaxWrapper.Instance.isAgeRestrictedUser = false;
    }

    /// <summary>The player wants no advertisements that are chosen for them.</summary>
    public static bool AdvertisingDisabled => Game.Me?.personal.getInt("targeted_ads_opted_out") == 1;

    public static bool IsUserBlocked(string userid) => Game.Me!.getRowSet("blocked_users").get(userid) != null;

    /// <summary>Forgets all that was built from the player's rows, for when another player's take their place.</summary>
    public static void clearCachedUserData()
    {
        Exchanges.ClearExchangesCache();
        PayoutsMilestones.ClearPayoutsCache();
        PayoutsRandom.ClearPayoutsCache();
        PayoutsTimed.ClearPayoutsCache();
        ServerBase.ForgetAnswers();
        foreach (IPlayerCache feature in Features.Of<IPlayerCache>())
            feature.Clear();
    }

    /// <summary>What the support desk sees beside a player's letter, each as {"type", "value"}.</summary>
    public static Map GetSupportCustomFields()
    {
        User me = Game.Me!;
        double spent = me.personal.getDouble("lifetime_spend");
        return new()
        {
            ["alliance_id"] = Field("number", Values.Text(me.valInt("alliance"))),
            ["player_ltv"] = Field("number", spent != 0 ? Values.Text(spent) : Stat("lifetime_spend")),
            ["player_30d"] = Field("number", Stat("spend_last_30_days")),
            ["player_60d"] = Field("number", Stat("spend_last_60_days")),
            ["register_date"] = Field("date", unixTimeStampInMilliseconds(me.personal.getInt("creation_time"))),
        };

        static Map Field(string type, object value) => new() { ["type"] = type, ["value"] = value };
        string Stat(string name) => Values.Text(me.getRowSet("stats").getOrCreate(name).getInt("c"));
    }
}
