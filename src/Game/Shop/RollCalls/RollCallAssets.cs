/*
 * Yields the labels of the asset groups that current and coming roll calls need. Groups goes
 * through the plans of the schedule first, then through the player's own "roll_calls" rows that
 * are active and due. Both give the "addressables" of the roll call data and, for an offer, those
 * of its theme. A label can come out more than once.
 */
namespace Ridar;

sealed class RollCallAssets : AssetNeeds
{
    /// <summary>Of the schedule.</summary>
    const int RollCallThread = 17;

    public override IEnumerable<string> Groups()
    {
        foreach (Map planned in Scheduler.Planned(RollCallThread))
        {
            foreach (object? id in planned.GetValueOrDefault("roll_calls") as List<object?> ?? [])
                if (TypeSelect.Select("roll_calls", id) is { } rollCall && IsActive(rollCall))
                    foreach (string label in OfData(rollCall.getJsonDictionary("roll_call_data")))
                        yield return label;
            // A "theme_id" in the plan wins even when it comes out as 0; the template's default
            // serves only when the key is absent.
            if (Row("lto_templates", planned, "lto_template_id") is { } offer)
                foreach (string label in Labels(offer.getString("theme_table"),
                             planned.ContainsKey("theme_id") ? Values.IntOrZero(planned["theme_id"]) : offer.getInt("default_theme_id"), "addressables"))
                    yield return label;
        }
        foreach (VexmorRow rollCall in Rows("roll_calls"))
        {
            if (rollCall.type is not { } type || !IsActive(type) || !IsDue(rollCall, type))
                continue;
            Map? data = type.getJsonDictionary("roll_call_data");
            foreach (string label in OfData(data))
                yield return label;
            if (type.getString("roll_call_type") is "ScheduledLTO" or "TriggeredLTO" && data != null && Row("lto_templates", data, "lto_template_id") is { } offer)
                foreach (string label in Labels(offer.getString("theme_table"), rollCall.getInt("theme_id"), "addressables"))
                    yield return label;
        }

        static IEnumerable<string> OfData(Map? data) => (data?.GetValueOrDefault("addressables") as List<object?> ?? []).Select(Values.Text);

        // Scheduled ones count ahead of their start: with a foresight of 600, a start at 10000 is
        // due from 9400. Others need a duration of at least 1 and an end still to come.
        static bool IsDue(VexmorRow rollCall, TypeRow type) => type.getBool("requires_scheduler") || type.getString("roll_call_type") == "ScheduledLTO"
            ? Helpers.IsCurrentTimeBetween(rollCall.getInt("scheduled_start_time") - ZEMBAddressablesMonitor.preloadForesight, rollCall.getInt("scheduled_end_time"))
            : rollCall.getInt("duration") >= 1 && ServerTime.Now < rollCall.getInt("end_time");
    }
}
