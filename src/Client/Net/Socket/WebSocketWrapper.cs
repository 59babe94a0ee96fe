/*
 * Runs one Connection at a time, each with a ClientWebSocket of its own, because such a socket can
 * connect only once. Run connects, raises onOpen and stays in Listen until the server closes, an
 * error comes or Close cancels; then it disposes the socket and raises onClose, after which
 * connect may be called again. A connection that is no longer the owner's _ws raises nothing.
 * Received texts go through Receive into a frame, and sent ones wait their turn at a semaphore.
 */
using System.Buffers;
using System.Net.WebSockets;
using System.Security.Authentication;
using System.Text;

namespace Ridar;

/// <summary>
/// A WebSocket that speaks JSON objects named by their member "c". Messages are raised inside a frame; opening, closing and
/// errors on the connection's own thread.
/// </summary>
public sealed class WebSocketWrapper
{
    const int LongestMessage = 1 << 20;

    static readonly HttpMessageInvoker _way =
        new(new SocketsHttpHandler { Proxy = SystemProxy.Instance, UseCookies = false, SslOptions = { EnabledSslProtocols = SslProtocols.Tls12 } });

    readonly Uri _mUrl;
    Connection? _ws;

    public event Action? onOpen;
    public event Action<string, Map>? onMessage;
    public event Action<string>? onError;
    public event Action? onClose;

    public WebSocketWrapper(string url)
    {
        _mUrl = new(url);
        if (_mUrl.Scheme is not ("ws" or "wss"))
            throw new ArgumentException($"Unsupported protocol: {_mUrl.Scheme}");
    }

    /// <summary>Connects, giving up the present connection without a word.</summary>
    public void connect()
    {
        Connection? old = _ws;
        _ws = new(this);
        // Only after _ws has changed: the old connection then finds that it isn't Current and
        // raises no onClose, which SocketManager would take for a loss and answer with another
        // connect.
        old?.Close();
        _ = _ws.Run();
    }

    /// <summary>
    /// Leaves _ws in place, so unlike a replaced connection this one still raises onClose.
    /// </summary>
    public void close() => _ws?.Close();

    public void send(string cmd, Map? msg)
    {
        Helpers.Log($"tryign to send {cmd}");
        msg ??= [];
        // Written into the caller's own map, over any "c" that it had.
        msg["c"] = cmd;
        SendString(Json.Write(msg));
    }

    public void SendString(string str) => Send(Encoding.UTF8.GetBytes(str));

    /// <summary>Sends when the connection is open; what is said before or after is lost, as the room it was for is.</summary>
    public void Send(byte[] buffer) => _ws?.Send(buffer);

    /// <summary>
    /// Parsing waits for the frame too, so a malformed message throws there and doesn't end the
    /// listening.
    /// </summary>
    void Receive(string text) => Game.WaitOneFrame(() =>
    {
        if (Json.ParseMap(text) is not { } message || message.GetValueOrDefault("c") is not string command)
            throw new FormatException($"A message of the chat server is no object with a member \"c\": {text}");
        message.Remove("c");
        onMessage?.Invoke(command, message);
    });

    sealed class Connection(WebSocketWrapper owner)
    {
        /// <summary>
        /// The socket pings at the interval, and a missing answer makes the pending receive fail. A
        /// dead line thus ends like a closed one.
        /// </summary>
        readonly ClientWebSocket _socket = new() { Options = { KeepAliveInterval = ChatLine.Asks, KeepAliveTimeout = ChatLine.Waits } };
        readonly CancellationTokenSource _ended = new();
        /// <summary>
        /// A ClientWebSocket allows one send at a time.
        /// </summary>
        readonly SemaphoreSlim _sending = new(1);

        bool Current => owner._ws == this;

        public async Task Run() => await Task.Run(async () =>
        {
            try
            {
                await _socket.ConnectAsync(owner._mUrl, _way, _ended.Token);
                if (Current)
                    owner.onOpen?.Invoke();
                await Listen();
            }
            catch (Exception error)
            {
                // A cancellation is Close's own doing and no error.
                if (Current && error is not OperationCanceledException)
                    owner.onError?.Invoke(error.GetBaseException().Message);
            }
            _socket.Dispose();
            // Comes after a failed attempt to connect as well, so SocketManager's retry also works
            // while the server is down.
            if (Current)
                owner.onClose?.Invoke();
        });

        async Task Listen()
        {
            var message = new ArrayBufferWriter<byte>();
            while (true)
            {
                ValueWebSocketReceiveResult part = await _socket.ReceiveAsync(message.GetMemory(4096), _ended.Token);
                if (part.MessageType == WebSocketMessageType.Close)
                    return;
                message.Advance(part.Count);
                // Checked with every part, before the message is complete, so one without an end
                // can't fill the memory. Exactly 1048576 bytes still pass; more ends the
                // connection.
                if (message.WrittenCount > LongestMessage)
                    throw new WebSocketException($"A message of the chat server is longer than {LongestMessage} bytes.");
                if (!part.EndOfMessage)
                    continue;
                // Decoded only when whole, because a character of several bytes may be split
                // between two parts.
                if (Current)
                    owner.Receive(Encoding.UTF8.GetString(message.WrittenSpan));
                message.ResetWrittenCount();
            }
        }

        /// <summary>
        /// Nobody awaits this, so the errors of an ending connection have to be caught here.
        /// </summary>
        public async void Send(byte[] buffer)
        {
            try
            {
                // Outside the inner try: a cancelled wait holds no place and must not release one.
                await _sending.WaitAsync(_ended.Token).ConfigureAwait(false);
                try
                {
                    // Asked after the wait, during which the connection may have ended.
                    if (_socket.State == WebSocketState.Open)
                        await _socket.SendAsync(buffer, WebSocketMessageType.Binary, true, _ended.Token).ConfigureAwait(false);
                }
                finally
                {
                    _sending.Release();
                }
            }
            catch (Exception error) when (error is WebSocketException or OperationCanceledException or IOException or ObjectDisposedException)
            {
                // The listening side sees the same end and reports it.
            }
        }

        /// <summary>
        /// Only cancels, which ends a pending connect, receive or send; Run then cleans up.
        /// </summary>
        public void Close() => _ended.Cancel();
    }
}
