namespace Engine;

public enum LogKind { Info, Warning, Error, Exception }

/// <summary>The engine log: to the console, and to whoever listens.</summary>
public static class Log
{
    /// <summary>Receives, inside the frame loop, the kind, the message and, for errors, where it happened.</summary>
    public static event Action<LogKind, string, string>? Written;

    /// <summary>Also print to the console. Tests turn it off.</summary>
    public static bool ToConsole { get; set; } = true;

    static Log() => Statics.OnReset(() => Written = null);

    public static void Info(string message) => Write(LogKind.Info, message, "");

    public static void Warning(string message) => Write(LogKind.Warning, message, "");

    public static void Error(string message) => Write(LogKind.Error, message, Environment.StackTrace);

    public static void Error(Exception error, string doing = "")
    {
        string what = doing.Length > 0 ? $"{doing}: {error.Message}" : error.Message;
        Write(LogKind.Exception, $"{error.GetType().Name}: {what}", error.StackTrace ?? "");
    }

    static void Write(LogKind kind, string message, string where)
    {
        if (ToConsole)
            Print(kind, message, where);
        if (Loop.IsRunningHere)
            Written?.Invoke(kind, message, where);
        else
            Loop.Post(() => Written?.Invoke(kind, message, where));
    }

    static void Print(LogKind kind, string message, string where)
    {
        try
        {
            TextWriter to = kind is LogKind.Info ? Console.Out : Console.Error;
            to.WriteLine(kind is LogKind.Info ? message : $"{kind}: {message}");
            if (kind is LogKind.Exception)
                to.WriteLine(where);
        }
        catch (IOException)
        {
            ToConsole = false; // the terminal was closed
        }
    }
}
