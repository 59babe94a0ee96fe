namespace Ridar;

/// <summary>Somebody whom the player knows, and from where.</summary>
public readonly record struct FriendRecord(string userId, FriendRecord.Source source)
{
    public enum Source { FriendList = 0, Alliance = 1, Facebook = 2 }

    /// <summary>What the rows "friends" say of who has been asked, of who has asked the player, and of friends.</summary>
    public const string Pending = "Pending", Asked = "Asked", Friend = "Friend";

    public User user => VexmorAuthorityServer.Singleton.get<User>(userId)!;
    public string name => user.name;
    public string imageUrl => Helpers.imageURL(user);
    public bool isRequested => state == Asked;
    public string state => source == Source.FriendList ? Game.Me!.getRowSet("friends").get(userId)?.getString("state") ?? "" : source.ToString();

    public Map toDictionary() => new()
    {
        ["source"] = source.ToString(), ["userId"] = userId, ["isRequest"] = isRequested, ["name"] = name, ["image"] = imageUrl, ["state"] = state,
    };
}
