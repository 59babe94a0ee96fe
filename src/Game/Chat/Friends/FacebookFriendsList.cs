/*
 * Reads friends from the social network through PublishingEngine.Accounts. Get gathers page after
 * page by cursor, while IsFriendsWithMe asks for a single id and takes any entry in the answer as
 * a yes. Both use Data, which turns a missing answer into an empty list.
 */
using AuthenticationPlatform = Ridar.PublishingEngine.AuthenticationPlatform;

namespace Ridar;

/// <summary>What the social network itself says of the player's friends there who play too.</summary>
public static class FacebookFriendsList
{
    const string Path = "/me/friends";
    const int InPage = 500;

    public readonly record struct Friend(string name, string id, string picture);

    /// <summary>All of them, however many pages they fill.</summary>
    public static async Task<List<Friend>> Get()
    {
        List<Friend> friends = [];
        for (string? next = $"{Path}?limit={InPage}"; next != null;)
        {
            Map? page = await PublishingEngine.Accounts.Read(AuthenticationPlatform.Facebook, next);
            foreach (Map friend in Data(page).OfType<Map>())
                if ((Text(friend, "name"), Text(friend, "id")) is ({ Length: > 0 } name, not ("" or "0") and var id))
                    friends.Add(new(name, id, Helpers.FacebookProfilePic(id)));
            Map? paging = page?.GetValueOrDefault("paging") as Map;
            // Goes on only if the page has both "next" and a cursor "after", from which the next
            // request is built. A missing page ends the loop, and what was gathered before is
            // still returned.
            next = paging?.ContainsKey("next") == true && Text(paging.GetValueOrDefault("cursors") as Map, "after") is { Length: > 0 } after
                ? $"{Path}?limit={InPage}&after={after}" : null;
        }
        return friends;
    }

    /// <summary>
    /// Without a connection or a usable id the answer is false and no request is made.
    /// </summary>
    public static async Task<bool> IsFriendsWithMe(User other) =>
        AuthenticationFacebook.Connected && Values.Text(other.val("fb_id")) is not ("" or "0") and var id &&
        Data(await PublishingEngine.Accounts.Read(AuthenticationPlatform.Facebook, $"{Path}/{id}")).Count > 0;

    static List<object?> Data(Map? page) => page?.GetValueOrDefault("data") as List<object?> ?? [];

    static string Text(Map? from, string key) => Values.Text(from?.GetValueOrDefault(key));
}
