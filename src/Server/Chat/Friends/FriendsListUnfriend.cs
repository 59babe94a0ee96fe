/*
 * Takes each player off the other's list, whatever the state, even Pending.
 */
namespace GameServer;

sealed class FriendsListUnfriend : Command
{
    protected override void Run() => Friendship.End(Me, Get("user", Text("userId")), Call);
}
