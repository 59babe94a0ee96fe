/*
 * Reports the player's attributes to analytics, once at the start and again on changes. User calls
 * attachAnalyticsEvents when bootstrap completes; without consent it only waits on the personal
 * row and tries again at each update of it. Once allowed, it subscribes to rows and row sets and
 * runs each report straight away, because the events tell only of later changes. The subscriptions
 * are not taken off when another player signs in, so Tell and the Watch callbacks check that this
 * user is still Game.Me.
 */
namespace Ridar;

public sealed partial class User
{
    const string ExpirablesAttributeFormatter = "expirable_{0}_last_expire_time";

    /// <summary>
    /// No team is 0, so -1 makes the first report go out even for a player without one.
    /// </summary>
    int _lastUpdateAllianceId = -1;
    /// <summary>
    /// Guards against attaching twice, which would double each report.
    /// </summary>
    bool _isWatched;

    /// <summary>Keeps what the analytics services know of the player in step with the player's rows, from when they have agreed to that.</summary>
    internal void attachAnalyticsEvents()
    {
        if (this != Game.Me || _isWatched)
            return;
        // Taken off first, so that repeated tries without consent leave one subscription and a
        // successful try leaves none.
        personal.onUpdate -= handleConsent;
        if (!AnalyticsManager.IsAllowed)
        {
            personal.onUpdate += handleConsent;
            return;
        }
        _isWatched = true;
        defaultRow.onUpdate += handleUserRowUpdate;
        handleUserRowUpdate(defaultRow);
        if (this["payouts_milestones"] is { } milestones)
        {
            // Creates the row if need be, so there is something to subscribe to before the first
            // level is claimed.
            VexmorRow level = milestones.getOrCreate(Constants.PayoutsMilestones.PlayerLevel);
            level.onUpdate += handleUserLevelUpdate;
            handleUserLevelUpdate(level);
        }
        personal.onUpdate += handlePersonalUpdate;
        handlePersonalUpdate(personal);
        Watch("exchanges", Constants.ExchangeIds.Episodes, row => Tell("last_completed_episode", row["last_claimed"]));
        Watch("expirables", handleUserExpirablesUpdate);
        // The amount of this currency is read as a Unix time, not as a balance.
        Watch("currencies", Constants.Currencies.DaubHighlighter, row => Tell("daub_highlight_expire", Helpers.unixTimeStampToDateTime(row.getInt("amount"))));
        Watch("currencies", Constants.Currencies.BingoToken, row => Tell("bingo_coin_balance", row["amount"]));
        Watch("currencies", Constants.Currencies.LuckyShot, row => Tell("lucky_shot_balance", row["amount"]));
        Watch("currencies", Constants.Currencies.VIPPoints, row => Tell("vip_points_balance", row["amount"]));
        Watch("power_ups", rows => Tell("power_up_balance", rows.sum("amount")));
        Watch("customization_slots", 2, handleAvatarCustomizationRowUpdated);
        // The callback ignores the row, so the call is made once per pass pair on attaching and
        // again whenever such a row changes.
        foreach ((int premium, _) in PassTrack.Pairs)
            Watch("payouts_milestones", premium, static _ => Helpers.LogPremiumBingoPassEnd());
        foreach (IPlayerAttributes feature in Features.Of<IPlayerAttributes>())
            feature.Watch(this);

        // The bucket values below are sent once on attaching; later changes to them are not
        // followed.
        Tell("bucket_test", personal.getInt("bucket_test"));
        Tell("bucket_id", personal.getInt("bucket_id"));
        CrashReporter.SetCustomKey("bucket_joins", personal.getString("bucket_joins"));
    }

    /// <summary>Reports a row now and, once a frame, whenever it has changed.</summary>
    public void Watch(string rowSet, int key, Action<VexmorRow> report)
    {
        // A set that is missing now is skipped for good, as nothing here tries again.
        if (this[rowSet] is not { } rows)
            return;
        VexmorRow row = rows.getOrCreate(key);
        row.OnFrameAfterChange += Report;
        report(row);

        // The check is made at the time of the change, since the player may have switched after
        // subscribing.
        void Report(VexmorRow changed)
        {
            if (this == Game.Me)
                report(changed);
        }
    }

    /// <summary>The same for all rows of a set.</summary>
    public void Watch(string rowSet, Action<VexmorRowSet> report)
    {
        if (this[rowSet] is not { } rows)
            return;
        rows.OnFrameAfterChange += () =>
        {
            if (this == Game.Me)
                report(rows);
        };
        report(rows);
    }

    /// <summary>
    /// Any update of the personal row may bring consent, so the row itself is not looked at.
    /// </summary>
    void handleConsent(VexmorRow row) => attachAnalyticsEvents();

    void handleUserRowUpdate(VexmorRow row)
    {
        // The team is sent only when it differs from the last one, name and VIP tier at each
        // update.
        int team = valInt("alliance");
        if (team != _lastUpdateAllianceId)
        {
            Tell("player_alliance", team);
            _lastUpdateAllianceId = team;
        }
        Tell("username", name);
        Tell("vip_tier", vipTier);
    }

    void handlePersonalUpdate(VexmorRow row) => Tell("in_mirrendo_bucket_test", row.getInt("in_mirrendo_bucket_test"));

    /// <summary>
    /// The level is the "claims" cell of the very row that changed, read through playerLevel.
    /// </summary>
    void handleUserLevelUpdate(VexmorRow row) => Tell("player_level", playerLevel);

    void handleUserExpirablesUpdate(VexmorRowSet rows)
    {
        // Several rows may share a type, and the latest expiry wins: type 3 with expiries 100 and
        // 250 sends 250 as "expirable_3_last_expire_time".
        OrderedDictionary<int, int> latest = [];
        foreach (VexmorRow row in rows)
            latest[row.getInt("type")] = Math.Max(latest.GetValueOrDefault(row.getInt("type")), row.getInt("expiry"));
        foreach ((int type, int expiry) in latest)
            Tell(string.Format(ExpirablesAttributeFormatter, type), Helpers.unixTimeStampToDateTime(expiry));
    }

    void handleAvatarCustomizationRowUpdated(VexmorRow row)
    {
        int equipped = row.getInt("equipped");
        Tell("is_using_custom_profile_photo", equipped == 34);
        Tell("equipped_avatar", equipped);
    }

    /// <summary>Rows of whoever has played here before may still change.</summary>
    void Tell(string attribute, object value)
    {
        if (this == Game.Me)
            AnalyticsManager.LogAttribute(attribute, value);
    }
}
