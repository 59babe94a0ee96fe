/*
 * Starts and ends event groups on the server by schedule, and logs a start that succeeded.
 */
namespace Ridar;

sealed class EventRoomTimes() : LiveFeature("event_bingo_group", static id => new Server.EventRoomsStart(id), static id => new Server.EventRoomsEnd(id))
{
    public override void Began(Scheduler.ScheduledItem item, ServerRequest reply)
    {
        // Nothing is logged for players who haven't claimed the event rooms yet. A missing theme
        // counts as 1, a missing group as 0.
        if (reply.wasSuccessful && Helpers.IsFeatureUnlockClaimed(Constants.ExchangeNodeIds.FeatureUnlocks.EventRooms))
            TellStart(item.data!.GetValueForKey("event_bingo_group", 0), item.data!.GetValueForKey("theme", 1), item.endTime);
    }

    internal static void TellStart(int group, int theme, int endTime) => AnalyticsManager.LogEvent("event_room_start", new()
    {
        ["event_room_id"] = group, ["end_time"] = endTime, ["event_room_name"] = TypeSelect.Select("event_bingo_groups", group)?.getString("name"),
        ["theme_id"] = theme, ["theme_name"] = TypeSelect.Select("event_themes", theme)?.getString("name"),
    });
}
