namespace Ridar;

/// <summary>What is kept on this device, in row-set files.</summary>
public sealed class VexmorAuthorityDevice : VexmorAuthority
{
    /// <summary>The device has one player, whoever is signed in.</summary>
    const string LocalId = "D1";

    User? _me;

    public static VexmorAuthorityDevice Singleton => (VexmorAuthorityDevice)Vexmor.GetAuthority(Vexmor.AuthorityType.Device);

    public override User? me => _me;

    public override void authenticate(Map credentials, Action<Map> callback, Reply? refused = null)
    {
        Map platforms = [];
        foreach (string platform in credentials.Keys)
            platforms[platform] = new Map();
        auth = LocalId;
        _me = get<User>(LocalId);
        LocalTime.set(Clock.Provider.GetUtcNow().ToUnixTimeSeconds());
        ready = true;
        callback(new() { ["userId"] = LocalId, ["auth"] = LocalId, ["platforms"] = platforms });
    }
}
