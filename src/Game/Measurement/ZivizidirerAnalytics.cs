/*
 * Logs events by comparing changed rows of the player with the values seen last, which the fields
 * keep. Registration makes the instance from a template when the boot is complete. Start and
 * OnAfterGetMe lead to Follow, which for a new user ends the old watches and calls initialize to
 * take starting values and watch the new rows. FindThresholds fills the map that
 * handleCurrencyRowUpdate reads, and runs again when the level's row changes.
 */
using NotificationPermission = Ridar.NotificationProvider.NotificationPermission;

namespace Ridar;

/// <summary>
/// Turns changes of the player's rows into events: new levels and teams, currencies that run low, progress towards the next VIP tier. What
/// belongs to one feature is watched by a controller of its own. It stays for as long as the game runs.
/// </summary>
public sealed class ZivizidirerAnalytics : Component
{
    const int DefaultCooldownTimer = 300;
    const string LowCurrencyEventFormatter = "low_currency_{0}";

    static ZivizidirerAnalytics? _singleton;

    [Field] List<AbstractZivizidirerAnalyticsController> _analyticsSubControllers;

    /// <summary>Whether currencies are watched at all.</summary>
    [Field] bool _triggerAutomatically = true;

    readonly Watches _watches = new();
    readonly Dictionary<int, ThresholdData> _currencyThresholdMap = [];
    User? _of;
    int _eventCooldown, _lastCheckAlliance, _lastCheckLevel, _lastCheckEconomy;
    float _lastVIPTierProgress;
    NotificationPermission? _lastNotifPermission;

    static ZivizidirerAnalytics() => Statics.OnReset(static () => _singleton = null);

    /// <summary>The amount at which a currency counts as low, and when that was told last.</summary>
    sealed class ThresholdData
    {
        public int Id, Threshold;
        public long LastEventTime;
    }

    sealed class Registration : IStartsWithGame
    {
        void IStartsWithGame.Begin() => BootStrap.OnComplete += static () =>
        {
            // FindThresholds counts on this table being there, so nothing is created without it.
            if (!Exists(_singleton) && TypeSelect.Exists("low_currency_thresholds"))
                Template.Create("measurement/ZivizidirerAnalytics", CanvasManager.GetLayer(CanvasManager.Layer.DoNotDestroy));
        };
    }

    protected override void OnCreate() => _singleton = this;

    protected override void Start()
    {
        ServerBase.OnAfterGetMe += Follow;
        Device.Resumed += handleNotifPermissionChange;
        Follow();
    }

    protected override void OnDestroy()
    {
        ServerBase.OnAfterGetMe -= Follow;
        Device.Resumed -= handleNotifPermissionChange;
        Stop();
    }

    /// <summary>Somebody else may have signed in.</summary>
    void Follow()
    {
        // OnAfterGetMe can come again for the same user. Initializing once more would log vip_init
        // again and forget when low currencies were last told.
        if (_of == Game.Me || Game.Me == null)
            return;
        // The watches still hang on the former user's rows, and their handlers read Game.Me, so
        // they have to end before the new ones begin.
        Stop();
        _of = Game.Me;
        initialize(_of);
        handleNotifPermissionChange();
    }

    void Stop()
    {
        _watches.End();
        _analyticsSubControllers.ForEach(static controller => controller.cleanup());
    }

    void initialize(User me)
    {
        if (_triggerAutomatically)
            _watches.OnEach("currencies", handleCurrencyRowUpdate);
        _lastCheckAlliance = me.valInt("alliance");
        _watches.On(me.defaultRow, handleUserUpdate);
        _currencyThresholdMap.Clear();
        // FindThresholds compares rows with this level, so it has to be set before that call.
        _lastCheckLevel = me.playerLevel;
        _watches.On(me.getRowSet("payouts_milestones").getOrCreate(Constants.PayoutsMilestones.PlayerLevel), handleUserLevelUpdate);
        FindThresholds();
        // Makes the direct call below log the economy level once at the start, unless the row
        // itself holds -1.
        _lastCheckEconomy = -1;
        _watches.On(me.personal, handleUserPersonalUpdate);
        handleUserPersonalUpdate(me.personal);
        _eventCooldown = Helpers.settingInt("low_currency_event_cooldown", DefaultCooldownTimer);
        // A currency that is low already may not change for long, so each is checked by hand. This
        // doesn't ask _triggerAutomatically, so low amounts are told at the start even when it is
        // off.
        foreach (int currency in _currencyThresholdMap.Keys)
            handleCurrencyRowUpdate(Currency(currency));
        // Taken before the points are watched, so that a share reached earlier isn't logged as
        // new. Without a higher tier it is 1.
        _lastVIPTierProgress = getNextVIPTier()?.getVXM("req_ml").progressPercent ?? 1;
        _watches.On(Currency(Constants.Currencies.VIPPoints), handleVIPPointsUpdate);
        _watches.On(Currency(Constants.Currencies.TeamsZobrikToken), handleZobrikCurrencyUpdate);
        _watches.On("bingo_episode_items", handleBingoPuzzleUpdate);
        AnalyticsManager.LogEvent("vip_init", new() { ["level"] = me.playerLevel, ["vip_tier"] = me.vipTier, ["vip_points"] = Currency(Constants.Currencies.VIPPoints)["amount"] });
        _analyticsSubControllers.ForEach(static controller => controller.initialize());
    }

    static VexmorRow Currency(int id) => Game.Me!.getRowSet("currencies").getOrCreate(id);

    void handleNotifPermissionChange()
    {
        NotificationPermission now = NotificationWrapper.GetUserPermissionState();
        if (now == _lastNotifPermission)
            return;
        // It starts as null, so the first call logs, and later ones only when the permission has
        // changed. A change of user doesn't reset it.
        _lastNotifPermission = now;
        AnalyticsManager.LogEvent("notifications_enabled", new() { ["enabled"] = now == NotificationPermission.Authorized });
    }

    void handleUserUpdate(VexmorRow row)
    {
        // While alliance is null the last id is kept: going from team 7 to none and back to 7 logs
        // nothing.
        if (Game.Me!.alliance is { } team && Game.Me.valInt("alliance") is var id && id != _lastCheckAlliance)
        {
            _lastCheckAlliance = id;
            AnalyticsManager.LogEvent("alliance_join", new() { ["alliance_id"] = id, ["alliance_name"] = team.name });
        }
    }

    void handleUserLevelUpdate(VexmorRow row)
    {
        int level = Game.Me!.playerLevel;
        // A jump from 4 to 7 logs one event, with 7. A lower level logs nothing but becomes the
        // new mark.
        if (level > _lastCheckLevel)
        {
            AnalyticsManager.LogEvent("player_level_up", new() { ["level"] = level });
            Helpers.LogFacebookLevelEvent(level);
        }
        _lastCheckLevel = level;
        FindThresholds();
    }

    /// <summary>Each currency follows its first row that counts at the player's level; those that always count come last.</summary>
    void FindThresholds()
    {
        HashSet<int> found = [];
        foreach (TypeRow row in TypeSelect.Select("low_currency_thresholds")!.rows.OrderBy(static row => row.getInt("max_level") is < 0 ? int.MaxValue : row.getInt("max_level")))
        {
            int currency = row.getInt("currency");
            // At level 15, with rows up to 10, 20 and -1 for one currency, 10 is passed over, 20
            // is taken and -1 is left out. The level is tested before found.Add, so that a row
            // passed over doesn't use up its currency.
            if (row.getInt("max_level") is not -1 and var last && last < _lastCheckLevel || !found.Add(currency))
                continue;
            // An entry that exists is changed in place, which keeps its LastEventTime: a new level
            // doesn't cut the cooldown short.
            if (!_currencyThresholdMap.TryGetValue(currency, out ThresholdData? data))
                _currencyThresholdMap[currency] = data = new();
            (data.Id, data.Threshold) = (row.id, row.getInt("threshold"));
        }
    }

    void handleUserPersonalUpdate(VexmorRow row)
    {
        int level = row.getInt("economy_level");
        if (level == _lastCheckEconomy)
            return;
        _lastCheckEconomy = level;
        AnalyticsManager.LogEvent("economy_level_update", new() { ["economy_level"] = level });
    }

    void handleCurrencyRowUpdate(VexmorRow row)
    {
        // An amount equal to the threshold counts as low, and currencies without a threshold are
        // ignored.
        if (!_currencyThresholdMap.TryGetValue(row.getInt("type"), out ThresholdData? data) || row.getLong("amount") > data.Threshold)
            return;
        long now = Clock.Provider.GetUtcNow().ToUnixTimeSeconds();
        // Each currency has its own cooldown, in seconds. With 300, an event at 1000 holds back
        // others until 1299, and 1300 logs again.
        if (now < data.LastEventTime + _eventCooldown)
            return;
        data.LastEventTime = now;
        AnalyticsManager.LogEvent(string.Format(LowCurrencyEventFormatter, row.getInt("type")), new() { ["threshold_id"] = data.Id, ["current_value"] = row["amount"] });
    }

    static TypeRow? getNextVIPTier()
    {
        // A player whose tier has no row ranks below all tiers, so the lowest by sort_order comes
        // next. At the highest tier the result is null.
        int mine = TypeSelect.Select("vip_tiers", Game.Me!.vipTier)?.getInt("sort_order") ?? int.MinValue;
        return TypeSelect.Select("vip_tiers")?.rows.OrderBy(static tier => tier.getInt("sort_order")).FirstOrDefault(tier => tier.getInt("sort_order") > mine);
    }

    void handleVIPPointsUpdate(VexmorRow row)
    {
        if (getNextVIPTier()?.getVXM("req_ml") is not { } next)
            return;
        // Only crossing a mark logs: from 0.45 to 0.72 gives both events, from 0.55 to 0.72 only
        // that for 70.
        foreach (int percent in (ReadOnlySpan<int>)[50, 70])
            if (next.progressPercent * 100 >= percent && _lastVIPTierProgress * 100 < percent)
                AnalyticsManager.LogEvent($"vip_{percent}_percent", new() { ["vip_tier"] = Game.Me!.vipTier, ["vip_points_required"] = next.target() - row.getDouble("amount") });
        // Stored when the share falls too, as it can when a new tier is next, so the marks can be
        // crossed again.
        _lastVIPTierProgress = next.progressPercent;
    }

    static void handleZobrikCurrencyUpdate(VexmorRow row)
    {
        // No earlier amount is remembered, so every call that finds the row at zero logs, once the
        // feature's unlock is claimed.
        if (row.getLong("amount") == 0 && Helpers.IsFeatureUnlockClaimed(Constants.ExchangeNodeIds.FeatureUnlocks.Zobrik))
            AnalyticsManager.LogEvent("zobrik_currency_depleted");
    }

    static void handleBingoPuzzleUpdate()
    {
        if (Helpers.GetCurrentEpisode() is not { } episode)
            return;
        VexmorMLNode pieces = episode.typeRow.getVXM("req_ml");
        // Tells where the episode stands now, not which item changed, at each call while there is
        // a current episode.
        AnalyticsManager.LogEvent("episode_progress", new()
        {
            ["episode_id"] = episode.typeId, ["episode_name"] = episode.typeRow.getString("display_name"),
            ["progress_percent"] = pieces.progressPercent, ["progress_fraction"] = Fraction(pieces),
        });
    }

    /// <summary>As players see it.</summary>
    internal static string Fraction(VexmorML rule) => string.Format(Constants.FractionFormat, rule.progressHuman(), rule.targetHuman());
}
