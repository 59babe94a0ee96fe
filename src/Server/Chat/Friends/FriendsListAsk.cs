namespace GameServer;

/// <summary>The player would like to be friends with somebody. Who was asked by them already has just said yes.</summary>
sealed class FriendsListAsk : Command
{
    protected override void Run()
    {
        string id = Text("userId");
        if (id == Me.Id || Residents.Player(id, Call) is not { } other || Mailbox.IsClosed(Me, other))
            throw new Refusal(ReplyCode.Refused, "nobody can be asked by that number");
        if (Friendship.State(Me, id) == Friendship.Asked || Residents.Find(Design, id) != null)
            Friendship.Begin(Me, other, Call);
        else if (Friendship.State(Me, id).Length == 0)
            Friendship.Ask(Me, other, Call);
    }
}
