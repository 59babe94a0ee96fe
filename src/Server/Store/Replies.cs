namespace GameServer;

/// <summary>What was answered to commands that changed something, for games that never heard it and ask again. It goes with the <see cref="Leftovers"/>.</summary>
sealed class Replies(Database database)
{
    public string? Find(long player, string command) => database.Value("select reply from replies where player = ?1 and command = ?2", player, command) as string;

    public void Keep(long player, string command, byte[] reply, int now)
    {
        database.Run("""
            delete from replies where player = ?1 and at < (select at from replies where player = ?1 order by at desc limit 1 offset ?2)
            """, player, Bounds.MostReplies);
        if (reply.Length > Bounds.LettersOfReplies / Bounds.MostReplies)
            database.Run("""
                delete from replies where player = ?1 and command in
                    (select command from (select command, sum(octet_length(reply)) over (order by at desc, command) as bytes from replies where player = ?1) where bytes > ?2)
                """, player, Bounds.LettersOfReplies - reply.Length);
        database.Run("insert or replace into replies values (?1, ?2, ?3, cast(?4 as text))", player, command, now, reply);
    }
}
