namespace Ridar;

public sealed partial class SocketManager
{
    /// <summary>Others decide how many messages come.</summary>
    const int MostP2PHistory = 500;

    /// <summary>Sends a short message to another player's game. The server says who sent it.</summary>
    public static void P2PSendMessage(string recipientId, string cmd, Map? msg = null, bool includeSenderDetails = true, Action<P2PResponse>? sendCallback = null)
    {
        msg ??= [];
        msg["cmd"] = cmd;
        msg["seq"] = _MsgSeq;
        msg["to"] = recipientId;
        if (includeSenderDetails)
        {
            msg["_n"] = Game.Me!.name;
            msg["_p"] = Helpers.imageURL(Game.Me);
        }
        if (sendCallback != null)
            _SendCallbacks[_MsgSeq] = sendCallback;
        _MsgSeq++;
        _WebSocket?.send("p2p", msg);
    }

    /// <summary>The same to several players; their ids travel as the text of a JSON list.</summary>
    public static void P2PSendMessage(List<string> recipientIds, string cmd, Map? msg = null, bool includeSenderDetails = true, Action<P2PResponse>? sendCallback = null) =>
        P2PSendMessage(Json.Write(recipientIds), cmd, msg, includeSenderDetails, sendCallback);

    static void Replied(Map msg)
    {
        if (_SendCallbacks.Remove(Values.IntOrZero(msg.GetValueOrDefault("seq")), out Action<P2PResponse>? callback))
            callback(new(msg));
    }

    static void P2PReceived(Map msg)
    {
        var message = new P2PMessage(msg);
        // The server puts name and picture there itself, so they are the sender's own.
        if (msg.TryGetValue("_n", out object? name) && msg.TryGetValue("_p", out object? picture) && message.from is { } sender)
        {
            VexmorRow row = sender.defaultRow;
            row["name"] = Values.Text(name);
            row["image"] = Values.Text(picture);
        }
        _P2PHistory.Insert(0, message);
        if (_P2PHistory.Count > MostP2PHistory)
            _P2PHistory.RemoveAt(MostP2PHistory);
        OnP2PMessage?.Invoke(message);
    }

    /// <summary>A message that another player's game sent to this one.</summary>
    public sealed class P2PMessage
    {
        internal P2PMessage(Map msg)
        {
            cmd = Take(msg, "cmd");
            fromId = Take(msg, "from");
            fromDomain = Take(msg, "from_domain");
            this.msg = msg;
        }

        public string cmd { get; }
        public string fromId { get; }
        public string fromDomain { get; }

        /// <summary>The members beside command and sender.</summary>
        public Map msg { get; }
        public double time { get; } = ServerTime.NowAccurate;
        public double age => ServerTime.NowAccurate - time;
        public User? from => VexmorAuthorityServer.Singleton.get(fromId, "user") as User;

        static string Take(Map msg, string member) => msg.Remove(member, out object? value) ? Values.Text(value) : "";
    }

    /// <summary>The server's answer to a sent message.</summary>
    public sealed class P2PResponse(Map obj)
    {
        public int sent => Values.IntOrZero(obj.GetValueOrDefault("sent"));
    }
}
