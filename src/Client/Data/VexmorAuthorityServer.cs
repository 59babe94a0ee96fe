namespace Ridar;

/// <summary>What the game server keeps: the player, other players, teams.</summary>
public sealed class VexmorAuthorityServer : VexmorAuthority
{
    string _userId = "";

    public static VexmorAuthorityServer Singleton => (VexmorAuthorityServer)Vexmor.GetAuthority(Vexmor.AuthorityType.Server);

    public override User? me => _userId.Length == 0 ? null : get<User>(_userId);

    /// <summary>
    /// Trades the credentials for a player id and a session key. A server in maintenance gives them too, but the sign-in then
    /// goes no further. One that knows no such account gives neither.
    /// </summary>
    public override void authenticate(Map credentials, Action<Map> callback, Reply? refused = null) =>
        _ = new ServerRequest("", null, request => afterAuth(request, callback, refused),
            new() { [Envelope.Payload] = Helpers.Base64Encode(Json.Write(credentials)) }, Config.AuthEndpoint, process: false);

    void afterAuth(ServerRequest request, Action<Map> callback, Reply? refused)
    {
        if (request.parsed is not { } reply || !reply.ContainsKey("userId") || !reply.ContainsKey("auth"))
        {
            Log.Warning($"The server has not signed the player in (code {request.code}).");
            refused?.Invoke(request);
            return;
        }
        _userId = Values.Text(reply["userId"]);
        auth = Values.Text(reply["auth"]);
        if (Values.IntOrZero(reply.GetValueOrDefault("maintenance")) == 1)
            Game.EnterMaintenance();
        else
            callback(reply);
    }
}
