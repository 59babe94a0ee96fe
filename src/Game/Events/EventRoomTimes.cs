namespace Ridar;

sealed class EventRoomTimes() : LiveFeature("event_bingo_group", static id => new Server.EventRoomsStart(id), static id => new Server.EventRoomsEnd(id))
{
    public override void Began(Scheduler.ScheduledItem item, ServerRequest reply)
    {
        if (!reply.wasSuccessful || !Helpers.IsFeatureUnlockClaimed(Constants.ExchangeNodeIds.FeatureUnlocks.EventRooms))
            return;
        int group = item.data!.GetValueForKey("event_bingo_group", 0), theme = item.data!.GetValueForKey("theme", 1);
        TypeRow? row = TypeSelect.Select("event_bingo_groups", group);
        AnalyticsManager.LogEvent("event_room_start", new()
        {
            ["event_room_id"] = group, ["end_time"] = item.endTime, ["event_room_name"] = row?.getString("name"),
            ["theme_id"] = theme, ["theme_name"] = TypeSelect.Select("event_themes", theme)?.getString("name"),
        });
    }
}
