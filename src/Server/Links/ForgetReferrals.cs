namespace GameServer;

sealed class ForgetReferrals : Farewell
{
    public override void Part()
    {
        string id = Me.Id;
        Call.Afterwards.Add(() =>
        {
            World.Database.Run("delete from rows where object = 'user' and row_set = 'referred_users' and key = ?1", id);
            World.Database.Run("update rows set data = json_remove(data, '$.friend') where object = 'user' and row_set = 'attribution' and json_extract(data, '$.friend') = ?1", id);
            World.Database.Run("update rows set data = json_set(data, '$.referred_by', 0) where object = 'user' and row_set = 'personal' and json_extract(data, '$.referred_by') = ?1", long.Parse(id));
        });
    }
}
