/*
 * Keeps one WebSocketWrapper in static fields and turns its events into a connection state, joined
 * rooms and messages of other players. StartSingleton creates the socket, hooks the handlers and
 * connects; Opened signs in, with a new chat key first if the old one has aged; Closed drops the
 * rooms and connects the same socket again. A change of player, name, language or team uses that
 * circle: it only closes, and the next sign-in reads the new values. WebSocketOnMessage hands each
 * incoming message to the method for its command.
 */
namespace Ridar;

/// <summary>
/// The one connection to the chat server: chat rooms, short messages between players, and news from the game server. While
/// the session lasts it comes back by itself a second after every close, and it signs in again whenever the player's name or
/// language changes.
/// </summary>
public sealed partial class SocketManager : Component
{
    public enum ConnectionStateType { NotConnected = 0, Connected = 1, Connecting = 2 }

    /// <summary>Seconds that a chat key is good for.</summary>
    const int KeyLife = 21600;

    /// <summary>
    /// In the order of joining, which InjectChatMessage needs: it takes the last room whose name
    /// fits.
    /// </summary>
    static readonly OrderedDictionary<string, ChatRoom> _ChatRooms = [];
    static readonly List<P2PMessage> _P2PHistory = [];
    /// <summary>
    /// By the "seq" of the sent message; Replied takes a callback out before calling it.
    /// </summary>
    static readonly Dictionary<int, Action<P2PResponse>> _SendCallbacks = [];
    /// <summary>
    /// Null before StartSingleton and after a reset; sending does nothing then.
    /// </summary>
    static WebSocketWrapper? _WebSocket;
    /// <summary>
    /// The row that UserRowUpdated hangs on, kept because Game.Me already is the new player when
    /// OnMeChanged has to unhook it.
    /// </summary>
    static VexmorRow? _MyRow;
    static string _MeId = "", _Name = "";
    static int _AllianceId, _MsgSeq;

    public static event Action<ConnectionStateType>? OnConnectionStateChanged;

    /// <summary>With the room's latest lines already in it.</summary>
    public static event Action<ChatRoom>? OnChatRoomJoined;
    /// <summary>
    /// Raised while the room is still in ChatRooms, and only when the server reports the departure.
    /// A lost connection clears the rooms without it.
    /// </summary>
    public static event Action<ChatRoom>? OnChatRoomDeparted;
    public static event Action<P2PMessage>? OnP2PMessage;

    static SocketManager() => Statics.OnReset(() =>
    {
        WebSocketWrapper? old = _WebSocket;
        // Emptied before the close, so that Closed finds another socket than its own and neither
        // reports nor reconnects.
        _WebSocket = null;
        old?.close();
        _ChatRooms.Clear();
        _P2PHistory.Clear();
        _SendCallbacks.Clear();
        _unheard.Clear();
        _lines = 0;
        _MyRow = null;
        (_MeId, _Name, _AllianceId, _MsgSeq) = ("", "", 0, 0);
        ConnectionState = ConnectionStateType.NotConnected;
        OnConnectionStateChanged = null;
        OnChatRoomJoined = OnChatRoomDeparted = null;
        OnP2PMessage = null;
    });

    public static ConnectionStateType ConnectionState { get; private set; }
    /// <summary>
    /// The live dictionary, not a copy: it changes as rooms are joined and left.
    /// </summary>
    public static IReadOnlyDictionary<string, ChatRoom> ChatRooms => _ChatRooms;

    /// <summary>The messages from other players since the start, the newest first.</summary>
    public static List<P2PMessage> P2PHistory => [.. _P2PHistory];

    protected override void OnCreate() => StartSingleton();

    /// <summary>Starts the client once. The player has to be signed in.</summary>
    public static void StartSingleton()
    {
        // Several places call this, and only the first call with a signed-in player and an address
        // gets through. Without an address _WebSocket stays null, so a later call can still start
        // it.
        if (_WebSocket != null || Game.Me is not { } me)
            return;
        if (Helpers.settingString(Helpers.DevChat() ? "chat_dev_server" : "chat_server") is not { Length: > 0 } address)
            return;
        WebSocketWrapper socket = new(Reachable(address));
        _WebSocket = socket;
        // The socket raises this on its own thread; the wait brings Opened into a frame, where
        // game state may be touched.
        socket.onOpen += () => Game.WaitOneFrame(Opened);
        socket.onClose += () =>
        {
            Loop.Post(static () => Helpers.Log("Received close signal 1"));
            Game.WaitOneFrame(() => Closed(socket));
        };
        socket.onError += error => Loop.Post(() => Helpers.Log($"Socket Error: {error}"));
        socket.onMessage += WebSocketOnMessage;

        // A reset counts _lines from 0 again, so the new prefix keeps the first line of this
        // session apart from the first of the last one.
        _Voice = $"{Guid.NewGuid():N}-";
        _MeId = me.id;
        _AllianceId = me.getInt("alliance");
        _Name = me.name;
        _MyRow = me.defaultRow;
        _MyRow.onUpdate += UserRowUpdated;
        ServerBase.OnAfterGetMe += OnMeChanged;
        Localizations2.OnLanguageChanged += _ => Reauthenticate();
        Device.Quitting += Close;
        Connect();
    }

    /// <summary>A server that listens to all networks doesn't know its name in the player's: its chat is where it was found itself.</summary>
    static string Reachable(string address) =>
        new Uri(address) is { Host: "0.0.0.0" or "[::]" } all && Config.Server is { } server ? new UriBuilder(all) { Host = server.Host }.ToString() : address;

    public static void Connect()
    {
        if (ConnectionState != ConnectionStateType.NotConnected || _WebSocket == null)
            return;
        ConnectionState = ConnectionStateType.Connecting;
        _WebSocket.connect();
    }

    /// <summary>
    /// Not an end for good: the socket's onClose leads to Closed, which connects again after a
    /// second unless the game is quitting or the session has expired. Reauthenticate relies on
    /// this.
    /// </summary>
    public static void Close()
    {
        SetState(ConnectionStateType.NotConnected);
        _WebSocket?.close();
    }

    static void Opened()
    {
        // A key made at second 1000 is used up to 22600; from 22601 on a new one is asked for
        // first. Both times are the server's, so the device's clock doesn't matter once the server
        // has told its time.
        if (ServerTime.get() - Game.Me!.personal.getInt("chat_key_time") <= KeyLife)
            SendAuthentication();
        else
            _ = new ServerBase.ChatKeyReset(static reply =>
            {
                if (reply.wasSuccessful)
                    SendAuthentication();
                else
                    _WebSocket?.close(); // and tries again
            });
    }

    static void SendAuthentication()
    {
        _WebSocket?.send("auth", new()
        {
            ["userId"] = Game.Me!.id,
            ["key"] = Game.Me.personal.getString("chat_key"),
            ["namespace"] = Config.AppPackage,
            ["host_name"] = (Helpers.DevMode() ? "dev-" : "") + Config.HostName,
        });
        // Connected means that the sign-in was handed to the socket; no answer is awaited.
        SetState(ConnectionStateType.Connected);
    }

    static void Closed(WebSocketWrapper socket)
    {
        if (socket != _WebSocket)
            return;
        Helpers.Log("Received close signal 2");
        // Handlers of this event still find the old rooms, which are cleared after it. Lines in
        // _unheard stay, and SayAgain sends them when their room is joined again.
        SetState(ConnectionStateType.NotConnected);
        _ChatRooms.Clear();
        Game.DelayedCallback(() =>
        {
            // Asked after the delay, because a reset, quitting or an expired session may have come
            // within that second.
            if (socket == _WebSocket && !Device.IsQuitting && !Game.sessionExpired)
                socket.connect();
        }, 1);
    }

    static void SetState(ConnectionStateType state)
    {
        ConnectionState = state;
        OnConnectionStateChanged?.Invoke(state);
    }

    /// <summary>Closes; the connection that follows signs in with the new values.</summary>
    static void Reauthenticate()
    {
        // A connection that hasn't signed in yet needs no closing, since SendAuthentication reads
        // Game.Me only when it sends.
        if (ConnectionState == ConnectionStateType.Connected)
            Close();
    }

    static void UserRowUpdated(VexmorRow row)
    {
        // The remembered team and name tell whether this update touched either of them; other
        // updates end here without effect.
        if (Game.Me!.getInt("alliance") is var team && team != _AllianceId)
        {
            _AllianceId = team;
            // The second leaves the server time to change the rooms by itself. FollowTeam then
            // reads _AllianceId anew, so the latest team counts.
            Game.DelayedCallback(FollowTeam, 1);
        }
        if (Game.Me.name == _Name)
            return;
        _Name = Game.Me.name;
        Reauthenticate();
    }

    /// <summary>A server lets players into their new team's room by itself, or else when they sign in again.</summary>
    static void FollowTeam()
    {
        List<ChatRoom> rooms = [.. _ChatRooms.Values.Where(static room => room.type?.getBool("team") == true)];
        // For team 7 a room ending in "/7" must be there; the slash keeps "/17" from passing for
        // it. Without a team, any team room still joined is one too many.
        if (_AllianceId > 0 ? !rooms.Exists(static room => room.name.EndsWith($"/{_AllianceId}")) : rooms.Count > 0)
            Reauthenticate();
    }

    static void OnMeChanged()
    {
        if (Game.Me is not { } me || me.id == _MeId)
            return;
        _MeId = me.id;
        _unheard.Clear(); // somebody else said that
        _MyRow!.onUpdate -= UserRowUpdated;
        _MyRow = me.defaultRow;
        _MyRow.onUpdate += UserRowUpdated;
        // Team and name are taken over here, or the next update of the row would see a difference
        // and close the connection a second time.
        _AllianceId = me.getInt("alliance");
        _Name = me.name;
        Reauthenticate();
    }

    static void WebSocketOnMessage(string cmd, Map msg)
    {
        switch (cmd)
        {
            case "p2p": P2PReceived(msg); break;
            case "reply": Replied(msg); break;
            case "roomJoined": ChatRoomJoined((Map)msg["room"]!); break;
            case "said": Said(msg); break;
            case "look": Show(Values.Text(msg["user_id"]), msg["look"]); break;
            case "forgotten": Forget(Values.Text(msg["user_id"])); break;
            case "roomDeparted": ChatRoomDeparted(Values.Text(msg["room"])); break;
            case "system": System(msg); break;
            default: Helpers.Log($"Unknown Socket Message {cmd} {Json.Write(msg)}"); break;
        }
    }

    static void System(Map msg)
    {
        if (Values.Text(msg.GetValueOrDefault("sc")) == "updateType")
            _ = new TypeDataLoader(null, force: true);
        string command = Values.Text(msg.GetValueOrDefault("cmd"));
        // The && binds first: the plain command ends the session for everybody, the "Dev" one only
        // for developers.
        if (command == "sessionExpired" || command == "sessionExpiredDev" && Game.Me!.isDev())
            Game.ExpireSession();
        // Runs after the steps above whatever they did. Several features may answer one command,
        // and one that nobody knows is passed over silently.
        foreach (ISystemMessage feature in Features.Of<ISystemMessage>())
            if (feature.Command == command)
                feature.Received(msg);
    }
}
