using System.Buffers;
using System.Net.WebSockets;
using System.Threading.Channels;

namespace GameServer;

/// <summary>One player's WebSocket. It is nobody's until the player has signed in on it.</summary>
sealed class ChatConnection
{
    /// <summary>What a message costs beside its own bytes.</summary>
    const int Beside = 100;

    readonly Channel<byte[]> _waiting = Channel.CreateUnbounded<byte[]>();
    readonly CancellationTokenSource _cut = new();
    readonly Allowance _allowance = new(Bounds.SaidAtOnce, Bounds.SaidInASecond), _heard = new(Bounds.HeardAtOnce, Bounds.HeardInASecond);
    readonly WebSocket _socket;
    readonly Burden.Part _held;

    public ChatConnection(WebSocket socket, Connection wire, Burden waiting) => (_socket, Wire, _held) = (socket, wire, waiting.Begin(Cut));

    public Connection Wire { get; }
    public string Player { get; set; } = "";
    public string Name { get; private set; } = "";
    public string Picture { get; private set; } = "";

    /// <summary>How the player looks now, as JSON for those who hear them.</summary>
    public string Look { get; private set; } = "{}";

    public string Team { get; set; } = "";
    public string Language { get; set; } = "";
    public string Domain { get; set; } = "";
    public List<ChatRoom> Rooms { get; } = [];

    /// <summary>Takes over what the player's main row says.</summary>
    /// <returns>Whether they look otherwise than before.</returns>
    public bool Show(Row player)
    {
        string before = Look;
        (Name, Picture) = (player.Text("name"), player.Text("image"));
        Look = Json.Write(new Map { ["name"] = Name, ["image"] = Picture, ["avatar_frame"] = player.Int("avatar_frame") });
        return Look != before;
    }

    /// <summary>False for whoever speaks faster than a person does.</summary>
    public bool MaySpeak(TimeProvider time) => _allowance.Take(time);

    /// <summary>False for a game to which others' games say more than it could do.</summary>
    public bool MayHear(TimeProvider time) => _heard.Take(time);

    /// <summary>Listens and speaks until either side closes.</summary>
    public async Task Run(Func<ChatConnection, string, Map, CancellationToken, Task> receive, CancellationToken stop)
    {
        using var end = CancellationTokenSource.CreateLinkedTokenSource(stop, _cut.Token);
        Task speaking = Speak(end.Token);
        try
        {
            await Listen(receive, end.Token);
        }
        catch (Exception error) when (error is WebSocketException or OperationCanceledException or IOException or Refusal) { }
        await end.CancelAsync();
        await speaking;
        _held.Dispose();
    }

    /// <summary>A player who doesn't take their messages is cut off.</summary>
    public void Send(byte[] text)
    {
        _held.Hold(text.Length + Beside);
        if (_held.Bytes <= Bounds.WaitingForPlayer)
            _waiting.Writer.TryWrite(text);
        else
            Cut();
    }

    void Cut() => _ = _cut.CancelAsync();

    /// <summary>Ends the connection after what is still waiting to be said.</summary>
    public void Close() => _waiting.Writer.TryComplete();

    async Task Speak(CancellationToken stop)
    {
        try
        {
            await foreach (byte[] text in _waiting.Reader.ReadAllAsync(stop))
            {
                await _socket.SendAsync(text, WebSocketMessageType.Text, true, stop);
                _held.Hold(-text.Length - Beside);
            }
            await _socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, stop);
        }
        catch (Exception error) when (error is WebSocketException or OperationCanceledException or IOException) { }
    }

    async Task Listen(Func<ChatConnection, string, Map, CancellationToken, Task> receive, CancellationToken stop)
    {
        var message = new ArrayBufferWriter<byte>();
        while (true)
        {
            ValueWebSocketReceiveResult part = await _socket.ReceiveAsync(message.GetMemory(4096), stop);
            if (part.MessageType == WebSocketMessageType.Close)
                return;
            message.Advance(part.Count);
            if (message.WrittenCount > (Player.Length == 0 ? Bounds.LongestGreeting : Bounds.LongestMessage))
                return;
            if (!part.EndOfMessage)
                continue;
            if (Json.Parse(message.WrittenSpan) is Map said && said.Remove("c", out object? command))
                await receive(this, Values.Text(command), said, stop);
            message.ResetWrittenCount();
        }
    }
}
