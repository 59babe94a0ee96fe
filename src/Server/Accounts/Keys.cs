using System.Security.Cryptography;
using System.Text;

namespace GameServer;

/// <summary>Makes the keys by which players prove who they are. Only their digests are stored.</summary>
sealed class Keys
{
    readonly byte[] _secret;

    public Keys(Database database)
    {
        database.Run("insert or ignore into secrets values ('chat', ?1)", RandomNumberGenerator.GetBytes(32));
        _secret = (byte[])database.Value("select value from secrets where name = 'chat'")!;
    }

    public static string New() => Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(24));

    public static byte[] Digest(string key) => SHA256.HashData(Encoding.UTF8.GetBytes(key));

    /// <summary>The key for the chat, which follows from the player, their session and when it was asked for.</summary>
    public string Chat(string player, byte[] session, long time) =>
        Convert.ToHexStringLower(HMACSHA256.HashData(_secret, Encoding.UTF8.GetBytes($"{player} {Convert.ToHexString(session)} {time}")));

    public static bool Same(string a, string b) => CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(a), Encoding.UTF8.GetBytes(b));
}
