/*
 * Creates the server and device authorities on first request and keeps one of each until a statics
 * reset clears them. Pause and quit are passed on to those that exist, in the order of their
 * creation.
 */
namespace Ridar;

/// <summary>Where all of a player's state hangs: what the server keeps, and what this device keeps.</summary>
public static class Vexmor
{
    public enum AuthorityType { Server = 0, Device = 1 }

    static readonly OrderedDictionary<AuthorityType, VexmorAuthority> _Authorities = [];

    static Vexmor() => Statics.OnReset(_Authorities.Clear);

    public static VexmorAuthority GetAuthority(AuthorityType authorityType)
    {
        if (!_Authorities.TryGetValue(authorityType, out VexmorAuthority? authority))
            _Authorities[authorityType] = authority = authorityType == AuthorityType.Server ? new VexmorAuthorityServer() : new VexmorAuthorityDevice();
        return authority;
    }

    /// <summary>
    /// Asks without creating, unlike GetAuthority.
    /// </summary>
    public static bool UsesAuthority(AuthorityType type) => _Authorities.ContainsKey(type);

    public static void onAppPause()
    {
        // An authority must not cause the other to be created while it handles this, because
        // adding to the dictionary during the loop makes the enumeration throw.
        foreach (VexmorAuthority authority in _Authorities.Values)
            authority.onAppPause();
    }

    public static void onAppQuit()
    {
        foreach (VexmorAuthority authority in _Authorities.Values)
            authority.onAppQuit();
    }
}
