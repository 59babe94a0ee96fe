/*
 * Names the asset labels that event rooms need. Groups covers the lobby, for planned groups as
 * well as those running now; OfRoom covers a single room about to be played. All take the theme
 * from the group's theme table.
 */
namespace Ridar;

sealed class EventRoomAssets : AssetNeeds
{
    /// <summary>Of the schedule.</summary>
    const int EventRoomThread = 8;

    public override IEnumerable<string> Groups()
    {
        // A plan without a theme gives 0, which Math.Max raises to 1, the lowest theme used.
        foreach (Map planned in Scheduler.Planned(EventRoomThread))
            if (Row("event_bingo_groups", planned, "event_bingo_group") is { } group && IsActive(group))
                foreach (string label in Labels(group.getString("theme_table"), Math.Max(1, Values.IntOrZero(planned.GetValueOrDefault("theme"))), "addressable_lobby"))
                    yield return label;
        foreach (VexmorRow group in Rows("event_bingo_groups"))
            if (IsNow(group) && group.type is { } type && type.hasColumn("theme_table"))
                foreach (string label in Labels(type.getString("theme_table"), Math.Max(1, group.getInt("theme")), "addressable_lobby"))
                    yield return label;
    }

    public override IEnumerable<string> OfRoom(int bingoGameExchange, int bingoRoomTypeId)
    {
        // Rooms of other exchanges, or without a parent group, need nothing from here.
        if (bingoGameExchange != Constants.ExchangeIds.EventBingoRooms || Exchanges.Get(bingoGameExchange).getNode(bingoRoomTypeId)?.parent is not { } room)
            return [];
        int theme = Game.Me!.getRowSet("event_bingo_groups").getOrCreate(room.typeId).getInt("theme");
        return Labels(room.typeRow.getString("theme_table"), Math.Max(1, theme), "addressable_group");
    }
}
