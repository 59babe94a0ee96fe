namespace Ridar;

public sealed partial class ServerRequest
{
    static readonly Queue<ServerRequest> Queue = [];

    /// <summary>What a banned player has asked for.</summary>
    static readonly List<ServerRequest> _refused = [];

    /// <summary>A queued request or a batch is under way, retries and the handling of its reply included.</summary>
    static bool Busy;

    /// <summary>The server no longer talks to this version of the game.</summary>
    public static event Action? OnOldVersion;

    /// <summary>The player is banned: the reason, and until when (-1: for good).</summary>
    public static event Action<string, int>? OnUserBanned;

    /// <summary>All attempts have failed. Receives the action that tries again.</summary>
    public static event Action<Action>? OnSocketError;
    public static event Action<int>? OnActiveRequestCountChanged;

    static ServerRequest() => Statics.OnReset(() =>
    {
        Queue.Clear();
        _refused.Clear();
        Busy = false;
        ActiveRequests = 0;
        OnOldVersion = null;
        OnUserBanned = null;
        OnSocketError = null;
        OnActiveRequestCountChanged = null;
        ProcessReposonsePauseCount = 0;
        _ProcessReponsesQueue.Clear();
    });

    /// <summary>Requests and batches whose first send has started and whose reply has not been handled.</summary>
    public static int ActiveRequests { get; private set; }

    public static void ActiveRequestsIncrement() => Count(1);

    public static void ActiveRequestsDescrement() => Count(-1);

    static void Count(int more)
    {
        ActiveRequests += more;
        if (ActiveRequests == 0)
            ReplyOrder.Forget();
        OnActiveRequestCountChanged?.Invoke(ActiveRequests);
    }

    internal static bool IsAnyQueued => Queue.Count > 0;

    static void Enqueue(ServerRequest request)
    {
        Queue.Enqueue(request);
        if (Config.BatchServerRequests)
            Game.WaitOneFrame(RunNext); // what is asked in the same frame leaves together
        else
            RunNext();
    }

    /// <summary>Sends what stands first in the queue, with the batchable requests right behind it.</summary>
    public static void RunNext()
    {
        if (Busy || !Queue.TryDequeue(out ServerRequest? first))
            return;
        List<ServerRequest> taken = [first];
        while (first.IsBatchable && taken.Count < Envelope.MostInBatch && Queue.TryPeek(out ServerRequest? next) && next.IsBatchable)
            taken.Add(Queue.Dequeue());

        if (taken.Count > 1 && Config.BatchServerRequests)
        {
            Busy = true;
            new BatchServerRequest(taken).run();
            return;
        }
        foreach (ServerRequest request in taken)
            request.run();
    }

    internal static void EndBatchRequest()
    {
        Busy = false;
        RunNext();
    }

    /// <summary>Tries again: in the next frame, after 1 s, after 4 s. After that whoever listens decides.</summary>
    public static void DispatchSocketError(Action retry, IServerRequest request)
    {
        Helpers.Log("SOCKLET ERROR!");
        switch (request.runCount)
        {
            case <= 1: Game.WaitOneFrame(retry); break;
            case 2: Game.DelayedCallback(retry, 1); break;
            case 3: Game.DelayedCallback(retry, 4); break;
            default: AskPlayer(retry); break;
        }
    }

    /// <summary>Leaves it to the player when something is tried again that the game can't do without.</summary>
    public static void AskPlayer(Action retry) => OnSocketError?.Invoke(retry);

    public static void DispatchOldVersion() => OnOldVersion?.Invoke();

    public static void DispatchUserBanned(string reason, int banTime) => OnUserBanned?.Invoke(reason, banTime);

    /// <summary>The ban is over, and whoever has asked for something meanwhile still waits: it is asked for again.</summary>
    public static void AskRefusedAgain()
    {
        ServerRequest[] all = [.. _refused];
        _refused.Clear();
        foreach (ServerRequest request in all)
        {
            request.runCount = 0;
            request.Send();
        }
    }
}
