namespace GameServer;

/// <summary>Moves up who has held a rank long enough, while there is room: players before residents, then by what they did for the team.</summary>
sealed class AlliancesTimedAutoPromote : Command
{
    protected override void Run()
    {
        Team team = Team.Mine(Call);
        foreach (Row member in team.Members.OrderBy(team.IsResident).ThenByDescending(static member => member.Long("team_points_all_time")).ToList())
            if (Design["alliance_ranks"][member.Int("rank")]?.Int("auto_promote") is > 0 and var time && Now > member.Int("rank_time") + time &&
                team.RankAbove(member) is { } next && team.HasRoomAt(next))
                team.SetRank(member, next.Id);
    }
}
