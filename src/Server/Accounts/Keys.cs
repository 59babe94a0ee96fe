using System.Security.Cryptography;
using System.Text;

namespace GameServer;

/// <summary>Makes the keys by which players prove who they are. Only their digests are stored.</summary>
sealed class Keys
{
    readonly byte[] _chat, _session, _store;

    public Keys(Database database)
    {
        (_chat, _session, _store) = (Secret("chat"), Secret("session"), Secret("store"));

        byte[] Secret(string name)
        {
            database.Run("insert or ignore into secrets values (?1, ?2)", name, RandomNumberGenerator.GetBytes(32));
            return (byte[])database.Value("select value from secrets where name = ?1", name)!;
        }
    }

    public static string New() => Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(24));

    public static byte[] Digest(string key) => SHA256.HashData(Encoding.UTF8.GetBytes(key));

    /// <summary>A session's key, which begins with the player's number.</summary>
    public string Session(long player)
    {
        string key = $"{player}.{New()}";
        return $"{key}.{Sign(_session, key)}";
    }

    /// <summary>For whom a session's key was made, whether it still holds or not; null when it was made up. Nothing has to be looked up for that.</summary>
    public string? PlayerOf(string session) =>
        session.LastIndexOf('.') is > 0 and var end && Same(session[(end + 1)..], Sign(_session, session[..end])) ? session[..session.IndexOf('.')] : null;

    /// <summary>The key for the chat, which follows from the player, their session and when it was asked for.</summary>
    public string Chat(string player, byte[] session, long time) => Sign(_chat, $"{player} {Convert.ToHexString(session)} {time}");

    /// <summary>What the trial store writes under its receipts.</summary>
    public string Receipt(string text) => Sign(_store, text);

    static string Sign(byte[] secret, string text) => Convert.ToHexStringLower(HMACSHA256.HashData(secret, Encoding.UTF8.GetBytes(text)));

    public static bool Same(string a, string b) => CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(a), Encoding.UTF8.GetBytes(b));
}
