using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;

namespace GameServer;

/// <summary>An open connection to the server.</summary>
sealed class Connection(ConnectionContext context)
{
    /// <summary>Where it comes from. Who has a whole network of the newer addresses is one neighbour all the same.</summary>
    public string Address { get; } = (context.RemoteEndPoint as IPEndPoint)?.Address switch
    {
        { IsIPv4MappedToIPv6: true } old => $"{old.MapToIPv4()}",
        { AddressFamily: AddressFamily.InterNetworkV6 } wide => $"{new IPAddress([.. wide.GetAddressBytes()[..8], .. new byte[8]])}",
        var usual => $"{usual}",
    };

    /// <summary>When it was opened, or its last request began.</summary>
    public long LastUsed { get; private set; } = Stopwatch.GetTimestamp();

    /// <summary>Whether somebody who has signed in has used it.</summary>
    public bool IsOfPlayer { get; set; }

    /// <summary>Whether it is the one on which a player hears the chat.</summary>
    public bool IsListening { get; set; }

    public static Connection Of(HttpContext request) => request.Features.GetRequiredFeature<Connection>();

    public void Use() => LastUsed = Stopwatch.GetTimestamp();

    public void Cut() => context.Abort();
}
