namespace GameServer;

sealed class FriendsListCancelRequest : Command
{
    protected override void Run()
    {
        GameObject other = Get("user", Text("userId"));
        if (Friendship.State(Me, other.Id) != Friendship.Pending)
            Refuse("the player waits for no answer of theirs"); // who has said yes meanwhile stays a friend
        Friendship.End(Me, other, Call);
    }
}
