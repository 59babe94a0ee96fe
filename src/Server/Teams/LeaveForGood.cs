namespace GameServer;

/// <summary>The player's team goes on without them, and none has anything that they wrote or asked for. One that nobody is left in goes, too.</summary>
sealed class LeaveForGood : Farewell
{
    public override void Part()
    {
        string id = Me.Id;
        if (Team.Find(Me.Main.Text("alliance"), Call) is { } team)
        {
            team.Remove(id);
            foreach (Row member in team.Members)
                team.Tell(member.Key);
            if (team.Members.Count == 0)
                Call.Afterwards.Add(() => World.Database.Run("delete from rows where object = 'alliance' and id = ?1", team.Id));
        }
        Call.Afterwards.Add(() =>
        {
            World.Database.Run("""
                update rows set data = json_set(data, '$.description_private', '', '$.description_private_author', 0, '$.description_private_timestamp', 0)
                where object = 'alliance' and row_set = 'personal' and json_extract(data, '$.description_private_author') = cast(?1 as integer)
                """, id);
            World.Database.Run("""
                delete from rows where object = 'alliance' and (row_set = 'invited' and key = ?1 or
                    row_set = 'requests' and cast(?1 as integer) in (json_extract(data, '$.userid'), json_extract(data, '$.donated_by')))
                """, id);
        });
    }
}
