/*
 * Gathers the labels of the assets that the lobby or a round of bingo needs. Both lists start from
 * a fixed row of "addressables" and add OfFeatures, which joins one list per feature. Every
 * feature but the episodes is looked up twice: in the schedule, with preloadForesight as the lead,
 * and in the player's own data for what runs now. Nothing here removes duplicates, so a label can
 * come more than once. Game.Me must be set before these methods are called, since they read it
 * unchecked.
 */
namespace Ridar;

public sealed partial class ZEMBAddressablesMonitor
{
    /// <summary>Threads of the schedule.</summary>
    const int EventRoomThread = 8, EventSeasonThread = 14, RollCallThread = 17, HolidayThemeThread = 18, EventShopThread = 19, SeasonThread = 22;

    /// <summary>How many seconds before its start a feature's assets are loaded.</summary>
    public static int preloadForesight => Helpers.settingInt("addressable_preload_foresight", 259200);

    static IEnumerable<string> getLobbyAddressables() => [.. Labels("addressables", LobbyAddressablesId, "labels"), .. OfFeatures()];

    static IEnumerable<string> getPlayableBingoAddressables(int bingoGameExchange, int bingoRoomTypeId)
    {
        IEnumerable<string> groups = [.. Labels("addressables", BingoAddressablesId, "labels"), .. OfFeatures()];
        // Only event rooms add a theme. The room's parent is the group whose player row holds the
        // theme number, so a room that isn't found, or has no parent, gets just the common labels.
        if (bingoGameExchange != Constants.ExchangeIds.EventBingoRooms || Exchanges.Get(bingoGameExchange).getNode(bingoRoomTypeId)?.parent is not { } room)
            return groups;
        // A theme of 0 in the player's row is read as theme 1 below.
        int theme = Game.Me!.getRowSet("event_bingo_groups").getOrCreate(room.typeId).getInt("theme");
        return groups.Concat(Labels(room.typeRow.getString("theme_table"), Math.Max(1, theme), "addressable_group"));
    }

    /// <summary>
    /// The spreads run every query at once, so the result is a snapshot of the schedule and the
    /// player's rows at the time of the call.
    /// </summary>
    static IEnumerable<string> OfFeatures() =>
        [.. getEpisodeAddressables(), .. getSeasonAddressableGroups(), .. getEventRoomPregameAddressableGroups(), .. getRollCallAddressables(),
         .. GetHolidayThemeAddressables(), .. getEventShopAddressableGroups()];

    static IEnumerable<string> getEpisodeAddressables() => determineLoadedEpisodes().SelectMany(static id => Labels("bingo_episodes", id, "addressable_group"));

    /// <summary>The episode that the player is in and the next, and one more when the first could be claimed.</summary>
    static IEnumerable<int> determineLoadedEpisodes()
    {
        if (!TypeSelect.Exists("bingo_episodes"))
            yield break;
        // With 3 claimed last and no milestones about, this gives 4 and 5, and 6 too if 4 is
        // exchangeable. With none claimed it starts from nodes 1 and 2, taken by their ids without
        // the milestone check.
        Exchanges episodes = Exchanges.Get(Constants.ExchangeIds.Episodes);
        int last = episodes.exchangeVexmorRowInstance.getInt("last_claimed");
        ExchangeNode? current = last == 0 ? episodes.getNode(1) : NotMilestone(episodes.getNode(last)?.siblingNext);
        // Nothing is left after the last claimed episode. Leaving here also keeps current from
        // being null where its sibling is read below.
        if (current == null && last != 0)
            yield break;
        ExchangeNode? next = last == 0 ? episodes.getNode(2) : NotMilestone(current!.siblingNext);
        if (current != null)
        {
            yield return current.typeId;
            if (next != null && current.isExchangeable())
            {
                // Gives out the second episode here and moves on, so that the final yield brings
                // the third rather than the second again.
                yield return next.typeId;
                next = NotMilestone(next.siblingNext);
            }
        }
        if (next != null)
            yield return next.typeId;
    }

    /// <summary>
    /// Steps over milestone rows to the next ordinary episode; null when the chain ends first, or
    /// when it was given null. A table without the "milestone" column has nothing skipped.
    /// </summary>
    static ExchangeNode? NotMilestone(ExchangeNode? episode)
    {
        while (episode != null && episode.typeRow.hasColumn("milestone") && episode.typeRow.getBool("milestone"))
            episode = episode.siblingNext;
        return episode;
    }

    static IEnumerable<string> getSeasonAddressableGroups() =>
        [.. Seasonal(EventSeasonThread, "event_seasons_themes", "event_seasons", "last_active_season_theme"),
         .. Seasonal(SeasonThread, "seasons_themes", "seasons", "last_active_season_theme_2")];

    /// <summary>
    /// Yields labels from three sources in turn: planned seasons, the season the player has now,
    /// and the theme last seen as active, which is stored in the player's personal row. Each theme
    /// must itself be marked active.
    /// </summary>
    static IEnumerable<string> Seasonal(int thread, string themes, string rowSet, string lastTheme)
    {
        foreach (Map planned in Planned(thread))
            foreach (string label in OfActive(Row(themes, planned, "theme")))
                yield return label;
        // Row "1" is the one that holds the player's season. The theme then comes from Seasons,
        // which picks the kind of season itself, so the themes argument plays no part here.
        if (Rows(rowSet).Any(static row => row.storedKey == "1"))
            foreach (string label in OfActive(Seasons.SeasonsTheme))
                yield return label;
        if (Game.Me!.personal.getInt(lastTheme) is > 0 and var last)
            foreach (string label in OfActive(TypeSelect.Select(themes, last)))
                yield return label;

        static IEnumerable<string> OfActive(TypeRow? theme) => IsActive(theme) ? AddressableLoader.Labels(theme, "season_addressables") : [];
    }

    /// <summary>
    /// A planned group takes its theme from the plan and must be marked active. A group in the
    /// player's rows takes it from that row and needs only to be within its start and end times.
    /// </summary>
    static IEnumerable<string> getEventRoomPregameAddressableGroups()
    {
        foreach (Map planned in Planned(EventRoomThread))
            if (Row("event_bingo_groups", planned, "event_bingo_group") is { } group && IsActive(group))
                foreach (string label in Labels(group.getString("theme_table"), Math.Max(1, Values.IntOrZero(planned.GetValueOrDefault("theme"))), "addressable_lobby"))
                    yield return label;
        foreach (VexmorRow group in Rows("event_bingo_groups"))
            if (IsNow(group) && group.type is { } type && type.hasColumn("theme_table"))
                foreach (string label in Labels(type.getString("theme_table"), Math.Max(1, group.getInt("theme")), "addressable_lobby"))
                    yield return label;
    }

    static IEnumerable<string> getRollCallAddressables()
    {
        foreach (Map planned in Planned(RollCallThread))
        {
            foreach (object? id in planned.GetValueOrDefault("roll_calls") as List<object?> ?? [])
                if (TypeSelect.Select("roll_calls", id) is { } rollCall && IsActive(rollCall))
                    foreach (string label in OfData(rollCall.getJsonDictionary("roll_call_data")))
                        yield return label;
            // A "theme_id" in the plan wins whenever the key is there, even if its value is 0; the
            // offer's default serves only when the key is missing.
            if (Row("lto_templates", planned, "lto_template_id") is { } offer)
                foreach (string label in Labels(offer.getString("theme_table"), planned.ContainsKey("theme_id") ? Values.IntOrZero(planned["theme_id"]) : offer.getInt("default_theme_id"), "addressables"))
                    yield return label;
        }
        foreach (VexmorRow rollCall in Rows("roll_calls"))
        {
            if (rollCall.type is not { } type || !IsActive(type) || !IsDue(rollCall, type))
                continue;
            Map? data = type.getJsonDictionary("roll_call_data");
            foreach (string label in OfData(data))
                yield return label;
            // Only these two types bring an offer along. Its theme comes from the player's row
            // here, not from the plan or the offer's default.
            if (type.getString("roll_call_type") is "ScheduledLTO" or "TriggeredLTO" && data != null && Row("lto_templates", data, "lto_template_id") is { } offer)
                foreach (string label in Labels(offer.getString("theme_table"), rollCall.getInt("theme_id"), "addressables"))
                    yield return label;
        }

        static IEnumerable<string> OfData(Map? data) => (data?.GetValueOrDefault("addressables") as List<object?> ?? []).Select(Values.Text);

        // Scheduled roll calls count from preloadForesight before their start: with 259200 and a
        // start at 1000000, from 740800. Others have no lead time; they need a duration of at
        // least 1 and an end still to come.
        static bool IsDue(VexmorRow rollCall, TypeRow type) => type.getBool("requires_scheduler") || type.getString("roll_call_type") == "ScheduledLTO"
            ? Helpers.IsCurrentTimeBetween(rollCall.getInt("scheduled_start_time") - preloadForesight, rollCall.getInt("scheduled_end_time"))
            : rollCall.getInt("duration") >= 1 && ServerTime.Now < rollCall.getInt("end_time");
    }

    /// <summary>
    /// A plan that names no known theme gives a null row, which IsActive drops before its labels
    /// are read.
    /// </summary>
    static IEnumerable<string> GetHolidayThemeAddressables() =>
        [.. Planned(HolidayThemeThread).Select(static planned => Row("holiday_themes", planned, "holiday_theme")).Where(IsActive).SelectMany(static theme => AddressableLoader.Labels(theme, "addressables")),
         .. Rows("holiday_themes").Where(static theme => IsActive(theme.type) && IsNow(theme)).SelectMany(static theme => AddressableLoader.Labels(theme.type, "addressables"))];

    /// <summary>
    /// Unlike the holiday themes, shops are not checked for "active" here; being planned or within
    /// their times is enough.
    /// </summary>
    static IEnumerable<string> getEventShopAddressableGroups() =>
        [.. Planned(EventShopThread).SelectMany(static planned => AddressableLoader.Labels(Row("event_shops", planned, "event_shop"), "event_shop_addressables")),
         .. Rows("event_shops").Where(IsNow).SelectMany(static shop => AddressableLoader.Labels(shop.type, "event_shop_addressables"))];

    /// <summary>What is planned on a thread of the schedule, or runs there.</summary>
    static IEnumerable<Map> Planned(int thread) =>
        Scheduler.GetAllScheduledItemForThread(thread, preloadForesight, excludeEnded: true).Select(static item => item.data).OfType<Map>();

    /// <summary>The player's rows of a feature; none where the server doesn't know the feature.</summary>
    static IEnumerable<VexmorRow> Rows(string rowSet) => Game.Me!.hasRowset(rowSet) ? Game.Me.getRowSet(rowSet) : [];

    /// <summary>The design row that a member of the data names.</summary>
    static TypeRow? Row(string table, Map data, string member) => data.GetValueOrDefault(member) is { } id ? TypeSelect.Select(table, Values.IntOrZero(id)) : null;

    static IEnumerable<string> Labels(string table, int id, string column) => AddressableLoader.Labels(TypeSelect.Select(table, id), column);

    /// <summary>
    /// A missing row counts as inactive, so callers can pass the result of a lookup without a null
    /// check.
    /// </summary>
    static bool IsActive(TypeRow? row) => row?.getBool("active") == true;

    static bool IsNow(VexmorRow row) => Helpers.IsCurrentTimeBetween(row.getInt("start_time"), row.getInt("end_time"));
}
