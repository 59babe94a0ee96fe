/*
 * Reports the daily piñata's end, missing cards and claims to analytics whenever the row set's
 * handler is called. It remembers the last active id, so that one final report can follow when
 * that piñata is claimed or runs out.
 */
namespace Ridar;

sealed class PinataAttributes : IPlayerAttributes
{
    int _lastActivePinata = -1;

    public void Watch(User me) => me.Watch("pinatas", handlePinataRowsetUpdated);

    void handlePinataRowsetUpdated(VexmorRowSet rows)
    {
        int grace = Helpers.settingInt("daily_pinata_grace_period");
        VexmorRow? active = rows.FirstOrDefault(row =>
            row.getBool("is_daily_pinata") && ServerTime.Now < row.getInt("expire_time") - grace && row.getInt("claims") < 1);
        // With nothing active and no id remembered there is nothing to report; clearing the id
        // below keeps the final report from repeating.
        if (active != null)
            _lastActivePinata = active.type?.id ?? -1;
        else if (_lastActivePinata < 1)
            return;
        else
        {
            active = rows.getOrCreate(_lastActivePinata); // reported once more, as it ended
            _lastActivePinata = -1;
        }
        AnalyticsManager.LogAttribute("active_pinata_expire_time", Helpers.unixTimeStampToDateTime(active.getInt("expire_time") - grace));
        AnalyticsManager.LogAttribute("active_pinata_cards_remaining", CardsRemaining(active));
        AnalyticsManager.LogAttribute("active_pinata_claims", active.getInt("claims"));
    }

    /// <summary>
    /// Counts the first requirement only: a target of 20 with 13 done leaves 7, and no requirement
    /// leaves 0.
    /// </summary>
    static int CardsRemaining(VexmorRow pinata) =>
        pinata.getVXM("req_ml").tokens is [var cards, ..] ? (int)(cards.targetHuman() - cards.progressHuman()) : 0;
}
