using System.Security.Cryptography;
using System.Text;

namespace GameServer;

/// <summary>
/// Signs players in. Each has an account of their own, whose key the server issues and their device keeps, and may be found by accounts
/// of other platforms as well.
/// </summary>
sealed class Accounts(World world)
{
    const string Device = "DeviceID";

    /// <summary>The sessions of players who were deleted since the server began.</summary>
    readonly HashSet<string> _ended = [];

    /// <summary>Where players have begun lately.</summary>
    readonly Dictionary<string, Allowance> _begun = [];

    public PlatformAccounts Linked { get; } = new(world.Database);

    /// <summary>The player of a session key; null when it is none, or an older one.</summary>
    public long? Player(string auth) =>
        auth.Length == 0 ? null : world.Database.Value("select id from accounts where session = ?1", Keys.Digest(auth)) as long?;

    public byte[]? Session(string player) => world.Database.Value("select session from accounts where id = ?1", player) as byte[];

    public bool Exists(string player) => Number.TryRead(player, out int id) && world.Database.Value("select 1 from accounts where id = ?1", id) != null;

    /// <summary>Whether the session was that of a player who is deleted.</summary>
    public bool HasEnded(string auth) => Player(auth) == null && _ended.Contains(Convert.ToHexString(Keys.Digest(auth)));

    public void Delete(string player)
    {
        if (Session(player) is { } session)
            _ended.Add(Convert.ToHexString(session));
        world.Database.Run("delete from rows where object = 'user' and id = ?1", player);
        world.Database.Run("delete from done where player = ?1", player);
        world.Database.Run("delete from pictures where player = ?1", player);
        world.Database.Run("delete from accounts where id = ?1", player);
        Linked.Release(player);
        world.Database.Forget(player);
    }

    public bool IsBanned(string player) => Ban(player) != null;

    public void CheckBan(long player)
    {
        if (Ban(Values.Text(player)) is { } ban)
            throw new Refusal(ReplyCode.Banned, "the player is banned", new() { ["user_banned"] = End(ban), ["ban_reason"] = ban.Reason });
    }

    HouseRules.Ban? Ban(string player) => world.House.Bans.GetValueOrDefault(player) is { } ban && (ban.Until == null || End(ban) > world.Now) ? ban : null;

    /// <summary>In seconds since 1970; -1 is for good.</summary>
    static long End(HouseRules.Ban ban) => ban.Until is not { } until ? -1
        : new DateTimeOffset(until.Kind == DateTimeKind.Unspecified ? DateTime.SpecifyKind(until, DateTimeKind.Utc) : until).ToUnixTimeSeconds();

    /// <summary>
    /// Trades the credentials of a sign-in for a session key. The first account of another platform that leads to a player decides who
    /// it is, and only then the device. The player's older session ends with it, unless it is the one that asks.
    /// </summary>
    /// <param name="address">Where the player is.</param>
    public Map SignIn(string payload, string session, string address = "")
    {
        if (Credentials(payload) is not { } credentials || !credentials.ContainsKey(Device) && !PlatformAccounts.Names.Any(credentials.ContainsKey))
            throw new Refusal(ReplyCode.BadRequest, "a sign-in without credentials");
        long? guest = IsLoggedIn(credentials, Device) is { } device ? Known(device) : null;
        List<PlatformAccounts.Account> accounts = [.. PlatformAccounts.Names
            .Select(platform => IsLoggedIn(credentials, platform) is { } account ? Linked.Known(platform, account) : null).OfType<PlatformAccounts.Account>()];
        Map platforms = [];
        bool isFree = guest is { } player && !accounts.Exists(account => Linked.Has(player, account.Platform));
        long id = accounts.Find(static account => account.Player != null)?.Player ?? (isFree ? guest : null) ?? Make(guest == null ? platforms : [], address);
        CheckBan(id);

        foreach (PlatformAccounts.Account account in accounts)
        {
            bool isPlayers = Linked.Link(account, id);
            platforms[account.Platform] = Entry(account.Id, isPlayers);
            if (isPlayers && account.Platform == PlatformAccounts.Social)
                Change(Values.Text(id), player => player.Main["fb_id"] = account.Id);
        }
        if (guest != null)
            platforms[Device] = Entry(guest.Value, guest == id);
        if (Player(session) != id || world.Keys.PlayerOf(session) == null) // those of older servers didn't say whose they are
            world.Database.Run("update accounts set session = ?2 where id = ?1", id, Keys.Digest(session = world.Keys.Session(id)));
        return new() { ["userId"] = Values.Text(id), ["auth"] = session, ["platforms"] = platforms };

        static Map Entry(long id, bool isPlayers) => new() { ["state"] = isPlayers ? "connected" : "other", ["foreignId"] = Values.Text(id) };
    }

    static Map? IsLoggedIn(Map credentials, string platform) =>
        credentials.GetValueOrDefault(platform) is Map one && Values.IntOrZero(one.GetValueOrDefault("isLoggedIn")) == 1 ? one : null;

    long Known(Map device)
    {
        if (!Values.TryLong(device.GetValueOrDefault("userId"), out long id) || world.Database.Value("select key from accounts where id = ?1", id) is not byte[] key)
            throw new Refusal(ReplyCode.NoAccount, "a sign-in to an account that is not there", new() { ["platform"] = Device });
        if (!CryptographicOperations.FixedTimeEquals(key, Keys.Digest(Values.Text(device.GetValueOrDefault("authKey")))))
            throw new Refusal(ReplyCode.WrongKey, "a sign-in with a wrong key");
        return id;
    }

    /// <summary>Begins a new player.</summary>
    /// <param name="issued">Gets the key for the device.</param>
    long Make(Map issued, string address)
    {
        if (!MayBegin(address))
            throw new Refusal(ReplyCode.TooLarge, $"too many players begin at {address}");
        string key = Keys.New();
        while (true)
        {
            long id = world.Random.Next(100_000_000, int.MaxValue);
            if (world.Database.Run("insert or ignore into accounts (id, key, created) values (?1, ?2, ?3)", id, Keys.Digest(key), world.Now) != 1)
                continue;
            Equip(Values.Text(id));
            issued[Device] = new Map { ["state"] = "connected", ["foreignId"] = Values.Text(id), ["foreignAuth"] = key };
            return id;
        }
    }

    bool MayBegin(string address)
    {
        foreach ((string known, Allowance allowance) in _begun)
            if (allowance.IsWhole(world.Options.Time))
                _begun.Remove(known); // which a dictionary allows while it is looked through
        if (!_begun.TryGetValue(address, out Allowance? own))
            _begun[address] = own = new(Bounds.NewPlayers, Bounds.NewPlayersInASecond);
        return own.Take(world.Options.Time);
    }

    /// <summary>Gives a new player what the table "new_player" says.</summary>
    void Equip(string id) => Change(id, player =>
    {
        player.Main["name"] = $"Guest {id[^4..]}"; // as the setting "default_name_regex" knows it
        player.Personal["create_time"] = player.Personal["creation_time"] = world.Now; // the game reads both
        foreach (DesignRow gift in world.Design["new_player"])
            foreach ((string column, object? value) in (Map)gift["data"]!)
                player[gift.Text("row_set")][gift.Text("key")][column] = value;
    });

    void Change(string id, Action<GameObject> change)
    {
        Call call = new(world, null, new(new Dictionary<string, string>()), new(world, id));
        change(call.Get("user", id));
        call.Save();
    }

    /// <summary>Null when they can't be read, or are too long.</summary>
    public static Map? Credentials(string payload)
    {
        if (payload.Length > Bounds.LongestField)
            return null;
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
