using Microsoft.Data.Sqlite;

namespace GameServer;

/// <summary>The file "players.db", and beside it the copy of the last good end, which takes its place when it is damaged.</summary>
sealed class PlayersFile
{
    /// <summary>Seconds for which another program that uses the same file is waited for.</summary>
    const int Patience = 5;

    const int Wrong = 1, Busy = 5, ReadOnly = 8, Failing = 10, Corrupt = 11, Full = 13, CantOpen = 14, NoDatabase = 26;

    readonly string _file;
    readonly Action<string> _log;

    /// <summary>
    /// Opens what lies in the folder. When that is damaged, the last good copy takes its place. The
    /// <see cref="StoreException"/> thrown when nothing can be kept there has a sentence for the player.
    /// </summary>
    public PlayersFile(string folder, Action<string> log)
    {
        (_file, _log) = (Path.Combine(folder, "players.db"), log);
        try
        {
            Directory.CreateDirectory(folder);
            if (File.Exists(_file))
                File.Open(_file, FileMode.Open, FileAccess.ReadWrite, FileShare.ReadWrite).Dispose(); // one that may only be read is whole, and no reason to take the copy
            bool cutOff = File.Exists(Log);
            Connection = Connect();
            if (new FileInfo(_file) is not { Exists: true, Length: > 0 } && File.Exists(Copied)) // a power cut may leave it empty
                Replace();
            else if (IsForeign())
                Replace("is the file of another program", "other");
            else if (!Open())
                Replace();
            else if (cutOff)
                Copy(Connection);
        }
        catch (Exception error) when (error is SqliteException or IOException or UnauthorizedAccessException)
        {
            throw new StoreException(folder, Reason(error), error);
        }
    }

    /// <summary>The one that commands use.</summary>
    public SqliteConnection Connection { get; private set; }

    /// <summary>Where commits stand until they are written to the file itself.</summary>
    public string Log => _file + "-wal";

    string Copied => _file + ".copy";

    /// <summary>The disk takes nothing more. What was asked for is not done, and can be when there is room again.</summary>
    public static bool HasNoRoom(SqliteException error) => error.SqliteErrorCode is Full or Failing;

    /// <summary>Another connection, for what is done beside the commands.</summary>
    public SqliteConnection Beside()
    {
        SqliteConnection beside = Connect();
        beside.Open();
        Prepare(beside);
        beside.Ask("pragma synchronous = normal"); // or commands would wait for the disk while it has the file
        return beside;
    }

    public void Copy(SqliteConnection from)
    {
        string next = Copied + ".new";
        try
        {
            if (!Schema.IsWhole(from))
                return;
            File.Delete(next);
            from.Ask("vacuum into ?1", next);
            using (FileStream written = new(next, FileMode.Open, FileAccess.ReadWrite))
                written.Flush(flushToDisk: true);
            File.Move(next, Copied, overwrite: true);
        }
        catch (Exception error) when (error is SqliteException or IOException or UnauthorizedAccessException)
        {
            _log($"{_file} could not be copied: {error.Message}");
        }
    }

    /// <summary>What was laid aside when it was damaged.</summary>
    public void DeleteDamaged()
    {
        File.Delete(_file + ".damaged");
        File.Delete(Copied + ".damaged");
    }

    static void Prepare(SqliteConnection connection)
    {
        connection.Ask("pragma secure_delete = on"); // what players have deleted can't be read from the file either
        connection.Ask($"pragma busy_timeout = {1000 * Patience}"); // looks again much sooner than the library would
    }

    SqliteConnection Connect() => new(new SqliteConnectionStringBuilder { DataSource = _file, Pooling = false, DefaultTimeout = Patience }.ToString());

    /// <summary>Whether it is a good file with other tables. It is looked at before anything is written to it.</summary>
    bool IsForeign()
    {
        try
        {
            Connection.Open();
            return Schema.IsForeign(Connection) ?? File.Exists(Copied);
        }
        catch (SqliteException error) when (error.SqliteErrorCode is Wrong or ReadOnly or Corrupt or NoDatabase)
        {
            return false; // it is no good one
        }
    }

    /// <summary>False when the file is damaged.</summary>
    bool Open()
    {
        try
        {
            Connection.Open();
            Connection.Ask("pragma journal_mode = wal");
            Connection.Ask("pragma synchronous = full");
            Prepare(Connection);
            using SqliteTransaction whole = Connection.BeginTransaction();
            Schema.BringUpToDate(Connection);
            whole.Commit();
            Connection.Ask("pragma synchronous = normal"); // the commit log brings it to the disk from now on
            return Schema.IsWhole(Connection);
        }
        catch (SqliteException error) when (error.SqliteErrorCode is Wrong or ReadOnly or Corrupt or NoDatabase)
        {
            return false;
        }
    }

    /// <summary>Puts the copy in the place of a file that can't be used, or a new one when there is no good copy either.</summary>
    /// <param name="ending">Of its name from now on. Nobody needs a damaged one for long; another program's is not the server's to delete.</param>
    void Replace(string why = "was damaged", string ending = "damaged")
    {
        SetAside(_file, ending);
        if (File.Exists(Copied))
        {
            File.Copy(Copied, _file + ".new", overwrite: true);
            File.Move(_file + ".new", _file);
            Connection = Connect();
            if (Open())
            {
                _log($"{_file} {why}, and is now as it was {File.GetLastWriteTime(Copied):g}. The one before lies beside it, as .{ending}.");
                return;
            }
            SetAside(Copied);
            File.Delete(_file);
        }
        _log($"{_file} {why}, and there is no good copy: a new one is begun. The one before lies beside it, as .{ending}.");
        Connection = Connect();
        Open();
    }

    void SetAside(string file, string ending = "damaged")
    {
        Connection.Dispose();
        if (File.Exists(file))
            File.Move(file, $"{file}.{ending}", overwrite: true);
        File.Delete(Log);
        File.Delete(_file + "-shm");
    }

    static string Reason(Exception error) => (error as SqliteException)?.SqliteErrorCode switch
    {
        Busy => "another program is using it",
        Full => "the disk is full",
        Failing => "the disk is full, or does not work",
        ReadOnly or CantOpen => "the folder can't be written to",
        _ when error is UnauthorizedAccessException => "what lies there can't be written to",
        _ => error.Message.TrimEnd('.'),
    };
}
