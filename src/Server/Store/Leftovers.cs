using Microsoft.Data.Sqlite;

namespace GameServer;

/// <summary>
/// What players leave behind. Of their <see cref="Replies"/> the last are kept, and a few KiB of what those have written and sent who have been
/// here on one day only. Their account stays with what they have won, and whoever comes back sends their picture once more. All of it is looked
/// for now and then, beside the commands.
/// </summary>
sealed class Leftovers(Database database)
{
    const int Between = Seconds.Hour;

    /// <summary>The file has to grow by that until it is looked at again before the time.</summary>
    const long Growth = 64 << 20;

    /// <summary>Bytes that stay of each kind.</summary>
    const int Few = 8 << 10;

    /// <summary>Rows with what they have written. Gifts aren't among the letters.</summary>
    const string Written = "(row_set = 'support_notes' or row_set = 'messages' and json_extract(data, '$.folder') in (1, 2))";

    /// <summary>Rows with what their game has reported.</summary>
    const string Reported = "row_set in ('error_reports', 'client_reports')";

    /// <summary>
    /// Players who have been here on one day only, and leave much of which some has to go. The chat's index isn't used for a cast, and the file's
    /// log grows for as long as this is read.
    /// </summary>
    const string Gone = $"""
        select id from
        (
            select id, created, bytes, sum(bytes) over (order by created desc, id) as together from
            (
                select cast(account.id as text) as id, account.created,
                    (select ifnull(sum(octet_length(picture)), 0) from pictures where player = cast(account.id as text)) +
                    (select ifnull(sum(octet_length(data)), 0) from rows where object = 'user' and id = cast(account.id as text) and ({Written} or {Reported})) +
                    (select ifnull(sum(octet_length(line)), 0) from chat where json_extract(line, '$.user_id') = account.id || '') as bytes
                from accounts account join rows day on day.object = 'user' and day.id = cast(account.id as text) and day.row_set = 'days' and day.key = 'seen'
                where json_extract(day.data, '$.day') <= account.created / 86400
            )
        )
        where bytes > ?3 and (created < ?1 or together > ?2)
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
        database.Beside(file =>
        {
            Replies.Sweep(file, now);
            foreach (object? player in file.Column(Gone, now - Seconds.Day, Bounds.AllLeft, Few))
                Sweep(file, player);
        });
    }

    static void Sweep(SqliteConnection file, object? player)
    {
        using (SqliteTransaction whole = file.BeginTransaction())
        {
            file.Ask("""
                update rows set data = json_set(data, '$.picture_wanted', 1)
                where object = 'user' and id = ?1 and row_set = 'personal' and exists (select 1 from pictures where player = ?1)
                """, player);
            file.Ask("delete from pictures where player = ?1", player);
            file.Ask("""
                update rows set data = iif(json_extract(data, '$.image') = json_extract(data, '$.own_image'),
                    json_remove(data, '$.own_image', '$.image'), json_remove(data, '$.own_image'))
                where object = 'user' and id = ?1 and row_set = 'users'
                """, player);
            file.Ask($"delete from rows where object = 'user' and id = ?1 and {Reported}", player);
            file.Ask($"""
                delete from rows where n in
                    (select n from (select n, sum(octet_length(data)) over (order by n desc) as bytes from rows where object = 'user' and id = ?1 and {Written}) where bytes > ?2)
                """, player, Few);
            file.Ask("""
                delete from chat where n in
                    (select n from (select n, sum(octet_length(line)) over (order by n desc) as bytes from chat where json_extract(line, '$.user_id') = ?1) where bytes > ?2)
                """, player, Few);
            whole.Commit();
        }
        Thread.Sleep(10); // commands want to write, too
    }
}
