using System.Security.Cryptography;
using System.Text;

namespace GameServer;

/// <summary>Signs players in. An account is a guest's: an id and a key that the server issues and the device keeps.</summary>
sealed class Accounts(World world)
{
    const string Guest = "Guest";

    /// <summary>The player of a session key; null when it is none, or an older one.</summary>
    public long? Player(string auth) =>
        auth.Length == 0 ? null : world.Database.Value("select id from accounts where session = ?1", Keys.Digest(auth)) as long?;

    public byte[]? Session(string player) => world.Database.Value("select session from accounts where id = ?1", player) as byte[];

    public bool Exists(string player) => world.Database.Value("select 1 from accounts where id = ?1", player) != null;

    public void Delete(string player)
    {
        world.Database.Run("delete from rows where object = 'user' and id = ?1", player);
        world.Database.Run("delete from replies where player = ?1", player);
        world.Database.Run("delete from accounts where id = ?1", player);
    }

    /// <summary>Keeps a player out until a time in seconds since 1970; -1 is for good, 0 lets them in again.</summary>
    public void Ban(string player, long until, string reason) =>
        world.Database.Run("update accounts set banned_until = ?2, ban_reason = ?3 where id = ?1", player, until, reason);

    public void CheckBan(long player)
    {
        using var ban = world.Database.Read("select banned_until, ban_reason from accounts where id = ?1 and (banned_until = -1 or banned_until > ?2)", player, world.Now);
        if (ban.Read())
            throw new Refusal(ReplyCode.Banned, "the player is banned", new() { ["user_banned"] = ban.GetInt64(0), ["ban_reason"] = ban.GetString(1) });
    }

    /// <summary>Trades the credentials of a sign-in for a session key. The account's older session ends with it.</summary>
    public Map SignIn(string payload)
    {
        if (Credentials(payload)?.GetValueOrDefault(Guest) is not Map guest)
            throw new Refusal(ReplyCode.BadRequest, "a sign-in without a guest's credentials");
        Map reply = [];
        long id;
        if (Values.IntOrZero(guest.GetValueOrDefault("isLoggedIn")) == 1)
            id = Known(guest);
        else
        {
            string key = Keys.New();
            id = Make(key);
            reply["platforms"] = new Map { [Guest] = new Map { ["userId"] = Values.Text(id), ["authKey"] = key } };
        }
        string auth = Keys.New();
        world.Database.Run("update accounts set session = ?2 where id = ?1", id, Keys.Digest(auth));
        reply["userId"] = Values.Text(id);
        reply["auth"] = auth;
        return reply;
    }

    long Known(Map guest)
    {
        if (!Values.TryLong(guest.GetValueOrDefault("userId"), out long id) || world.Database.Value("select key from accounts where id = ?1", id) is not byte[] key)
            throw new Refusal(ReplyCode.NoAccount, "a sign-in to an account that is not there");
        if (!CryptographicOperations.FixedTimeEquals(key, Keys.Digest(Values.Text(guest.GetValueOrDefault("authKey")))))
            throw new Refusal(ReplyCode.WrongKey, "a sign-in with a wrong key");
        CheckBan(id);
        return id;
    }

    long Make(string key)
    {
        while (true)
        {
            long id = RandomNumberGenerator.GetInt32(100_000_000, int.MaxValue);
            if (world.Database.Run("insert or ignore into accounts (id, key, created) values (?1, ?2, ?3)", id, Keys.Digest(key), world.Now) == 1)
            {
                Equip(Values.Text(id));
                return id;
            }
        }
    }

    /// <summary>Gives a new player what the table "new_player" says.</summary>
    void Equip(string id)
    {
        Call call = new(world, null, new(new Dictionary<string, string>()), new(world, id));
        GameObject player = call.Get("user", id);
        player.Main["name"] = $"Guest {id[^4..]}";
        player.Personal["create_time"] = player.Personal["creation_time"] = world.Now; // the game reads both
        foreach (DesignRow gift in world.Design["new_player"])
            foreach ((string column, object? value) in (Map)gift["data"]!)
                player[gift.Text("row_set")][gift.Text("key")][column] = value;
        call.Save();
    }

    static Map? Credentials(string payload)
    {
        try
        {
            return Json.ParseMap(Encoding.UTF8.GetString(Convert.FromBase64String(payload)));
        }
        catch (FormatException)
        {
            return null;
        }
    }
}
