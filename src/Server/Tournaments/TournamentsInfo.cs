namespace GameServer;

/// <summary>How a tournament stands, or ended.</summary>
sealed class TournamentsInfo : Command
{
    protected override void Run()
    {
        foreach ((string key, object? value) in new Standings(Tournament.Find(Design, Int("tournament_id"), Now), Call).Shown())
            Reply[key] = value;
    }
}
