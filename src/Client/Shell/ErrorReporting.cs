namespace Ridar;

/// <summary>
/// Sends errors of the engine log to the server: at most ten for each context, none twice in a row, none that the settings
/// tell to ignore. Other lines are kept as the history that every report carries.
/// </summary>
public static class ErrorReporting
{
    const int MostReports = 10, HistoryLength = 10;

    static readonly Queue<string> _LogHistory = [];
    static int _ErrorCount;
    static string? _LastError;

    static ErrorReporting() => Statics.OnReset(() =>
    {
        _LogHistory.Clear();
        _ErrorCount = 0;
        _LastError = null;
    });

    /// <summary>The last lines of the engine log that were no errors, the oldest first.</summary>
    public static IReadOnlyCollection<string> LogHistory => _LogHistory;

    public static void Initialize()
    {
        Log.Written += ErrorLogRecieved;
        Game.OnContextChange += ErrorReset;
    }

    static void ErrorLogRecieved(LogKind type, string condition, string stackTrace) => ErrorOccured(condition, type, -1, stackTrace);

    static void ErrorReset(SceneObject? old, SceneObject now) => _ErrorCount = 0;

    /// <summary>Reports an error with details of the caller's own, or notes a line of the log.</summary>
    public static void ErrorOccured(string condition, LogKind type, int errorCode = -1, string stackTrace = "", Map? data = null)
    {
        if (type is LogKind.Info or LogKind.Warning)
        {
            _LogHistory.Enqueue(condition);
            while (_LogHistory.Count > HistoryLength)
                _LogHistory.Dequeue();
            return;
        }
        string digest = Signature.Md5(condition + stackTrace + type);
        if (_ErrorCount >= MostReports || digest == _LastError || ShouldNotSendCommand(condition))
            return;
        _ErrorCount++;
        _LastError = digest;
        data ??= [];
        data["condition"] = condition;
        data["stackTrace"] = stackTrace;
        data["type"] = type.ToString();
        if (condition.Contains("NullReferenceException"))
            condition = $"[NR]{stackTrace.Split('\n')[0]}";
        _ = new ServerBase.ErrorLog($"[C] {condition}", errorCode, data);
    }

    public static bool ShouldNotSendCommand(string condition) =>
        Helpers.settingString("ignored_errors") != null && Helpers.settingListString("ignored_errors").Exists(condition.Contains);
}
