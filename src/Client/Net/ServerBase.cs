using System.Runtime.CompilerServices;

namespace Ridar;

/// <summary>
/// The commands of the general services. Making a command sends it:
/// <c>new ServerBase.SetName(name, 1, request => …)</c>. The request's code tells whether the server did it.
/// </summary>
public partial class ServerBase
{
    static readonly Dictionary<string, ServerRequest> _CachedRequests = [];
    static Map? _CachedAllowed;

    /// <summary>After every reply to "GetMe", before its sender is told.</summary>
    public static event Action? OnAfterGetMe;

    static ServerBase() => Statics.OnReset(() =>
    {
        _CachedRequests.Clear();
        _CachedAllowed = null;
        LastRequest = 0;
        OnAfterGetMe = null;
    });

    internal static void ForgetAnswers() => _CachedRequests.Clear();

    /// <summary>When the last editor request was sent, by the server's clock.</summary>
    public static int LastRequest { get; private set; }

    /// <summary>
    /// The base of all commands. A command is one declaration: its arguments, its name and its fields. Numbers are sent in
    /// decimal, flags as 1 and 0, lists and maps as JSON.
    /// </summary>
    public abstract class ServerCommand
    {
        readonly TaskCompletionSource<ServerRequest> _answered = new();

        /// <summary>For commands that do something before they send.</summary>
        protected ServerCommand() { }

        /// <summary>The usual command: queued, batched with its neighbours, and answered from the cache where the settings allow it.</summary>
        protected ServerCommand(string method, Reply? onBeforeProcess, Reply? onAfterProcess,
            params ReadOnlySpan<(string Name, object? Value)> fields) => syncRequest(method, onBeforeProcess, onAfterProcess, Form(null, fields));

        /// <summary>A command that leaves in its own way.</summary>
        protected ServerCommand(string method, ServerRequest.SendBehaviour sendBehaviour, ServerRequest.Batchability batchability,
            Reply? onAfterProcess, params ReadOnlySpan<(string Name, object? Value)> fields) =>
            softSyncRequest(method, null, onAfterProcess, Form(null, fields), true, sendBehaviour, batchability);

        /// <summary><c>await new ServerBase.SetName(…)</c> gives the request with its reply, whatever that says.</summary>
        public TaskAwaiter<ServerRequest> GetAwaiter() => _answered.Task.GetAwaiter();

        Reply Answers(Reply? onAfterProcess) => request =>
        {
            onAfterProcess?.Invoke(request);
            _answered.TrySetResult(request);
        };

        protected void syncRequest(string method, Reply? onBeforeProcess, Reply? onAfterProcess, Dictionary<string, string>? data)
        {
            onAfterProcess = Answers(onAfterProcess);
            _CachedAllowed ??= Helpers.SettingExists("server_request_cache") ? Helpers.settingJson("server_request_cache") as Map ?? [] : null;
            if (_CachedAllowed?.TryGetValue(method, out object? seconds) != true)
            {
                _ = new ServerRequest(method, onBeforeProcess, onAfterProcess, data);
                return;
            }
            string key = $"{method} {Json.Write(data)}";
            if (_CachedRequests.TryGetValue(key, out ServerRequest? known) && ServerTime.Now - Values.Int(known.data["time"]) <= Values.IntOrZero(seconds))
            {
                onBeforeProcess?.Invoke(known);
                onAfterProcess(known);
                return;
            }
            _ = new ServerRequest(method, onBeforeProcess, request =>
            {
                if (request.wasSuccessful)
                {
                    request.data["time"] = Values.Text(ServerTime.get());
                    _CachedRequests[key] = request;
                }
                onAfterProcess(request);
            }, data);
        }

        protected void softSyncRequest(string method, Reply? onBeforeProcess, Reply? onAfterProcess,
            Dictionary<string, string>? data, bool sendVexmorEvents, ServerRequest.SendBehaviour sendBehaviour, ServerRequest.Batchability batchability,
            Dictionary<string, byte[]>? files = null) =>
            _ = new ServerRequest(method, onBeforeProcess, Answers(onAfterProcess), data, sendVexmorEvents: sendVexmorEvents,
                sendBehaviour: sendBehaviour, batchability: batchability, fileUploads: files);

        /// <summary>A picture, sent at once and alone.</summary>
        protected void Upload(string method, byte[] picture, Reply? callback) =>
            softSyncRequest(method, null, callback, null, true, ServerRequest.SendBehaviour.Immediate, ServerRequest.Batchability.DoNotBatch,
                new() { ["avatar"] = picture });

        /// <summary>
        /// Sends when the player can pay, or when nobody wants to know. Otherwise the player is first offered what is missing,
        /// and the command is only sent when that has helped.
        /// </summary>
        protected static void doAfford(VexmorMLNode? cost, bool checkAfford, Action send, Action? fail)
        {
            if (!checkAfford || cost == null)
                send();
            else
                IHelpsToPay.For(cost, send, fail);
        }

        protected void syncEditorRequest(string method, Reply? callback, Dictionary<string, string>? data)
        {
            LastRequest = ServerTime.Now;
            _ = new ServerRequest(method, null, Answers(callback), data, sendBehaviour: ServerRequest.SendBehaviour.Immediate,
                batchability: ServerRequest.Batchability.DoNotBatch, isEditor: true);
        }

        /// <summary>The fields as texts, written over those that the caller wants to ride along.</summary>
        protected static Dictionary<string, string> Form(Dictionary<string, string>? additionalParameters, params ReadOnlySpan<(string Name, object? Value)> fields)
        {
            Dictionary<string, string> form = additionalParameters ?? new(fields.Length + 8);
            foreach ((string name, object? value) in fields)
                form[name] = value is bool flag ? flag ? "1" : "0" : Values.Text(value);
            return form;
        }
    }
}
