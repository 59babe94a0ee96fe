namespace GameServer;

/// <summary>The player has seen the end of their race, and may join another one.</summary>
sealed class SkelpinRemoveFromCup : Command
{
    protected override void Run()
    {
        Row mine = Race.Of(Me);
        if (Tournament.Known(Design, mine.Int("active_tournament_id")) is { } race && race.Join(Call) is { } join && join.Int(Race.Claimed) != 1 &&
            (race.End >= Now || join.Long("score") >= Race.Cup(race.Type, Design)?.Int("max_score")))
            Refuse("the race still runs, or its prize waits");
        (mine["active_tournament_id"], mine["active_tournament_type"], mine["active_tournament_game_started"], mine["ball_ids"]) = (0, 0, 0, "0");
    }
}
