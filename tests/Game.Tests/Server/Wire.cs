using System.Net.Http;

namespace GameTests;

/// <summary>Speaks to a server without the game's own transport, so that it can also do it wrongly.</summary>
sealed class Wire(Uri server) : IDisposable
{
    readonly HttpClient http = new(SystemProxy.Handler());

    /// <summary>The session key that every command carries.</summary>
    public string Auth { get; set; } = "";

    /// <summary>Signs a new guest in and keeps the session key.</summary>
    public async Task<Map> SignIn(Map? guest = null)
    {
        string credentials = Helpers.Base64Encode(Json.Write(new Map { ["DeviceID"] = guest ?? new() { ["isLoggedIn"] = 0 } }));
        Map reply = await Post("authPE.php", Sign(new() { ["payload"] = credentials }));
        Auth = Values.Text(reply.GetValueOrDefault("auth"));
        return reply;
    }

    /// <summary>The key that a first sign-in has brought, for the next one.</summary>
    public static Map Guest(Map reply)
    {
        Map issued = (Map)((Map)reply["platforms"]!)["DeviceID"]!;
        return new() { ["isLoggedIn"] = 1, ["userId"] = issued["foreignId"], ["authKey"] = issued["foreignAuth"] };
    }

    public Task<Map> Send(string command, string? id = null, Dictionary<string, string>? fields = null) => Post("index.php",
        Sign(new(fields ?? []) { [Envelope.Command] = command, [Envelope.Auth] = Auth, [Envelope.CommandId] = id ?? Guid.NewGuid().ToString("N") }));

    public Task<Map> Post(string page, Dictionary<string, string> form) => Post(page, new FormUrlEncodedContent(form));

    public async Task<Map> Post(string page, HttpContent form)
    {
        using HttpResponseMessage response = await http.PostAsync(new Uri(server, page), form);
        return Json.ParseMap(await response.EnsureSuccessStatusCode().Content.ReadAsStringAsync())!;
    }

    public async Task<int> Status(string path)
    {
        using HttpRequestMessage request = new(HttpMethod.Get, new Uri($"{server}{path}", new UriCreationOptions { DangerousDisablePathAndQueryCanonicalization = true }));
        using HttpResponseMessage response = await http.SendAsync(request);
        return (int)response.StatusCode;
    }

    public static Dictionary<string, string> Sign(Dictionary<string, string> form)
    {
        form[Envelope.Signature] = Signature.Default.Of(form);
        return form;
    }

    public void Dispose() => http.Dispose();
}
