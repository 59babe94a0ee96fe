using System.Security.Cryptography;

namespace GameServer;

/// <summary>
/// Accounts that stand in for those of other platforms. Each has a key that the server has issued, and leads to one player; a player
/// has at most one of each platform.
/// </summary>
sealed class PlatformAccounts(Database database)
{
    /// <param name="Player">Null as long as it was never used.</param>
    public sealed record Account(string Platform, long Id, long? Player);

    /// <summary>The first of them is asked first who the player is.</summary>
    public static readonly string[] Names = [Social, "Apple"];

    /// <summary>The one where people have friends.</summary>
    public const string Social = "Facebook";

    public Map Make(string platform)
    {
        string key = Keys.New();
        object? id = database.Value("insert into platform_accounts (platform, key) values (?1, ?2) returning id", platform, Keys.Digest(key));
        return new() { ["userId"] = Values.Text(id), ["authKey"] = key };
    }

    public Account Known(string platform, Map credentials)
    {
        Values.TryLong(credentials.GetValueOrDefault("userId"), out long id);
        using var found = database.Read("select key, player from platform_accounts where id = ?1 and platform = ?2", id, platform);
        if (!found.Read() || !CryptographicOperations.FixedTimeEquals(found.GetFieldValue<byte[]>(0), Keys.Digest(Values.Text(credentials.GetValueOrDefault("authKey")))))
            throw new Refusal(ReplyCode.NoAccount, $"a sign-in with an unknown account of {platform}", new() { ["platform"] = platform });
        return new(platform, id, found.IsDBNull(1) ? null : found.GetInt64(1));
    }

    public bool Has(long player, string platform) => database.Value("select 1 from platform_accounts where player = ?1 and platform = ?2", player, platform) != null;

    /// <summary>Lets an account that was never used lead to that player. Says whether it does.</summary>
    public bool Link(Account account, long player)
    {
        if (account.Player != null || Has(player, account.Platform))
            return account.Player == player;
        database.Run("update platform_accounts set player = ?2 where id = ?1", account.Id, player);
        return true;
    }

    /// <summary>
    /// Whom the player knows on a platform and who plays here, by the numbers of their accounts. Those who try such accounts on one server
    /// all know each other; whoever has none knows nobody.
    /// </summary>
    public List<(long Account, string Player)> Friends(string player, string platform, int most, long after = 0)
    {
        List<(long, string)> friends = [];
        if (!Has(long.Parse(player), platform))
            return friends;
        using var found = database.Read("""
            select id, player from platform_accounts
            where platform = ?1 and player is not null and player <> ?2 and id > ?3 order by id limit ?4
            """, platform, long.Parse(player), after, most);
        while (found.Read())
            friends.Add((found.GetInt64(0), Values.Text(found.GetInt64(1))));
        return friends;
    }

    /// <summary>The player is gone; the accounts can be used for another.</summary>
    public void Release(string player) => database.Run("update platform_accounts set player = null where player = ?1", player);
}
