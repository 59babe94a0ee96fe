using Microsoft.Data.Sqlite;

namespace GameServer;

/// <summary>
/// The players' data. What was committed survives the end of the program, and after <see cref="Settle"/> also that of the machine. Used by
/// one command at a time.
/// </summary>
sealed class Database : IDisposable
{
    readonly PlayersFile _file;
    readonly Chores _chores;
    readonly CommitLog _log;
    readonly Dictionary<string, SqliteCommand> _statements = [];

    /// <summary>Rows that were changed since the beginning.</summary>
    long _changes;

    /// <summary>What is done beside the commands once the present one is committed.</summary>
    readonly List<Action> _afterwards = [];

    public Database(string folder, Action<string> log)
    {
        _file = new(folder, log);
        _chores = new(_file, log);
        _log = new(_file.Log);
        Pictures = new(_file);
    }

    public required RowSets RowSets { get; init; }

    public Pictures Pictures { get; }

    /// <summary>
    /// Statements since the beginning, rows that they gave, and thousands of letters that came in or went out: by this commands are measured,
    /// since a clock would treat the same one now so, now so.
    /// </summary>
    public long Asked { get; private set; }

    public void Count(int letters) => Asked += letters / 1000;

    /// <summary>What somebody says is as much work as there are others who hear it.</summary>
    public void Count(List<ChatConnection> hearers) => Asked += hearers.Count;

    /// <summary>Waits until the disk has all that was committed. Nobody has to have a turn for that.</summary>
    public Task Settle() => _log.Settle();

    /// <summary>All that the action writes happens, or nothing of it.</summary>
    public T Whole<T>(Func<T> action)
    {
        T result;
        Run("begin immediate"); // one that has read can't begin to write after another program has written
        try
        {
            long before = _changes;
            result = action();
            Run("commit");
            if (_changes != before)
                _log.Add();
        }
        catch
        {
            _afterwards.Clear();
            try { Run("rollback"); }
            catch (SqliteException) { } // SQLite has already done it
            throw;
        }
        foreach (Action next in _afterwards)
            next();
        _afterwards.Clear();
        return result;
    }

    /// <summary>Takes a player who is deleted now out of whatever lies beside their rows.</summary>
    public void Forget(string player) => _afterwards.Add(() => _chores.Forget(player));

    /// <summary>Does something in a connection of its own. No command waits for it.</summary>
    public void Beside(Action<SqliteConnection> chore) => _chores.Add(chore);

    /// <summary>Runs a statement whose parameters are ?1, ?2 and so on.</summary>
    public int Run(string sql, params ReadOnlySpan<object?> parameters)
    {
        int changes = Prepared(sql, parameters).ExecuteNonQuery();
        _changes += Math.Max(changes, 0);
        return changes;
    }

    /// <summary>The first column of the first row; null when there is none.</summary>
    public object? Value(string sql, params ReadOnlySpan<object?> parameters) =>
        Prepared(sql, parameters).ExecuteScalar() is var value && value is DBNull ? null : value;

    /// <summary>What is stored of a player or a team in these sets, in the order in which it was first made.</summary>
    public IEnumerable<(string RowSet, string Key, string Data)> Rows(string type, string id, List<string> rowSets)
    {
        using SqliteDataReader reader = rowSets.Count == 1
            ? Read("select row_set, key, data from rows where object = ?1 and id = ?2 and row_set = ?3 order by n", type, id, rowSets[0])
            : Read("select row_set, key, data from rows where object = ?1 and id = ?2 and row_set in (select value from json_each(?3)) order by n", type, id, Json.Write(rowSets));
        for (; reader.Read(); Asked++)
            yield return (reader.GetString(0), reader.GetString(1), reader.GetString(2));
    }

    public SqliteDataReader Read(string sql, params ReadOnlySpan<object?> parameters) => Prepared(sql, parameters).ExecuteReader();

    SqliteCommand Prepared(string sql, ReadOnlySpan<object?> parameters)
    {
        Asked++;
        if (!_statements.TryGetValue(sql, out SqliteCommand? statement))
            _statements[sql] = statement = _file.Connection.Make(sql, parameters);
        for (int i = 0; i < parameters.Length; i++)
        {
            Count((parameters[i] as byte[])?.Length ?? (parameters[i] as string)?.Length ?? 0);
            statement.Parameters[i].Value = parameters[i] ?? DBNull.Value;
        }
        return statement;
    }

    public void Dispose()
    {
        _chores.Wait();
        Pictures.Dispose();
        if (Value("select total_changes()") is > 0L)
            _file.Copy(_file.Connection);
        foreach (SqliteCommand statement in _statements.Values)
            statement.Dispose();
        _log.Dispose();
        _file.Connection.Dispose();
    }
}
