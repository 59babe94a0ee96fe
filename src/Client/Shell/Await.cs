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
}
