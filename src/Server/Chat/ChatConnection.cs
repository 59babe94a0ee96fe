using System.Buffers;
using System.Net.WebSockets;
using System.Text;
using System.Threading.Channels;

namespace GameServer;

/// <summary>One player's WebSocket. It is nobody's until the player has signed in on it.</summary>
sealed class ChatConnection(WebSocket socket)
{
    const int LongestMessage = 1 << 16, MostWaiting = 1000;

    /// <summary>What a player may say in a second, and what at once after a pause.</summary>
    const int InASecond = 10, AtOnce = 40;

    readonly Channel<byte[]> _waiting = Channel.CreateBounded<byte[]>(MostWaiting);
    double _credit = AtOnce;
    long _spokeAt;

    public string Player { get; set; } = "";
    public string Name { get; private set; } = "";
    public string Picture { get; private set; } = "";

    /// <summary>How the player looks now, as JSON for those who hear them.</summary>
    public string Look { get; private set; } = "{}";

    public string Team { get; set; } = "";
    public string Language { get; set; } = "";
    public string Domain { get; set; } = "";
    public List<ChatRoom> Rooms { get; } = [];

    /// <summary>The keys of lines that had arrived before the player came back, and may be said once more.</summary>
    public HashSet<string> Said { get; } = [];

    /// <summary>Takes over what the player's main row says.</summary>
    public void Show(Row player)
    {
        (Name, Picture) = (player.Text("name"), player.Text("image"));
        Look = Json.Write(new Map { ["name"] = Name, ["image"] = Picture, ["avatar_frame"] = player.Int("avatar_frame") });
    }

    /// <summary>False for whoever speaks faster than a person does.</summary>
    public bool MaySpeak(TimeProvider time)
    {
        long now = time.GetTimestamp();
        _credit = Math.Min(AtOnce, _credit + time.GetElapsedTime(_spokeAt, now).TotalSeconds * InASecond);
        _spokeAt = now;
        if (_credit < 1)
            return false;
        _credit--;
        return true;
    }

    /// <summary>Listens and speaks until either side closes.</summary>
    public async Task Run(Action<ChatConnection, string, Map> receive, CancellationToken stop)
    {
        using var end = CancellationTokenSource.CreateLinkedTokenSource(stop);
        Task speaking = Speak(end.Token);
        try
        {
            await Listen(receive, end.Token);
        }
        catch (Exception error) when (error is WebSocketException or OperationCanceledException or IOException) { }
        await end.CancelAsync();
        await speaking;
    }

    /// <summary>A player who doesn't take their messages is cut off.</summary>
    public void Send(byte[] text)
    {
        if (!_waiting.Writer.TryWrite(text))
            Close();
    }

    /// <summary>Ends the connection after what is still waiting to be said.</summary>
    public void Close() => _waiting.Writer.TryComplete();

    async Task Speak(CancellationToken stop)
    {
        try
        {
            await foreach (byte[] text in _waiting.Reader.ReadAllAsync(stop))
                await socket.SendAsync(text, WebSocketMessageType.Text, true, stop);
            await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, stop);
        }
        catch (Exception error) when (error is WebSocketException or OperationCanceledException or IOException) { }
    }

    async Task Listen(Action<ChatConnection, string, Map> receive, CancellationToken stop)
    {
        var message = new ArrayBufferWriter<byte>();
        while (true)
        {
            ValueWebSocketReceiveResult part = await socket.ReceiveAsync(message.GetMemory(4096), stop);
            if (part.MessageType == WebSocketMessageType.Close)
                return;
            message.Advance(part.Count);
            if (message.WrittenCount > LongestMessage)
                return;
            if (!part.EndOfMessage)
                continue;
            if (Json.ParseMap(Encoding.UTF8.GetString(message.WrittenSpan)) is { } said && said.Remove("c", out object? command))
                receive(this, Values.Text(command), said);
            message.ResetWrittenCount();
        }
    }
}
