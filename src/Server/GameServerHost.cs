/*
 * Puts a bare Kestrel server with web sockets in front of a World, and owns both until disposal.
 * Start builds them: connections pass through Connections, and requests go to the Gateway. The
 * chat's address enters the design only once the server listens.
 */
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.Extensions.DependencyInjection;

namespace GameServer;

/// <summary>A running game server: inside the game, or alone for several players.</summary>
public sealed class GameServerHost : IAsyncDisposable
{
    readonly WebApplication _web;
    readonly World _world;

    GameServerHost(WebApplication web, World world, Uri address) => (_web, _world, Address) = (web, world, address);

    /// <summary>Where clients reach it.</summary>
    public Uri Address { get; }

    public static async Task<GameServerHost> Start(ServerOptions options)
    {
        World world = new(options);
        try
        {
            WebApplicationBuilder builder = WebApplication.CreateEmptyBuilder(new());
            builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel =>
            {
                kestrel.AddServerHeader = false;
                kestrel.Limits.MaxRequestBodySize = null; // the gateway counts for itself
                kestrel.Limits.MaxRequestHeadersTotalSize = Bounds.LongestHeaders;
                kestrel.Limits.MaxConcurrentConnections = kestrel.Limits.MaxConcurrentUpgradedConnections = Bounds.AllConnections;
                // One Connections object serves the whole listener, so its counts per address
                // cover all connections.
                kestrel.Listen(options.Host, options.Port, listening => listening.Use(new Connections(options.MostConnections).Serve));
            });
            builder.WebHost.UseSockets(static sockets => sockets.MaxReadBufferSize = Bounds.ReadAhead); // or long forms are read ahead, however slowly they are taken
            WebApplication web = builder.Build();
            web.UseWebSockets(new() { KeepAliveInterval = ChatLine.Asks, KeepAliveTimeout = ChatLine.Waits });
            web.Run(new Gateway(world).Handle);
            await web.StartAsync().ConfigureAwait(false);
            // With port 0 the system picks one, so the bound address is known only after the
            // start.
            Uri address = options.PublicAddress ?? new(web.Services.GetRequiredService<IServer>().Features.Get<IServerAddressesFeature>()!.Addresses.First());
            // Without its first four letters http becomes ws, and https becomes wss. A public
            // address with a path must end in a slash.
            world.Design.SetSetting("chat_server", $"ws{address.AbsoluteUri[4..]}chat");
            world.Log($"The game server listens at {address}");
            return new(web, world, address);
        }
        catch
        {
            // No host exists yet that could dispose of the world.
            world.Dispose();
            throw;
        }
    }

    public async ValueTask DisposeAsync()
    {
        // The chat goes before the stop, which waits for running requests; the world goes last, as
        // the gateway works on it.
        _world.Chat.Dispose();
        await _web.StopAsync().ConfigureAwait(false);
        await _web.DisposeAsync().ConfigureAwait(false);
        _world.Dispose();
    }
}
