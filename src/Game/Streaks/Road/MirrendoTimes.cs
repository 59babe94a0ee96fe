/*
 * Gives LiveFeature the requests for start and end of the road. A start is handled whatever the
 * reply, but logged only if the reply succeeded, the setting is on and an unfinished road is open.
 */
namespace Ridar;

sealed class MirrendoTimes() : LiveFeature(PrizeRoad.RowSet, static id => new Server.MirrendoStart(id), static id => new Server.MirrendoEnd(id))
{
    public override void Begins() => Mirrendo.MirrendoStarting = true;

    public override void Began(Scheduler.ScheduledItem item, ServerRequest reply)
    {
        Mirrendo.HandleMirrendoStarted();
        if (reply.wasSuccessful && Helpers.settingBool("enable_mirrendo") && Mirrendo.GetActiveMirrendo(skipCompleted: true) is { } road &&
            RuleWorld.Instance.IsOpen(road, PrizeRoad.RowSet))
            TellStart(item.endTime);
    }

    internal static void TellStart(int endTime) => AnalyticsManager.LogEvent("mirrendo_start", new() { ["end_time"] = endTime });
}
