using System.Net;
using System.Reflection;

namespace GameServer;

/// <summary>What a server is started with. Every value has a default that suits a game with its own server inside.</summary>
public sealed record ServerOptions
{
    /// <summary>Where the players' data lies.</summary>
    public required string DataFolder { get; init; }

    /// <summary>Where the commands are.</summary>
    public IReadOnlyList<Assembly> Features { get; init; } = [typeof(ServerOptions).Assembly];

    public string DesignFolder { get; init; } = Path.Combine(AppContext.BaseDirectory, "content", "design");

    /// <summary>What players download: pictures, bundles, files.</summary>
    public string ContentFolder { get; init; } = Path.Combine(AppContext.BaseDirectory, "content", "remote");

    public IPAddress Host { get; init; } = IPAddress.Loopback;

    /// <summary>0 takes a free one.</summary>
    public int Port { get; init; }

    /// <summary>How players reach the server from outside, where that is another address than the one it listens at.</summary>
    public Uri? PublicAddress { get; init; }

    public TimeProvider Time { get; init; } = TimeProvider.System;

    /// <summary>Makes all that the server draws by chance come out the same again.</summary>
    public int? Seed { get; init; }

    /// <summary>Takes the server's log, a line at a time.</summary>
    public Action<string> Log { get; init; } = static _ => { };

    /// <summary>The texts that requests are signed with, shared with the client.</summary>
    public Signature Signature { get; init; } = Signature.Default;

    /// <summary>Whose accounts have the tools of developers, by the player's number.</summary>
    public Func<string, bool> IsDeveloper { get; init; } = static _ => false;

    /// <summary>The accounts of a list such as "1001, 1002".</summary>
    public static Func<string, bool> Accounts(string? list)
    {
        HashSet<string> players = [.. (list ?? "").Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)];
        return players.All(static player => player.All(char.IsAsciiDigit)) ? players.Contains
            : throw new FormatException($"--developers takes numbers of players such as 1001,1002, not '{list}'.");
    }

    /// <summary>The longest request that is read.</summary>
    public int MostBytes { get; init; } = 8 << 20;

    /// <summary>What one address may hold open. A game has one connection for the chat and a few for the rest: that is room for a school.</summary>
    public int MostConnections { get; init; } = 2500;

    /// <summary>
    /// For tests: called with a command's name and its reply when it is committed. What it gives leaves in the reply's place;
    /// null cuts the connection.
    /// </summary>
    public Func<string, string, string?>? AlterReply { get; init; }

    /// <summary>For tests: called with a command's name before it is done. It is refused when this says so.</summary>
    public Func<string, bool>? Refuses { get; init; }
}
