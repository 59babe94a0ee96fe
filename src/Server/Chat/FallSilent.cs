namespace GameServer;

/// <summary>
/// Takes the player's lines out of the rooms, their letters out of others' boxes, and them from others' lists. A gift stays with whoever
/// got it, and is from Ridar now.
/// </summary>
sealed class FallSilent : Farewell
{
    public override void Part()
    {
        string id = Me.Id;
        foreach (Row friend in Me["friends"].ToList())
            Friendship.End(Me, Get("user", friend.Key), Call);
        Call.Afterwards.Add(() =>
        {
            World.Database.Run("delete from rows where row_set in ('friends', 'blocked_users') and key = ?1", id);
            World.Database.Run("""
                update rows set data = json_set(data, '$.sender', '-1', '$.vars', '{"name":"Ridar"}')
                where row_set = 'messages' and json_extract(data, '$.sender') = ?1 and json_extract(data, '$.attachment') <> '[]'
                """, id);
            World.Database.Run("delete from rows where row_set = 'messages' and json_extract(data, '$.sender') = ?1", id);
            World.Database.Run("delete from rows where row_set = 'messages' and json_extract(data, '$.receiver') = ?1", id);
            World.Chat.Forget(id);
        });
    }
}
