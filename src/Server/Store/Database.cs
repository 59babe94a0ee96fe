using Microsoft.Data.Sqlite;

namespace GameServer;

/// <summary>
/// The players' data in one SQLite file. What was committed is on the disk when the call returns. Used by one command at a time.
/// </summary>
sealed class Database : IDisposable
{
    const string Schema = """
        create table if not exists accounts (id integer primary key, key blob not null, session blob, created integer not null,
            banned_until integer not null default 0, ban_reason text);
        create unique index if not exists sessions on accounts (session);
        create table if not exists rows (n integer primary key, object text not null, id text not null, row_set text not null, key text not null, data text not null);
        create unique index if not exists row_keys on rows (object, id, row_set, key);
        create table if not exists replies (player integer not null, command text not null, at integer not null, reply text not null, primary key (player, command)) without rowid;
        create table if not exists chat (n integer primary key, room text not null, line text not null);
        create index if not exists chat_rooms on chat (room, n);
        create table if not exists secrets (name text primary key, value blob not null) without rowid;
        """;

    readonly SqliteConnection connection;
    readonly Dictionary<string, SqliteCommand> statements = [];

    public Database(string folder)
    {
        Directory.CreateDirectory(folder);
        connection = new(new SqliteConnectionStringBuilder { DataSource = Path.Combine(folder, "players.db"), Pooling = false }.ToString());
        connection.Open();
        Run("pragma journal_mode = wal");
        Run("pragma synchronous = full");
        if (Value("select count(*) from sqlite_master") is 0L)
            Whole(() => Run(Schema));
    }

    /// <summary>All that the action writes happens, or nothing of it.</summary>
    public T Whole<T>(Func<T> action)
    {
        Run("begin");
        try
        {
            T result = action();
            Run("commit");
            return result;
        }
        catch
        {
            try { Run("rollback"); }
            catch (SqliteException) { } // SQLite has already done it
            throw;
        }
    }

    /// <summary>Runs a statement whose parameters are ?1, ?2 and so on.</summary>
    public int Run(string sql, params ReadOnlySpan<object?> parameters) => Prepared(sql, parameters).ExecuteNonQuery();

    /// <summary>The first column of the first row; null when there is none.</summary>
    public object? Value(string sql, params ReadOnlySpan<object?> parameters) =>
        Prepared(sql, parameters).ExecuteScalar() is var value && value is DBNull ? null : value;

    public SqliteDataReader Read(string sql, params ReadOnlySpan<object?> parameters) => Prepared(sql, parameters).ExecuteReader();

    SqliteCommand Prepared(string sql, ReadOnlySpan<object?> parameters)
    {
        if (!statements.TryGetValue(sql, out SqliteCommand? statement))
        {
            statements[sql] = statement = connection.CreateCommand();
            statement.CommandText = sql;
            for (int i = 1; i <= parameters.Length; i++)
                statement.Parameters.Add(new SqliteParameter { ParameterName = $"?{i}" });
        }
        for (int i = 0; i < parameters.Length; i++)
            statement.Parameters[i].Value = parameters[i] ?? DBNull.Value;
        return statement;
    }

    public void Dispose()
    {
        foreach (SqliteCommand statement in statements.Values)
            statement.Dispose();
        connection.Dispose();
    }
}
