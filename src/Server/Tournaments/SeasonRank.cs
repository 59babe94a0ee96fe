namespace GameServer;

/// <summary>Somebody's place in the ranking of the season, as the player sees it; 0 for who isn't there.</summary>
sealed class SeasonRank : ProfileFact
{
    const int Season = 12;

    public override void Tell(GameObject player) => Reply["seasons_rank"] = Tournament.Begun(Design, Now, Now).FirstOrDefault(static one => one.Type.Id == Season) is { } season
        ? new Standings(season, Call).Participants.ToList().IndexOf(player.Id) + 1 : 0;
}
