/*
 * Notes the current time under the other player's id among the caller's blocked users, then ends
 * their friendship.
 */
namespace GameServer;

/// <summary>The player wants to hear nothing more from somebody.</summary>
sealed class BlockUser : Command
{
    protected override void Run()
    {
        string id = Text("userId");
        if (id == Me.Id || Residents.Player(id, Call) is not { } other)
            throw new Refusal(ReplyCode.Refused, "there is nobody to block by that number");
        // Comes before the write, so a full list gains no row.
        if (Me["blocked_users"].Count >= Bounds.MostBlocked)
            Refuse("the player has blocked too many already");
        Me["blocked_users"][id]["since"] = Now;
        Friendship.End(Me, other, Call);
    }
}
