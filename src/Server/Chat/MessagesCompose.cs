/*
 * Checks the text, then the receiver, then blocks, and only then stores two copies, one in each
 * player's mailbox.
 */
using System.Globalization;

namespace GameServer;

/// <summary>A letter to another player. Residents don't get any: nobody would read it.</summary>
sealed class MessagesCompose : Command
{
    const int Longest = 500, MostCharacters = 8 * Longest;

    protected override void Run()
    {
        string id = Text("userId"), message = PlayerTexts.OneLine(Text("message"));
        // An emoji of several chars counts as one of the 500 text elements, so the chars have
        // their own limit of 4000.
        if (message.Length is 0 or > MostCharacters || new StringInfo(message).LengthInTextElements > Longest)
            Refuse("the message is empty or too long");
        if (id == Me.Id || Residents.Find(Design, id) != null || !World.Accounts.Exists(id))
            Refuse("nobody reads messages there");
        GameObject other = Get("user", id);
        if (Mailbox.IsClosed(Me, other))
            Refuse("one has blocked the other");
        // The sender's own copy counts as read from the start.
        Mailbox.Put(Me, Mailbox.Sent, Me.Id, id, message, Now)["read_time"] = Now;
        Mailbox.Put(other, Mailbox.Received, Me.Id, id, message, Now);
    }
}
