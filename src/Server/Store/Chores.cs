using Microsoft.Data.Sqlite;

namespace GameServer;

/// <summary>What is done to the players' file beside the commands, one thing after another: no command waits for it.</summary>
sealed class Chores(PlayersFile file, Action<string> log)
{
    Task _last = Task.CompletedTask;
    int _leaving;

    public void Add(Action<SqliteConnection> chore) => _last = _last.ContinueWith(_ => Do(chore), TaskScheduler.Default);

    /// <summary>
    /// Nothing of a player who has been deleted stays in stored replies, nor in the files beside this one.
    /// </summary>
    public void Forget(string player)
    {
        Interlocked.Increment(ref _leaving);
        Add(beside => Forget(player, beside, isLast: Interlocked.Decrement(ref _leaving) == 0));
    }

    void Forget(string player, SqliteConnection beside, bool isLast)
    {
        foreach (object? naming in beside.Column("select n from done where instr(reply, ?1) > 0", player)) // replies to others name whom they met
            beside.Ask("update done set reply = replace(reply, ?1, '0') where n = ?2", player, naming);
        for (int tries = 0; tries < 100 && beside.Ask("pragma wal_checkpoint(truncate)") is not 0L; tries++)
            Thread.Sleep(50); // a command reads or writes
        file.DeleteDamaged();
        if (isLast)
            file.Copy(beside);
    }

    public void Wait() => _last.Wait();

    void Do(Action<SqliteConnection> chore)
    {
        try
        {
            using SqliteConnection beside = file.Beside();
            chore(beside);
        }
        catch (Exception error) when (error is SqliteException or IOException or UnauthorizedAccessException)
        {
            log($"What was deleted may lie in the players' folder until the server ends: {error.Message}");
        }
    }
}
