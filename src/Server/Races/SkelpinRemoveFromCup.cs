namespace GameServer;

/// <summary>The player has seen the end of their race, and may join another one.</summary>
sealed class SkelpinRemoveFromCup : Command
{
    protected override void Run()
    {
        if (Race.IsDriving(Me) && Tournament.Known(Design, Race.Of(Me).Int("active_tournament_id")) is { } race && race.Join(Call) is { } join &&
            (race.End >= Now || join.Long("score") >= Race.Cup(race.Type, Rules)?.Int("max_score")))
            Refuse("the race still runs, or its prize waits");
        Race.Leave(Me);
    }
}
