/*
 * Fills one entry of the conversation list from its latest message and opens the conversation on a
 * tap. setMessage has to come before tapMe, which uses the player found there.
 */
namespace Ridar;

/// <summary>A conversation in a list of them: with whom, its latest message, and how many are new. A tap opens it.</summary>
public sealed class VuzavoviConversationSummary : MonoVuzavovi
{
    const int Minute = 60;

    [Field] SharedAvatar _avatar;
    [Field] Text _textName, _textBody, _textTime, _textUnreadCount;

    User _who = null!;

    public void setMessage(VexmorRow messageRow, int newMessages)
    {
        // The other player is the receiver of a message from the outbox and the sender of any
        // other.
        _who = VexmorAuthorityServer.Singleton.get<User>(messageRow.getString(messageRow.getInt("folder") == Constants.Messages.Folders.DefaultOutbox ? "receiver" : "sender"))!;
        _avatar.Shown = who => _textName.Value = who.shownName;
        _avatar.make(_who.id);
        _textBody.Value = messageRow.getString("body");
        int age = ServerTime.Now - messageRow.getInt("send_time");
        // 59 seconds still read "just now"; from 60 on the age is shown.
        _textTime.Value = age < Minute ? new StringLocalized("just now").value : Helpers.TimeLeft(age);
        _textUnreadCount.Object.Active = newMessages > 0;
        _textUnreadCount.Value = new StringLocalized("{0} New", newMessages).value;
    }

    public void tapMe()
    {
        // Hides the count at once, without waiting for the messages to be marked as read.
        _textUnreadCount.Object.Active = false;
        ModalConversation.Make(_who);
    }
}
