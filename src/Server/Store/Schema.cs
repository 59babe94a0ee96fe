/*
 * Brings an SQLite file to the tables and data that the code expects, and judges whether a file is
 * fit for that. BringUpToDate makes the missing tables and then runs the upgrades that the file
 * hasn't had, counted in its user_version. IsForeign and IsWhole change nothing: both compare the
 * names that Columns reads, the first with four names, the second with those of a fresh database
 * in memory. A file that lacks a newer table isn't whole until BringUpToDate has run on it.
 */
using Microsoft.Data.Sqlite;

namespace GameServer;

/// <summary>What the players' file is made of, and how those of older versions become like it.</summary>
static class Schema
{
    /// <summary>
    /// All of it can run again on a file that has it already. For the same reason a table that
    /// exists stays as it is: a column added here reaches older files only through an upgrade. The
    /// unique index row_keys is what "on conflict" in RowSet.Save relies on; without it SQLite
    /// refuses that statement.
    /// </summary>
    const string Tables = """
        create table if not exists accounts (id integer primary key, key blob not null, session blob, created integer not null);
        create unique index if not exists sessions on accounts (session);
        create table if not exists platform_accounts (id integer primary key, platform text not null, key blob not null, player integer);
        create unique index if not exists platform_players on platform_accounts (player, platform);
        create table if not exists rows (n integer primary key, object text not null, id text not null, row_set text not null, key text not null, data text not null);
        create unique index if not exists row_keys on rows (object, id, row_set, key);
        create index if not exists known_players on rows (key) where row_set in ('friends', 'blocked_users');
        create index if not exists letters_from on rows (json_extract(data, '$.sender')) where row_set = 'messages';
        create index if not exists letters_to on rows (json_extract(data, '$.receiver')) where row_set = 'messages';
        create table if not exists done (n integer primary key, player integer not null, command text not null, at integer not null, codes text not null, reply text);
        create unique index if not exists done_commands on done (player, command);
        create index if not exists done_in_order on done (player, n);
        create table if not exists chat (n integer primary key, room text not null, line text not null);
        create index if not exists chat_rooms on chat (room, n);
        create index if not exists chat_of_game on chat (room, n) where json_type(line, '$.words') is not null;
        create index if not exists chat_players on chat (json_extract(line, '$.user_id'), n);
        create table if not exists pictures (player text primary key, name text not null unique, picture blob not null);
        create table if not exists secrets (name text primary key, value blob not null) without rowid;
        """;

    /// <summary>What is done once to the data of older versions. New ones come last.</summary>
    static readonly string[] _upgrades =
    [
        "update rows set key = '7', data = json_set(data, '$.type', 7) where row_set = 'payouts_timed' and key = '1'", // the prize wheel has made room for the daily login
        "update rows set data = json_set(data, '$.given', 1) where row_set = 'orders' and json_extract(data, '$.credited') is not null", // orders say when they were given
        """
        update rows set data = json_set(data, '$.amount', cast(round(json_extract(data, '$.amount')) as integer))
        where row_set in ('currencies', 'power_ups') and json_type(data, '$.amount') = 'real'
        """, // what can be counted is whole
        """
        create table if not exists replies (player, command, at, reply);
        insert into done (player, command, at, codes, reply) select player, command, at,
            (select json_group_array(json_extract(result, '$.code')) from (select reply as result union all select value from json_each(reply, '$.batches'))), reply
        from replies order by at;
        drop table replies
        """, // that a command was done outlives its reply
        """
        update rows set data = json_set(data, '$.last_bingo_boost_played', json_extract(data, '$.economy_level'))
        where row_set = 'personal' and json_extract(data, '$.last_was_luxury') = 1;
        update rows set data = json_set(data, '$.room', json_extract(data, '$.room') - 1)
        where row_set = 'round' and json_extract(data, '$.exchange') = 2 and json_extract(data, '$.room') % 10 = 7
        """, // there were rooms above the highest ones
        """
        delete from rows where row_set = 'bingo_episode_items' and json_extract(data, '$.amount') = 0;
        create temp table moves as
        with recursive
            places(place) as (select 1 union all select place + 1 from places where place < 16),
            pieces as (select n, object, id, key / 100 as picture, key % 100 as place from rows where row_set = 'bingo_episode_items'),
            beyond as (select *, row_number() over (partition by object, id, picture order by place) as turn from pieces where place > 16),
            free as (
                select *, row_number() over (partition by object, id, picture order by place) as turn
                from (select distinct object, id, picture from beyond) join places
                where (object, id, picture, place) not in (select object, id, picture, place from pieces)
            )
        select beyond.n, picture * 100 + free.place as piece from beyond join free using (object, id, picture, turn);
        update rows set key = piece, data = json_set(data, '$.type', piece) from moves where moves.n = rows.n;
        drop table moves;
        delete from rows where row_set = 'bingo_episode_items' and key % 100 > 16
        """, // pictures had more than sixteen pieces: as many as were found are there
        """
        with levels(row_set, key, cell) as (values ('currencies', '2', '$.amount'), ('payouts_milestones', '1', '$.last_claim_target'))
        update rows set data = json_set(data, cell, had + max(had - 2200, 0) + max(had - 4500, 0) + max(had - 5700, 0) + max(had - 9000, 0) + max(had - 13000, 0))
        from (select n as row, cell, json_extract(data, cell) as had from rows join levels using (row_set, key)) where row = rows.n and had > 0
        """, // better rooms bring more experience, and later levels take as much more
    ];

    /// <summary>
    /// IsForeign takes a file for another program's when one of these is missing, so an upgrade
    /// that renames one would make the program disown its own files.
    /// </summary>
    static readonly string[] _ofAllVersions = ["accounts.key", "rows.object", "rows.row_set", "rows.data"];

    /// <summary>Names of tables and columns lie in the file too, and may be damaged like everything else.</summary>
    static readonly Lazy<HashSet<string>> _columns = new(static () =>
    {
        using SqliteConnection fresh = new("Data Source=:memory:");
        // A database in memory lasts as long as its connection is open, so it is made and read on
        // this one.
        fresh.Open();
        // The upgrades don't run here: a column that only an upgrade adds is not among those that
        // IsWhole asks for.
        fresh.Ask(Tables);
        return Columns(fresh);
    });

    /// <summary>
    /// The place of an upgrade in the array is its number, so removing one or putting one in
    /// between would make older files skip or repeat others.
    /// </summary>
    public static void BringUpToDate(SqliteConnection file)
    {
        // The tables come first because the upgrades change and fill them, the fourth for example
        // inserts into "done".
        file.Ask(Tables);
        // A file that never had a number gives 0, so a new one goes through all seven upgrades
        // with empty tables. One with the number 5 runs those at index 5 and 6 and ends with 7;
        // one with 7 or more runs none.
        for (int done = Values.Int(file.Ask("pragma user_version")); done < _upgrades.Length;)
        {
            // The number is raised after the upgrade, so one that throws is not counted as done.
            file.Ask(_upgrades[done]);
            file.Ask($"pragma user_version = {++done}");
        }
    }

    /// <summary>Whether another program has made it; null when it has no tables at all.</summary>
    public static bool? IsForeign(SqliteConnection file) => Columns(file) is { Count: > 0 } columns ? !_ofAllVersions.All(columns.Contains) : null;

    /// <summary>
    /// The cheaper answer doesn't come first: the whole file is checked, up to the first error,
    /// before the JSON of the rows is looked at, and the columns come last. Ask gives null when no
    /// row has invalid JSON. Columns beyond the expected ones do no harm. A statement that SQLite
    /// can't run throws instead of giving false.
    /// </summary>
    public static bool IsWhole(SqliteConnection file) => file.Ask("pragma integrity_check(1)") is "ok" &&
        file.Ask("select 1 from rows where not json_valid(data) limit 1") == null &&
        _columns.Value.All(Columns(file).Contains);

    /// <summary>
    /// Names look like "rows.data" and are compared with regard to case. Indexes are not among
    /// them, so a missing one goes unnoticed here. A file without tables gives an empty set, which
    /// IsForeign turns into null.
    /// </summary>
    static HashSet<string> Columns(SqliteConnection of) =>
        [.. of.Column("select made.name || '.' || part.name from sqlite_master made, pragma_table_info(made.name) part where made.type = 'table'").Select(Values.Text)];
}
