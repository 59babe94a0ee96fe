namespace GameServer;

/// <summary>Pays for the place in which the player's racer came to the finish, once. That ends the race for them, also when they leave now.</summary>
sealed class SkelpinRewardClaim : Command
{
    protected override void Run()
    {
        Tournament race = Tournament.Find(Design, Race.Of(Me).Int("active_tournament_id"), Now);
        if (race.Join(Call) is not { } join || Race.Cup(race.Type, Rules) is not { } cup || join.Long("score") < cup.Int("max_score"))
            throw new Refusal(ReplyCode.Refused, "the player is not at the finish");
        if (join.Int(Race.Claimed) == 1)
        {
            Reply["paid"] = new List<object?>(); // a player of an older game, who has had the prize and never got on
            Race.Leave(Me);
            return;
        }
        join[Race.Claimed] = 1;
        Count("race_finishes");
        if (Race.Of(Me).Int("active_tournament_start") >= Race.Of(Me).Int("start_time"))
            Race.Of(Me)[$"cup_{cup.Id}"] = 1; // one of the last time leaves its cup open
        Reply["paid"] = new Standings(race, Call).Prize() is { } prize ? Pay(Rule(prize["payout"])) : [];
        Race.Leave(Me);
    }
}
