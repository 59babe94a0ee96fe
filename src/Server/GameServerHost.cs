using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.Extensions.DependencyInjection;

namespace GameServer;

/// <summary>A running game server: inside the game, or alone for several players.</summary>
public sealed class GameServerHost : IAsyncDisposable
{
    readonly WebApplication web;
    readonly World world;

    GameServerHost(WebApplication web, World world, Uri address) => (this.web, this.world, Address) = (web, world, address);

    /// <summary>Where clients reach it.</summary>
    public Uri Address { get; }

    /// <summary>Players who come now are told to come later.</summary>
    public bool Maintenance
    {
        get => world.Maintenance;
        set => world.Maintenance = value;
    }

    /// <summary>Older games are told to get a new version.</summary>
    public Version? OldestClient
    {
        get => world.OldestClient;
        set => world.OldestClient = value;
    }

    /// <summary>Keeps a player out until a time in seconds since 1970; -1 is for good, 0 lets them in again.</summary>
    public void Ban(string player, long until, string reason)
    {
        lock (world.Gate)
            world.Accounts.Ban(player, until, reason);
    }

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
                kestrel.Listen(options.Host, options.Port);
            });
            WebApplication web = builder.Build();
            web.UseWebSockets();
            web.Run(new Gateway(world).Handle);
            await web.StartAsync().ConfigureAwait(false);
            Uri address = options.PublicAddress ?? new(web.Services.GetRequiredService<IServer>().Features.Get<IServerAddressesFeature>()!.Addresses.First());
            world.Design.SetSetting("chat_server", $"ws{address.AbsoluteUri[4..]}chat");
            world.Log($"The game server listens at {address}");
            return new(web, world, address);
        }
        catch
        {
            world.Dispose();
            throw;
        }
    }

    public async ValueTask DisposeAsync()
    {
        world.Chat.Dispose();
        await web.StopAsync().ConfigureAwait(false);
        await web.DisposeAsync().ConfigureAwait(false);
        world.Dispose();
    }
}
