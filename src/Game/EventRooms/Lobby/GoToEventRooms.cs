namespace Ridar;

/// <summary>The rooms of one event that runs, or all events while only those with a pass may go in.</summary>
sealed class GoToEventRooms : IPlaceToGo
{
    const string OfMission = "open_event_game";

    bool IPlaceToGo.IsFor(string goAction) => goAction is "open_event_rooms" or OfMission;

    void IPlaceToGo.Go(TypeRow asking)
    {
        int id = asking.getString("go_action") == OfMission ? asking.getInt("associated_event") : Values.IntOrZero(asking.getJsonDictionary("data")?.GetValueOrDefault("group_id"));
        if (TypeSelect.Select("event_bingo_groups", id) is not { } group)
            return;
        if (Game.Me!.getRowSet("event_bingo_groups").get(group.id) is not { } run || run.getInt("end_time") <= ServerTime.Now)
            PregameLock.Tell(Helpers.EventTheme(group)!.getString("name"), PregameLock.NotYet);
        else if (EventDoors.AreOpen(RuleWorld.Instance, group, run))
            ModalPregame1.Make(ExchangeNode.Get(group)!);
        else
            GoToEvents.Go();
    }
}
