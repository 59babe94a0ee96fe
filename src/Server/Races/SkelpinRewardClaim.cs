namespace GameServer;

/// <summary>Pays for the place in which the player's racer came to the finish, once.</summary>
sealed class SkelpinRewardClaim : Command
{
    protected override void Run()
    {
        Tournament race = Tournament.Find(Design, Race.Of(Me).Int("active_tournament_id"), Now);
        if (race.Join(Call) is not { } join || Race.Cup(race.Type, Design) is not { } cup || join.Long("score") < cup.Int("max_score") || join.Int(Race.Claimed) == 1)
            throw new Refusal(ReplyCode.Refused, "the player is not at the finish, or has had the prize");
        join[Race.Claimed] = 1;
        Race.Of(Me)[$"cup_{cup.Id}"] = 1;
        Reply["paid"] = new Standings(race, Call).Prize() is { } prize ? Pay(Rule(prize["payout"])) : [];
    }
}
