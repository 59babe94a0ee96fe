namespace Ridar;

/// <summary>Lets what calls back be awaited: <c>await Await.Callback(done => window.onClose += done)</c>.</summary>
public static class Await
{
    public static Task Callback(Action<Action> start)
    {
        var ended = new TaskCompletionSource();
        start(() =>
        {
            if (!ended.TrySetResult())
                Log.Error("What had ended has called back once more.");
        });
        return ended.Task;
    }

    /// <summary>The answer of a service that isn't the game's own. What that throws goes to the log, and becomes one of its usual failures.</summary>
    public static async Task<T> Outside<T>(Func<Task<T>> ask, Func<Exception, T> failed)
    {
        try
        {
            return await ask();
        }
        catch (Exception error)
        {
            Log.Error(error, "A service outside the game");
            return failed(error);
        }
    }
}
