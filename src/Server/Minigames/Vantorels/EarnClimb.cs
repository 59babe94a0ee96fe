namespace GameServer;

/// <summary>The mountain pays by the price of the rounds that have led there; and once, before players have events, an ordinary round does.</summary>
sealed class EarnClimb : RoundEffect
{
    public override void After(RoundReport report)
    {
        Round round = report.Round;
        if (report.Bingos.Sum() is not (> 0 and var bingos))
            return;
        IDesignRow room = Exchange(round.Exchange)[round.Room].Row;
        bool isEvent = round.Exchange == RoundCommand.EventRooms;
        if (isEvent && room.Int("parent_node") == OpenClimb.Event)
            Lead(Me["event_bingo_groups"][OpenClimb.Event]);
        else if (!isEvent && Mountain.FirstClimb(Rules, inRound: true) is { } first)
        {
            Row climb = Me["ftue_vantorels"][first.Id];
            climb.Add("plays", bingos); // to those of a climb that waits
            Lead(climb);
        }

        void Lead(Row climb)
        {
            int boost = RoundBoost.Of(room);
            OpenClimb.Lead(climb, bingos, boost, RoundCost.Of(Rules, isEvent ? RoundCost.EventRooms : "bingo_rooms", room.Id, round.Cards, boost).target());
        }
    }
}
