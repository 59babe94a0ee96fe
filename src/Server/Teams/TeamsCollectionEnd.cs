namespace GameServer;

/// <summary>What a week has earned and nobody has taken is given when it is over.</summary>
sealed class TeamsCollectionEnd() : OccasionEnd("teams_collection_weekly")
{
    const int Set = 28;

    protected override void Settle(Occasion occasion)
    {
        if (Me["teams_collection_weekly"][1].Int("start_time") != occasion.Start)
            return; // a new one has begun
        ExchangeTree prizes = Exchange(Set);
        Tell(occasion, Design["teams_collection_weekly"].SelectMany(prize => prizes.Claim(prize.Id) ?? []));
    }
}
