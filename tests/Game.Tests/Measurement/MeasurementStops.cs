/*
 * Shows the measurement window in two states, first before this code logs anything, then after
 * thirty events and one purchase. Each time a second passes before the state's name is yielded.
 */
namespace GameTests;

static class MeasurementStops
{
    [Stop("modal_measurement")]
    static IEnumerable<string> Records(Play play)
    {
        ModalMeasurement.Make();
        play.Host.Run(1);
        yield return "none";
        MonoModal.CloseAll();
        for (int i = 0; i < 30; i++)
            AnalyticsManager.LogEvent("completed_episode_game", new() { ["exchange_id"] = i });
        AnalyticsManager.LogTransactionEvent("transaction", new() { ["iapTypeID"] = 13, ["usd_cost"] = "4.99", ["shopItemID"] = 112, ["salePackageID"] = 0 }, null);
        ModalMeasurement.Make();
        play.Host.Run(1);
        yield return "some";
    }
}
