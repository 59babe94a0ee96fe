namespace GameServer;

/// <summary>Somebody's place in the ranking of the season; 0 for who isn't there. Players are told the one that they see themselves.</summary>
sealed class SeasonRank : ProfileFact
{
    const int Season = 12;

    public override void Tell(GameObject player)
    {
        Call looks = player == Me || Residents.Find(Design, player.Id) != null ? Call : new(World, long.Parse(player.Id), Call.Post, new(World, player.Id));
        Reply["seasons_rank"] = Tournament.Begun(Design, Now, Now).FirstOrDefault(static one => one.Type.Id == Season) is { } season
            ? new Standings(season, looks).Participants.ToList().IndexOf(player.Id) + 1 : 0;
    }
}
