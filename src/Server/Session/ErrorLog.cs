namespace GameServer;

/// <summary>An error of the game. The last reports are kept with the player, whole: the log has one line of each.</summary>
sealed class ErrorLog : Command
{
    protected override void Run()
    {
        RowSet reports = Me["error_reports"];
        foreach (Row old in reports.SkipLast(Bounds.MostErrors - 1).ToList())
            reports.Delete(old);
        Row report = reports.Add();
        (report["time"], report["error"], report["value"]) = (Now, Dispatcher.Shown(Text("command"), 500), Int("value"));
        // Not as Text: it is only cut, and may be long.
        report["details"] = Dispatcher.Shown(Fields.GetValueOrDefault("details", ""), Bounds.LongestError);
        World.Log($"Player {Me.Id} reports: {report.Text("error")}");
    }
}
