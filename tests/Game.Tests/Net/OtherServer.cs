/*
 * Runs a Kestrel server on the loopback address inside the test process and lets a test script it:
 * a form post is answered with what the given function returns, and a web socket gets one greeting
 * after its first message. The constructor returns only once the server listens, so Address can be
 * read right after it, and Dispose stops the server.
 */
using System.Net;
using System.Net.WebSockets;
using System.Security.Cryptography.X509Certificates;
using System.Text;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.Extensions.DependencyInjection;

namespace GameTests;

/// <summary>A server of somebody else: what a test lets it answer to a form and say to a new listener is all that comes from it.</summary>
sealed class OtherServer : IDisposable
{
    readonly WebApplication _app;

    /// <param name="certificate">Behind TLS, when there is one.</param>
    public OtherServer(Func<IFormCollection, string> answer, string greeting = "{}", X509Certificate2? certificate = null)
    {
        WebApplicationBuilder builder = WebApplication.CreateEmptyBuilder(new());
        // Port 0 lets the system pick a free port, so the real one is known only after the start.
        builder.WebHost.UseKestrelCore().ConfigureKestrel(options => options.Listen(IPAddress.Loopback, 0, at =>
        {
            at.Protocols = HttpProtocols.Http1;
            if (certificate != null)
                at.UseHttps(certificate);
        }));
        _app = builder.Build();
        _app.UseWebSockets();
        _app.Run(async context =>
        {
            if (!context.WebSockets.IsWebSocketRequest)
            {
                await context.Response.WriteAsync(answer(await context.Request.ReadFormAsync()));
                return;
            }
            using WebSocket socket = await context.WebSockets.AcceptWebSocketAsync();
            await socket.ReceiveAsync(new byte[4096], context.RequestAborted);
            await socket.SendAsync(Encoding.UTF8.GetBytes(greeting), WebSocketMessageType.Text, true, context.RequestAborted);
            // Waiting for a second message keeps the handler, and with it the socket, open after
            // the greeting.
            await socket.ReceiveAsync(new byte[4096], context.RequestAborted);
        });
        // The start runs on the thread pool, so that blocking on it here can't hold up a
        // continuation that wants the caller's thread.
        Task.Run(() => _app.StartAsync()).GetAwaiter().GetResult();
    }

    public Uri Address => new(_app.Urls.First());

    public void Dispose() => Task.Run(async () => await _app.DisposeAsync()).GetAwaiter().GetResult();
}
