namespace Ridar;

/// <summary>
/// One signed command to the game server. Making it sends it, at once or when its turn in the queue comes; what the server
/// answers arrives through the actions it was made with.
/// </summary>
public sealed partial class ServerRequest : IServerRequest
{
    /// <summary>Waits in the queue, or goes out while it is being made.</summary>
    public enum SendBehaviour { InQueue = 0, Immediate = 1 }

    /// <summary>Whether the request may travel with its neighbours in the queue.</summary>
    public enum Batchability { AutoDetect = 0, DoNotBatch = 1, Batchable = 2 }

    readonly Reply? _onBeforeProcess, _onAfterProcess;
    readonly string? _endpointOverride;
    readonly bool _process, _isEditor, _sendVexmorEvents;
    readonly Dictionary<string, byte[]>? _fileUploads;
    readonly SendBehaviour _sendBehaviour;
    readonly Batchability _batachability;

    public ServerRequest(string method, Reply? onBeforeProcess, Reply? onAfterProcess,
        Dictionary<string, string>? data = null, string? endpointOverride = null, bool process = true, bool sendVexmorEvents = true,
        SendBehaviour sendBehaviour = SendBehaviour.InQueue, Batchability batchability = Batchability.AutoDetect,
        Dictionary<string, byte[]>? fileUploads = null, bool isEditor = false)
    {
        this.method = method;
        (_onBeforeProcess, _onAfterProcess) = (onBeforeProcess, onAfterProcess);
        this.data = data ?? [];
        (_endpointOverride, _process, _sendVexmorEvents) = (endpointOverride, process, sendVexmorEvents);
        (_sendBehaviour, _fileUploads, _isEditor) = (sendBehaviour, fileUploads, isEditor);
        this.data[Envelope.CommandId] = Guid.NewGuid().ToString("N");

        bool alone = endpointOverride != null || !sendVexmorEvents || sendBehaviour == SendBehaviour.Immediate || !process ||
            method.Length == 0 || VexmorAuthorityServer.Singleton.auth.Length == 0;
        _batachability = batchability != Batchability.AutoDetect ? batchability : alone ? Batchability.DoNotBatch : Batchability.Batchable;

        Send();
    }

    public string method { get; }
    public Dictionary<string, string> data { get; }

    /// <summary>The reply's text.</summary>
    public string raw { get; private set; } = "";

    /// <summary>The reply. Null before it has come, and when a batch's reply has no part for this request.</summary>
    public Map? parsed { get; private set; }

    /// <summary>Where the request went; for verbose players with its fields, as far as they may be shown.</summary>
    public string rawUrl { get; private set; } = "";

    public int runCount { get; private set; }

    /// <summary>The result: 1 is success, everything else a refusal that the feature names, or no reply at all.</summary>
    public int code => Values.IntOrZero(parsed?.GetValueOrDefault("code"));

    public bool wasSuccessful => code == 1;

    internal bool IsBatchable => _batachability == Batchability.Batchable;

    internal void setParsed(Map? parsed) => this.parsed = parsed;

    internal void Before() => Tell(_onBeforeProcess, "Before");

    internal void After()
    {
        if (code == ReplyCode.NoSession && !_isEditor && VexmorAuthorityServer.Singleton.auth.Length > 0)
            Game.ExpireSession();
        Tell(_onAfterProcess, "After");
    }

    /// <summary>A feature that fails keeps neither the reply from being applied nor the next request from its turn.</summary>
    void Tell(Reply? action, string when)
    {
        try
        {
            action?.Invoke(this);
        }
        catch (Exception error)
        {
            Log.Error(error, $"{when} the reply to {method}");
        }
    }

    void Send()
    {
        if (_sendBehaviour == SendBehaviour.Immediate)
            run();
        else
            Enqueue(this);
    }

    /// <summary>One send.</summary>
    void run()
    {
        if (++runCount == 1)
        {
            ActiveRequestsIncrement();
            AddPendingEvents();
        }
        else if (!AnalyticsManager.IsAllowed)
        {
            data.Remove(Envelope.Events);
            data.Remove(Envelope.Stats);
        }
        if (_sendBehaviour == SendBehaviour.InQueue)
            Busy = true;

        string auth = _isEditor ? Helpers.UserConfig("editorAuth") ?? "" : VexmorAuthorityServer.Singleton.auth;
        WriteEnvelope(data, method, auth);
        string address = _endpointOverride ?? Config.ApiEndpoint;
        rawUrl = RequestMaker.Describe(address, data);
        Helpers.Log(rawUrl);
        RequestMaker.Request(address, data, _fileUploads, done, socketError);
    }

    /// <summary>Events of the client ride along. A retry carries those of the first attempt, so none is lost on the way.</summary>
    void AddPendingEvents()
    {
        if (_batachability == Batchability.DoNotBatch)
            return;
        if (BigData.HasPendingEvents())
            data[Envelope.Events] = Helpers.Base64Encode(BigData.PopEvents());
        if (StatsLog.HasPendingStats())
            data[Envelope.Stats] = Helpers.Base64Encode(StatsLog.PopEvents());
    }

    /// <summary>Puts the fields that every request carries over those of the same names, the signature last.</summary>
    internal static void WriteEnvelope(Dictionary<string, string> data, string method, string auth)
    {
        data[Envelope.Command] = method;
        data[Envelope.Auth] = auth;
        data[Envelope.Version] = $"{Config.Version}.{Config.SubVersion}";
        data[Envelope.Build] = Values.Text(Config.Build);
        data[Envelope.Time] = Values.Text(ServerTime.get());
        data[Envelope.Signature] = MakeSig(data);
    }

    public static string MakeSig(Dictionary<string, string> data) => Config.Signature.Of(data);

    void socketError() => DispatchSocketError(run, this);
}
