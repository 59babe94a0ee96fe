namespace GameServer;

/// <summary>Moves a member one rank up or down. Who gives a full rank of their own away steps down for it.</summary>
sealed class AlliancesSetRank : Command
{
    protected override void Run()
    {
        Team team = Team.Mine(Call);
        int rank = Int("allianceRank");
        if (Text("userid") == Me.Id || team.Members.Find(Text("userid")) is not { } member || Design["alliance_ranks"][rank] is not { } row)
            throw new Refusal(ReplyCode.Refused, "there is no such member or rank");
        int old = member.Int("rank");
        if (!(rank == old + 1 && old < team.Right(Me.Id, "can_promote_to") || rank == old - 1 && old <= team.Right(Me.Id, "can_demote_at")))
            Refuse("the player's rank doesn't allow it");
        if (rank > old && !team.HasRoomAt(row))
        {
            Row mine = team.Members[Me.Id];
            if (mine.Int("rank") != rank)
                Refuse("the team has no room at that rank");
            team.SetRank(mine, rank - 1);
        }
        team.SetRank(member, rank);
        team.FillRanks();
        team.Tell(member.Key);
    }
}
