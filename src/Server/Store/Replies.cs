namespace GameServer;

/// <summary>What was answered to commands that changed something, for games that never heard it and ask again.</summary>
sealed class Replies
{
    const int KeptFor = Seconds.Day, BetweenCleanings = Seconds.Hour;

    readonly Database _database;
    long _bytes;
    int _cleaned;

    public Replies(Database database)
    {
        _database = database;
        Weigh();
    }

    public string? Find(long player, string command) => _database.Value("select reply from replies where player = ?1 and command = ?2", player, command) as string;

    public void Keep(long player, string command, string reply, int now)
    {
        _database.Run("delete from replies where player = ?1 and at < (select at from replies where player = ?1 order by at desc limit 1 offset ?2)", player, Bounds.MostReplies);
        if (reply.Length > Bounds.LettersOfReplies / Bounds.MostReplies)
            _database.Run("""
                delete from replies where player = ?1 and command in
                    (select command from (select command, sum(octet_length(reply)) over (order by at desc, command) as bytes from replies where player = ?1) where bytes > ?2)
                """, player, Bounds.LettersOfReplies - reply.Length);
        _database.Run("insert or replace into replies values (?1, ?2, ?3, ?4)", player, command, now, reply);
        _bytes += reply.Length;
        if (_bytes > Bounds.AllReplies || now - _cleaned is < 0 or > BetweenCleanings)
            CleanUp(now);
    }

    /// <summary>Those of players who never come back go as well. When there are too many, the older half does.</summary>
    void CleanUp(int now)
    {
        _cleaned = now;
        _database.Run("delete from replies where at < ?1", now - KeptFor);
        Weigh();
        if (_bytes <= Bounds.AllReplies)
            return;
        _database.Run("""
            delete from replies where at <=
            (select max(at) from (select at, sum(octet_length(reply)) over (order by at desc) as bytes from replies) where bytes > ?1)
            """, Bounds.AllReplies / 2);
        Weigh();
    }

    void Weigh() => _bytes = Values.Long(_database.Value("select sum(octet_length(reply)) from replies"));
}
