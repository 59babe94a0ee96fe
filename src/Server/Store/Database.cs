using Microsoft.Data.Sqlite;

namespace GameServer;

/// <summary>
/// The players' data in one SQLite file. What was committed is on the disk when the call returns. Used by one command at a time.
/// </summary>
sealed class Database : IDisposable
{
    /// <summary>Seconds for which another program that uses the same file is waited for.</summary>
    const int Patience = 5;

    const int Wrong = 1, Busy = 5, ReadOnly = 8, Failing = 10, Corrupt = 11, Full = 13, CantOpen = 14, NoDatabase = 26;

    const string Schema = """
        create table if not exists accounts (id integer primary key, key blob not null, session blob, created integer not null);
        create unique index if not exists sessions on accounts (session);
        create table if not exists platform_accounts (id integer primary key, platform text not null, key blob not null, player integer);
        create unique index if not exists platform_players on platform_accounts (player, platform);
        create table if not exists rows (n integer primary key, object text not null, id text not null, row_set text not null, key text not null, data text not null);
        create unique index if not exists row_keys on rows (object, id, row_set, key);
        create index if not exists known_players on rows (key) where row_set in ('friends', 'blocked_users');
        create index if not exists letters_from on rows (json_extract(data, '$.sender')) where row_set = 'messages';
        create index if not exists letters_to on rows (json_extract(data, '$.receiver')) where row_set = 'messages';
        create table if not exists replies (player integer not null, command text not null, at integer not null, reply text not null, primary key (player, command)) without rowid;
        create index if not exists old_replies on replies (player, at);
        create table if not exists chat (n integer primary key, room text not null, line text not null);
        create index if not exists chat_rooms on chat (room, n);
        create index if not exists chat_players on chat (json_extract(line, '$.user_id'), n);
        create table if not exists pictures (player text primary key, name text not null unique, picture blob not null);
        create table if not exists secrets (name text primary key, value blob not null) without rowid;
        """;

    /// <summary>What is done once to the data of older versions. New ones come last.</summary>
    static readonly string[] _upgrades =
    [
        "update rows set key = '7', data = json_set(data, '$.type', 7) where row_set = 'payouts_timed' and key = '1'", // the prize wheel has made room for the daily login
        "update rows set data = json_set(data, '$.given', 1) where row_set = 'orders' and json_extract(data, '$.credited') is not null", // orders say when they were given
        "update rows set data = json_set(data, '$.amount', cast(round(json_extract(data, '$.amount')) as integer)) where row_set in ('currencies', 'power_ups') and json_type(data, '$.amount') = 'real'", // what can be counted is whole
    ];

    readonly string _file;
    readonly Action<string> _log;
    readonly Dictionary<string, SqliteCommand> _statements = [];
    SqliteConnection _connection;

    /// <summary>Who is deleted with what is being written.</summary>
    string _gone = "";

    /// <summary>What is done beside the commands, one after another, and how much of it waits.</summary>
    Task _beside = Task.CompletedTask;
    int _waiting;

    /// <summary>
    /// Opens what lies in the folder. When that is damaged, the last good copy takes its place. The
    /// <see cref="StoreException"/> thrown when nothing can be kept there has a sentence for the player.
    /// </summary>
    public Database(string folder, Action<string> log)
    {
        (_file, _log) = (Path.Combine(folder, "players.db"), log);
        try
        {
            Directory.CreateDirectory(folder);
            if (File.Exists(_file))
                File.Open(_file, FileMode.Open, FileAccess.ReadWrite, FileShare.ReadWrite).Dispose(); // one that may only be read is whole, and no reason to take the copy
            bool cutOff = File.Exists(_file + "-wal");
            _connection = Connect();
            if (new FileInfo(_file) is not { Exists: true, Length: > 0 } && File.Exists(Copied) || !Open()) // a power cut may leave it empty
                Replace();
            else if (cutOff)
                Copy(_connection);
        }
        catch (Exception error) when (error is SqliteException or IOException or UnauthorizedAccessException)
        {
            throw new StoreException(folder, Reason(error), error);
        }
    }

    public required RowSets RowSets { get; init; }

    /// <summary>Statements since the beginning: by this commands are measured, since a clock would treat the same one now so, now so.</summary>
    public long Asked { get; private set; }

    string Copied => _file + ".copy";

    SqliteConnection Connect() => new(new SqliteConnectionStringBuilder { DataSource = _file, Pooling = false, DefaultTimeout = Patience }.ToString());

    /// <summary>False when the file is damaged.</summary>
    bool Open()
    {
        try
        {
            _connection.Open();
            Run("pragma journal_mode = wal");
            Run("pragma synchronous = full");
            Run("pragma secure_delete = on"); // what players have deleted can't be read from the file either
            Whole(BringUpToDate);
            return IsWhole(_connection);
        }
        catch (SqliteException error) when (error.SqliteErrorCode is Wrong or ReadOnly or Corrupt or NoDatabase)
        {
            return false;
        }
    }

    /// <summary>Gives the number of upgrades that the file has had.</summary>
    int BringUpToDate()
    {
        Run(Schema);
        int done = Values.Int(Value("pragma user_version"));
        while (done < _upgrades.Length)
        {
            Run(_upgrades[done]);
            Run($"pragma user_version = {++done}");
        }
        return done;
    }

    static bool IsWhole(SqliteConnection file) => Once(file, "pragma integrity_check(1)") is "ok" && Once(file, "select 1 from rows where not json_valid(data) limit 1") == null &&
        ColumnsOfSchema().All(Columns(file).Contains);

    /// <summary>The names of tables and columns lie in the file too, and may be damaged like everything else.</summary>
    static HashSet<string> ColumnsOfSchema()
    {
        using SqliteConnection fresh = new("Data Source=:memory:");
        fresh.Open();
        using SqliteCommand make = fresh.CreateCommand();
        make.CommandText = Schema;
        make.ExecuteNonQuery();
        return Columns(fresh);
    }

    static HashSet<string> Columns(SqliteConnection of)
    {
        using SqliteCommand ask = of.CreateCommand();
        ask.CommandText = "select made.name || '.' || part.name from sqlite_master made, pragma_table_info(made.name) part where made.type = 'table'";
        using SqliteDataReader reader = ask.ExecuteReader();
        HashSet<string> columns = [];
        while (reader.Read())
            columns.Add(reader.GetString(0));
        return columns;
    }

    /// <summary>Puts the copy in the place of the damaged file, or a new one when there is no good copy either.</summary>
    void Replace()
    {
        SetAside(_file);
        if (File.Exists(Copied))
        {
            File.Copy(Copied, _file + ".new", overwrite: true);
            File.Move(_file + ".new", _file);
            _connection = Connect();
            if (Open())
            {
                _log($"{_file} was damaged, and is now as it was {File.GetLastWriteTime(Copied):g}. The damaged one lies beside it.");
                return;
            }
            SetAside(Copied);
            File.Delete(_file);
        }
        _log($"{_file} was damaged, and there is no good copy: a new one is begun. The damaged one lies beside it.");
        _connection = Connect();
        Open();
    }

    void SetAside(string damaged)
    {
        Close();
        if (File.Exists(damaged))
            File.Move(damaged, damaged + ".damaged", overwrite: true);
        File.Delete(_file + "-wal");
        File.Delete(_file + "-shm");
    }

    void Copy(SqliteConnection from)
    {
        string next = Copied + ".new";
        try
        {
            if (!IsWhole(from))
                return;
            File.Delete(next);
            Once(from, "vacuum into ?1", next);
            using (FileStream written = new(next, FileMode.Open, FileAccess.ReadWrite))
                written.Flush(flushToDisk: true);
            File.Move(next, Copied, overwrite: true);
        }
        catch (Exception error) when (error is SqliteException or IOException or UnauthorizedAccessException)
        {
            _log($"{_file} could not be copied: {error.Message}");
        }
    }

    /// <summary>The disk takes nothing more. What was asked for is not done, and can be when there is room again.</summary>
    public static bool HasNoRoom(SqliteException error) => error.SqliteErrorCode is Full or Failing;

    static string Reason(Exception error) => (error as SqliteException)?.SqliteErrorCode switch
    {
        Busy => "another program is using it",
        Full => "the disk is full",
        Failing => "the disk is full, or does not work",
        ReadOnly or CantOpen => "the folder can't be written to",
        _ when error is UnauthorizedAccessException => "what lies there can't be written to",
        _ => error.Message.TrimEnd('.'),
    };

    /// <summary>All that the action writes happens, or nothing of it.</summary>
    public T Whole<T>(Func<T> action)
    {
        T result;
        Run("begin immediate"); // one that has read can't begin to write after another program has written
        try
        {
            result = action();
            Run("commit");
        }
        catch
        {
            _gone = "";
            try { Run("rollback"); }
            catch (SqliteException) { } // SQLite has already done it
            throw;
        }
        if (_gone.Length > 0)
        {
            string player = _gone;
            _gone = "";
            Interlocked.Increment(ref _waiting);
            _beside = _beside.ContinueWith(_ => CleanUp(player), TaskScheduler.Default);
        }
        return result;
    }

    /// <summary>
    /// Nothing of a player who is deleted now stays in stored replies, nor in the files beside this one. That takes a while, and no
    /// command waits for it.
    /// </summary>
    public void Forget(string player) => _gone = player;

    void CleanUp(string player)
    {
        bool isLast = Interlocked.Decrement(ref _waiting) == 0;
        try
        {
            using SqliteConnection beside = Connect();
            beside.Open();
            Once(beside, "pragma secure_delete = on");
            foreach ((object? other, object? command) in NamedIn(beside, player))
                Once(beside, "update replies set reply = replace(reply, ?1, '0') where player = ?2 and command = ?3", player, other, command);
            for (int tries = 0; tries < 100 && Once(beside, "pragma wal_checkpoint(truncate)") is not 0L; tries++)
                Thread.Sleep(50); // a command reads or writes
            File.Delete(_file + ".damaged");
            File.Delete(Copied + ".damaged");
            if (isLast)
                Copy(beside);
        }
        catch (Exception error) when (error is SqliteException or IOException or UnauthorizedAccessException)
        {
            _log($"Something of what was deleted may lie beside {_file} until the server ends: {error.Message}");
        }
    }

    /// <summary>Replies to others name whom they met.</summary>
    static List<(object? Player, object? Command)> NamedIn(SqliteConnection file, string player)
    {
        using SqliteCommand ask = Command(file, "select player, command from replies where instr(reply, ?1) > 0", player);
        using SqliteDataReader reader = ask.ExecuteReader();
        List<(object?, object?)> found = [];
        while (reader.Read())
            found.Add((reader.GetValue(0), reader.GetValue(1)));
        return found;
    }

    /// <summary>For what is seldom done, and in any connection.</summary>
    static object? Once(SqliteConnection file, string sql, params ReadOnlySpan<object?> parameters)
    {
        using SqliteCommand command = Command(file, sql, parameters);
        return command.ExecuteScalar() is var value && value is DBNull ? null : value;
    }

    static SqliteCommand Command(SqliteConnection file, string sql, params ReadOnlySpan<object?> parameters)
    {
        SqliteCommand command = file.CreateCommand();
        command.CommandText = sql;
        for (int i = 0; i < parameters.Length; i++)
            command.Parameters.AddWithValue($"?{i + 1}", parameters[i] ?? DBNull.Value);
        return command;
    }

    /// <summary>Runs a statement whose parameters are ?1, ?2 and so on.</summary>
    public int Run(string sql, params ReadOnlySpan<object?> parameters) => Prepared(sql, parameters).ExecuteNonQuery();

    /// <summary>The first column of the first row; null when there is none.</summary>
    public object? Value(string sql, params ReadOnlySpan<object?> parameters) =>
        Prepared(sql, parameters).ExecuteScalar() is var value && value is DBNull ? null : value;

    public SqliteDataReader Read(string sql, params ReadOnlySpan<object?> parameters) => Prepared(sql, parameters).ExecuteReader();

    SqliteCommand Prepared(string sql, ReadOnlySpan<object?> parameters)
    {
        Asked++;
        if (!_statements.TryGetValue(sql, out SqliteCommand? statement))
            _statements[sql] = statement = Command(_connection, sql, parameters);
        for (int i = 0; i < parameters.Length; i++)
            statement.Parameters[i].Value = parameters[i] ?? DBNull.Value;
        return statement;
    }

    public void Dispose()
    {
        _beside.Wait();
        if (Value("select total_changes()") is > 0L)
            Copy(_connection);
        Close();
    }

    void Close()
    {
        foreach (SqliteCommand statement in _statements.Values)
            statement.Dispose();
        _statements.Clear();
        _connection.Dispose();
    }
}
