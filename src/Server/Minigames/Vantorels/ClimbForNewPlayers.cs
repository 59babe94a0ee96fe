namespace GameServer;

/// <summary>Where the design lets players begin with a climb, they have one before their first round, as if it had won all bingos in the event's first room.</summary>
sealed class ClimbForNewPlayers : NewDay
{
    public override void Begin(int day)
    {
        if (Rules.Setting("main_ftue_vantorels_on", 0) == 0 || Rules.Setting("ftue_vantorels", 0) == 0 || Me["stats"].Find("games_played")?.Int("c") > 0 ||
            Design["ftue_vantorels"].Where(static row => row.Int("active") == 1).MinBy(static row => row.Int("sort_order")) is not { } first)
            return;
        Row climb = Me["ftue_vantorels"][first.Id];
        if (climb.Int("plays") > 0 || climb.Int("claims") > 0)
            return;
        DesignRow room = Design[RoundCost.EventRooms].First(static room => room.Int("parent_node") == OpenClimb.Event && room.Int("node_sequence") == 1);
        (climb["plays"], climb["boost"], climb["price"]) = (Mountain.MostBingos, 1, RoundCost.Of(Rules, RoundCost.EventRooms, room.Id, cards: 1, boost: 1).target());
    }
}
