using System.Net;
using System.Net.Http;

namespace Common;

/// <summary>The proxy that the system names, but not for this machine: the game's own server is here, and no proxy could reach it.</summary>
public sealed class SystemProxy : IWebProxy
{
    public static readonly SystemProxy Instance = new();

    public ICredentials? Credentials { get => HttpClient.DefaultProxy.Credentials; set => HttpClient.DefaultProxy.Credentials = value; }

    public Uri? GetProxy(Uri destination) => destination.IsLoopback ? null : HttpClient.DefaultProxy.GetProxy(destination);

    public bool IsBypassed(Uri host) => host.IsLoopback || HttpClient.DefaultProxy.IsBypassed(host);

    public static SocketsHttpHandler Handler() => new() { Proxy = Instance };
}
