/*
 * Mirrors the rows of the signed-in player into analytics attributes. attachAnalyticsEvents
 * subscribes handlers to rows and row sets and also runs them at once, so present values are sent
 * without waiting for a change. Later changes come through the same handlers, and Tell hands their
 * values to AnalyticsManager. The fields for the last team, pinata and bonus carry state from one
 * run of a handler to the next, so that a change can be told from a repeat.
 */
namespace Ridar;

public sealed partial class User
{
    /// <summary>
    /// The placeholder takes the type of the expirable: type 3 gives
    /// "expirable_3_last_expire_time".
    /// </summary>
    const string ExpirablesAttributeFormatter = "expirable_{0}_last_expire_time";

    /// <summary>
    /// Both start at -1, so a player without a team, whose value is 0, is still reported the first
    /// time, and no pinata counts as remembered.
    /// </summary>
    int _lastUpdateAllianceId = -1, _lastActivePinata = -1;
    bool _lastUpdateDaubBonusActive;

    /// <summary>Keeps what the analytics services know of the player in step with the player's rows.</summary>
    void attachAnalyticsEvents()
    {
        // Other players are User objects too, and their rows must not overwrite the attributes of
        // the signed-in one.
        if (this != Game.Me)
            return;
        defaultRow.onUpdate += handleUserRowUpdate;
        handleUserRowUpdate(defaultRow);
        if (this["payouts_milestones"] is { } milestones)
        {
            VexmorRow level = milestones.getOrCreate(Constants.PayoutsMilestones.PlayerLevel);
            level.onUpdate += handleUserLevelUpdate;
            handleUserLevelUpdate(level);
        }
        personal.onUpdate += handlePersonalUpdate;
        handlePersonalUpdate(personal);
        Watch("exchanges", Constants.ExchangeIds.Episodes, row => Tell("last_completed_episode", row["last_claimed"]));
        Watch("expirables", handleUserExpirablesUpdate);
        // The amount of this currency is read as a Unix time, not as a count, and so is sent as a
        // date.
        Watch("currencies", Constants.Currencies.DaubHighlighter, row => Tell("daub_highlight_expire", Helpers.unixTimeStampToDateTime(row.getInt("amount"))));
        Watch("currencies", Constants.Currencies.BingoToken, row => Tell("bingo_coin_balance", row["amount"]));
        Watch("currencies", Constants.Currencies.LuckyShot, row => Tell("lucky_shot_balance", row["amount"]));
        Watch("currencies", Constants.Currencies.VIPPoints, row => Tell("vip_points_balance", row["amount"]));
        Watch("power_ups", rows => Tell("power_up_balance", rows.sum("amount")));
        Watch("customization_slots", 2, handleAvatarCustomizationRowUpdated);
        Watch("pinatas", handlePinataRowsetUpdated);
        Watch("payouts_milestones", Constants.PayoutsMilestones.BingoPassPremium, _ => Helpers.LogPremiumBingoPassEnd());
        Watch("mirrendo", handleMirrendoRowsetUpdated);
        Watch("bingo_streaks", handleTindrelGameUpdated);
        // Set before the handler first runs: a bonus that is already active at this point is then
        // not logged as newly activated.
        _lastUpdateDaubBonusActive = ProgressStreaks.isBonusActive();
        Watch("progress_streaks", handleProgressStreakRowsetUpdated);

        // The bucket values are sent once here and have no handler, so a later change is not
        // reported by itself.
        Tell("bucket_test", personal.getInt("bucket_test"));
        Tell("bucket_id", personal.getInt("bucket_id"));
        CrashReporter.SetCustomKey("bucket_joins", personal.getString("bucket_joins"));
    }

    /// <summary>Reports a row now and, once a frame, whenever it has changed.</summary>
    void Watch(string rowSet, int key, Action<VexmorRow> report)
    {
        // Without the row set nothing is watched or reported, and the attribute is simply not
        // sent.
        if (this[rowSet] is not { } rows)
            return;
        // A row that is missing is created, so there is something to subscribe to before the
        // player has any of it.
        VexmorRow row = rows.getOrCreate(key);
        row.OnFrameAfterChange += report;
        report(row);
    }

    void Watch(string rowSet, Action<VexmorRowSet> report)
    {
        if (this[rowSet] is not { } rows)
            return;
        // This event brings no argument, so the lambda supplies the set it was subscribed on.
        rows.OnFrameAfterChange += () => report(rows);
        report(rows);
    }

    void handleUserRowUpdate(VexmorRow row)
    {
        // Read from the user and not from the row passed in. The team is sent only when it differs
        // from the last one, while name and tier go out on every update.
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

    void handleUserLevelUpdate(VexmorRow row) => Tell("player_level", playerLevel);

    static void handleUserExpirablesUpdate(VexmorRowSet rows)
    {
        // Several rows may share a type, and the latest expiry wins: rows of type 3 that expire at
        // 100 and 250 leave 250. A type seen for the first time starts from 0.
        OrderedDictionary<int, int> latest = [];
        foreach (VexmorRow row in rows)
            latest[row.getInt("type")] = Math.Max(latest.GetValueOrDefault(row.getInt("type")), row.getInt("expiry"));
        foreach ((int type, int expiry) in latest)
            Tell(string.Format(ExpirablesAttributeFormatter, type), Helpers.unixTimeStampToDateTime(expiry));
    }

    static void handleAvatarCustomizationRowUpdated(VexmorRow row)
    {
        int equipped = row.getInt("equipped");
        Tell("is_using_custom_profile_photo", equipped == 34);
        Tell("equipped_avatar", equipped);
    }

    void handlePinataRowsetUpdated(VexmorRowSet rows)
    {
        // The grace period is taken off the end: with an expiry of 1000 and a grace of 100, a
        // pinata is active only while the time is below 900, and only until its first claim.
        int grace = Helpers.settingInt("daily_pinata_grace_period");
        VexmorRow? active = rows.FirstOrDefault(row =>
            row.getBool("is_daily_pinata") && ServerTime.Now < row.getInt("expire_time") - grace && row.getInt("claims") < 1);
        // An active pinata is remembered by its type id. With none active, the remembered one is
        // looked up for a last report and then forgotten, so the next run returns early; an id
        // below 1 means that there is nothing to close.
        if (active != null)
            _lastActivePinata = active.type?.id ?? -1;
        else if (_lastActivePinata < 1)
            return;
        else
        {
            active = rows.getOrCreate(_lastActivePinata); // reported once more, as it ended
            _lastActivePinata = -1;
        }
        // Uses the same shortened end as the test above, so the reported time matches the moment
        // the pinata stops being active.
        Tell("active_pinata_expire_time", Helpers.unixTimeStampToDateTime(active.getInt("expire_time") - grace));
        Tell("active_pinata_cards_remaining", CardsRemaining(active));
        Tell("active_pinata_claims", active.getInt("claims"));
    }

    static void handleMirrendoRowsetUpdated(VexmorRowSet rows)
    {
        // The set only signals that something changed; the row itself is chosen by Mirrendo. When
        // none is active, the attributes keep what was sent last.
        if (Mirrendo.GetActiveMirrendo(skipCompleted: true) is not { } road)
            return;
        Tell("mirrendo_end_time", Helpers.unixTimeStampToDateTime(road.getInt("end_time")));
        Tell("mirrendo_current_streak", road.getInt("current_streak"));
    }

    static void handleTindrelGameUpdated(VexmorRowSet rows)
    {
        // With no active streak nothing is sent, and the earlier values stay as they are.
        if (BingoStreaks.getActiveBingoStreakVexmorRow() is not { } streak)
            return;
        Tell("tindrel_game_end_time", Helpers.unixTimeStampToDateTime(streak.getInt("end_time")));
        Tell("tindrel_game_id", streak["id"]);
        Tell("tindrel_game_group", streak.type?.getInt("group") ?? 0);
        Tell("tindrel_game_current_streak", streak.getInt("current_streak"));
    }

    void handleProgressStreakRowsetUpdated(VexmorRowSet rows)
    {
        bool bonus = ProgressStreaks.isBonusActive();
        if (ProgressStreaks.getActiveProgressStreakVexmorRow() is { } streak)
        {
            Tell("progress_streak_end_time", Helpers.unixTimeStampToDateTime(streak.getInt("end_time")));
            Tell("progress_streak_id", streak["id"]);
            Tell("progress_streak_current_streak", ProgressStreaks.getProgressStreak());
            Tell("progress_streak_bonus_active", bonus);
            // Only the step from inactive to active logs the event: false then true logs once, and
            // true followed by true logs nothing.
            if (bonus && !_lastUpdateDaubBonusActive)
                AnalyticsManager.LogEvent("progress_streak_bonus_activate");
        }
        // Kept up to date even when no streak is active, so that the end of a bonus is noticed and
        // the next one can be logged.
        _lastUpdateDaubBonusActive = bonus;
    }

    static void Tell(string attribute, object value) => AnalyticsManager.LogAttribute(attribute, value);

    /// <summary>
    /// Looks at the first requirement alone: a target of 5 with a progress of 2 gives 3, and an
    /// empty or missing list gives 0.
    /// </summary>
    static int CardsRemaining(VexmorRow pinata) =>
        pinata.getVXM("req_ml").tokens is [var cards, ..] ? (int)(cards.targetHuman() - cards.progressHuman()) : 0;
}
