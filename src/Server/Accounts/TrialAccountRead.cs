using System.Text.RegularExpressions;

namespace GameServer;

/// <summary>
/// Answers in place of another platform what games ask it about the player's friends there: those who play, page by page, or one of them.
/// Nobody is there who doesn't play.
/// </summary>
sealed partial class TrialAccountRead : Command
{
    const int Most = 500;

    protected override void Run()
    {
        if (FriendsPath.Match(Text("path")) is not { Success: true } asked)
        {
            Reply["answer"] = new Map { ["data"] = new List<object?>() };
            return;
        }
        bool isOne = Values.TryLong(asked.Groups["one"].Value, out long one);
        int limit = isOne ? 1 : Values.IntOrZero(asked.Groups["limit"].Value) is > 0 and <= Most and var said ? said : Most;
        long last = isOne ? one - 1 : Values.TryLong(asked.Groups["after"].Value, out long after) ? after : 0;
        List<(long Account, string Player)> friends = World.Accounts.Linked.Friends(Me.Id, Text("platform"), limit, last);
        if (isOne)
            friends.RemoveAll(friend => friend.Account != one);
        Map answer = new()
        {
            ["data"] = friends.ConvertAll<object?>(friend => new Map { ["id"] = Values.Text(friend.Account), ["name"] = Get("user", friend.Player).Main.Text("name") }),
        };
        if (!isOne && friends.Count == limit)
            answer["paging"] = new Map { ["next"] = "more", ["cursors"] = new Map { ["after"] = Values.Text(friends[^1].Account) } };
        Reply["answer"] = answer;
    }

    [GeneratedRegex(@"^/me/friends(/(?<one>\d{1,18})|\?limit=(?<limit>\d+)(&after=(?<after>\d+))?)$")]
    private static partial Regex FriendsPath { get; }
}
