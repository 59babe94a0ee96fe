using Microsoft.Data.Sqlite;

namespace GameServer;

/// <summary>
/// What players leave behind who have been here on one day only: pictures, letters, reports, lines in rooms. It goes after a while, or sooner
/// when it is too much together; their account with what they have won stays. It is looked for now and then, beside the commands.
/// </summary>
sealed class Leftovers(Database database)
{
    const int Between = Seconds.Hour, KeptFor = 30 * Seconds.Day;

    /// <summary>The file has to grow by that until it is looked at again before the time.</summary>
    const long Growth = 64 << 20;

    /// <summary>Rows with what they have written, or what their game has reported. Gifts aren't among the letters.</summary>
    const string Written = "(row_set in ('error_reports', 'client_reports', 'support_notes') or row_set = 'messages' and json_extract(data, '$.folder') in (1, 2))";

    /// <summary>Of them, the players who leave something that has to go.</summary>
    const string Gone = $"""
        select id from
        (
            select id, created, bytes, sum(bytes) over (order by created desc, id) as together from
            (
                select cast(account.id as text) as id, account.created,
                    (select ifnull(sum(octet_length(picture)), 0) from pictures where player = cast(account.id as text)) +
                    (select ifnull(sum(octet_length(data)), 0) from rows where object = 'user' and id = cast(account.id as text) and {Written}) +
                    (select ifnull(sum(octet_length(line)), 0) from chat where json_extract(line, '$.user_id') = cast(account.id as text)) as bytes
                from accounts account join rows day on day.object = 'user' and day.id = cast(account.id as text) and day.row_set = 'days' and day.key = 'seen'
                where json_extract(day.data, '$.day') <= account.created / 86400
            )
        )
        where bytes > 0 and (created < ?1 or together > ?2)
        """;

    long _size;
    int _looked;

    /// <summary>Called after commands.</summary>
    public void Look(int now)
    {
        long size = Values.Long(database.Value("select page_count * page_size from pragma_page_count, pragma_page_size"));
        if (now - _looked is >= 0 and < Between && size < _size + Growth)
            return;
        (_looked, _size) = (now, size);
        database.Beside(file => Sweep(file, now));
    }

    static void Sweep(SqliteConnection file, int now)
    {
        foreach (object? player in file.Column(Gone, now - KeptFor, Bounds.AllLeft))
        {
            using (SqliteTransaction whole = file.BeginTransaction())
            {
                file.Ask("delete from pictures where player = ?1", player);
                file.Ask("""
                    update rows set data = iif(json_extract(data, '$.image') = json_extract(data, '$.own_image'),
                        json_remove(data, '$.own_image', '$.image'), json_remove(data, '$.own_image'))
                    where object = 'user' and id = ?1 and row_set = 'users'
                    """, player);
                file.Ask($"delete from rows where object = 'user' and id = ?1 and {Written}", player);
                file.Ask("delete from chat where json_extract(line, '$.user_id') = ?1", player);
                whole.Commit();
            }
            Thread.Sleep(10); // commands want to write, too
        }
    }
}
