namespace GameServer;

/// <summary>What the player says to somebody who has asked to be friends.</summary>
sealed class FriendsListReply : Command
{
    protected override void Run()
    {
        GameObject other = Get("user", Text("userId"));
        if (Friendship.State(Me, other.Id) != Friendship.Asked)
            Refuse("that player hasn't asked, or not any more");
        if (Flag("acceptValue"))
            Friendship.Begin(Me, other, Call);
        else
            Friendship.End(Me, other, Call);
    }
}
