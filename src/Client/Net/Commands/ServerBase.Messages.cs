/*
 * Sends the requests for the inbox, news, toasts, the friends list and Facebook gifts. Most are
 * single ServerCommand calls with one callback that runs after the reply is applied. Two classes
 * are shaped differently: FacebookGiftsExclude only starts another command, and
 * MessagesOpenAttachment gathers four constructors into one that builds the form. Class names and
 * request names don't always match, so look up the quoted string when tracing a request to the
 * server.
 */
namespace Ridar;

public partial class ServerBase
{
    public sealed class MessagesSync(Reply? callback, int afterTime, bool sendProfiles)
        : ServerCommand("MessagesSync", null, callback, ("afterTime", afterTime), ("sendProfiles", sendProfiles));

    /// <summary>
    /// The callback stands between the two ids and has no default, so a caller who wants none must
    /// pass null.
    /// </summary>
    public sealed class MessagesRead(int folderId, Reply? callback, string senderId)
        : ServerCommand("MessagesRead", null, callback, ("folderId", folderId), ("senderId", senderId));

    public sealed class MessagesCompose(string userId, string message, int replyTo, Reply? callback = null)
        : ServerCommand("MessagesCompose", null, callback, ("userId", userId), ("message", message), ("replyTo", replyTo));

    public sealed class MessagesDelete(int messageId, Reply? callback = null)
        : ServerCommand("MessagesDelete", null, callback, ("messageId", messageId));

    /// <summary>
    /// The reason goes out under messageReason.
    /// </summary>
    public sealed class MessageReport(int messageId, string gameName, string reason, Reply? callback = null)
        : ServerCommand("MessageReport", null, callback, ("messageId", messageId), ("gameName", gameName), ("messageReason", reason));

    /// <summary>
    /// The request name begins with Messages, the class name with Message.
    /// </summary>
    public sealed class MessageSetSenderRules(int messageFolderId, int newSenderRules, Reply? callback = null)
        : ServerCommand("MessagesSetSenderRules", null, callback, ("messageFolderId", messageFolderId), ("newSenderRules", newSenderRules));

    public sealed class NewsOpen(Reply? callback = null) : ServerCommand("NewsOpen", null, callback);

    public sealed class NewsSeen(int newsSeenId, Reply? callback = null) : ServerCommand("NewsSeen", null, callback, ("newsSeenId", newsSeenId));

    /// <summary>
    /// Makes exactly the same request as NewsSeen, so a change to the name or field has to be made
    /// in both.
    /// </summary>
    public sealed class SetSeenNewsItem(int newsSeenId, Reply? callback = null)
        : ServerCommand("NewsSeen", null, callback, ("newsSeenId", newsSeenId));

    public sealed class ToastsSet(int auto, Reply? callback = null) : ServerCommand("ToastsSet", null, callback, ("auto", auto));

    public sealed class FriendsListSync(Reply? callback = null) : ServerCommand("FriendsListSync", null, callback);

    public sealed class FriendsListAsk(string userId, Reply? callback = null) : ServerCommand("FriendsListAsk", null, callback, ("userId", userId));

    /// <summary>
    /// Answers a request that came from userId; FriendsListCancelRequest is for withdrawing one.
    /// </summary>
    public sealed class FriendsListReply(string userId, int acceptValue, Reply? callback = null)
        : ServerCommand("FriendsListReply", null, callback, ("userId", userId), ("acceptValue", acceptValue));

    public sealed class FriendsListCancelRequest(string userId, Reply? callback = null)
        : ServerCommand("FriendsListCancelRequest", null, callback, ("userId", userId));

    public sealed class FriendsListUnfriend(string userId, Reply? callback = null)
        : ServerCommand("FriendsListUnfriend", null, callback, ("userId", userId));

    public sealed class FriendsListBlock(string userId, Reply? callback = null)
        : ServerCommand("FriendsListBlock", null, callback, ("userId", userId));

    public sealed class FriendsListUnblock(string userId, Reply? callback = null)
        : ServerCommand("FriendsListUnblock", null, callback, ("userId", userId));

    public sealed class FacebookGiftsSync(Reply? callback = null) : ServerCommand("FacebookGiftsSync", null, callback);

    /// <summary>
    /// Joins the ids with commas: "a" and "b" become "a,b". An id that contains a comma would be
    /// read as two.
    /// </summary>
    public sealed class FacebookGiftsSent(List<string> who, Reply? callback = null)
        : ServerCommand("FacebookGiftsSent", null, callback, ("who", string.Join(',', who)));

    /// <summary>
    /// Queued and kept out of batches, so each accepted gift is a request of its own and follows
    /// what was queued earlier.
    /// </summary>
    public sealed class FacebookGiftsAccept(string requestId, Reply? callback = null)
        : ServerCommand("FacebookGiftsAccept", ServerRequest.SendBehaviour.InQueue, ServerRequest.Batchability.DoNotBatch, callback, ("requestId", requestId));

    /// <summary>Asks for the same as <see cref="FacebookGiftsSync"/>: the server leaves out what it should.</summary>
    public sealed class FacebookGiftsExclude : ServerCommand
    {
        /// <summary>
        /// Creating the other command is what sends the request, so its object can be discarded.
        /// The callback belongs to that request.
        /// </summary>
        public FacebookGiftsExclude(Reply? callback = null) => _ = new FacebookGiftsSync(callback);
    }

    public sealed class MessagesOpenAttachment : ServerCommand
    {
        /// <summary>
        /// A messageId of -1 means that no message is named: the field is then left out and the
        /// form holds only additionalParameters. With a messageId of 42 the form gets messageId 42
        /// besides those parameters. The other constructors end up here, so a change to the form
        /// belongs in this one.
        /// </summary>
        public MessagesOpenAttachment(int messageId, Reply? before, Reply? after, Dictionary<string, string>? additionalParameters = null) =>
            syncRequest("MessagesOpenAttachment", before, after, messageId == -1 ? Form(additionalParameters) : Form(additionalParameters, ("messageId", messageId)));

        public MessagesOpenAttachment(int messageId, Reply? after, Dictionary<string, string>? additionalParameters = null)
            : this(messageId, null, after, additionalParameters) { }

        /// <summary>
        /// For attachments that are identified by additionalParameters alone; passes -1 so that no
        /// messageId is sent.
        /// </summary>
        public MessagesOpenAttachment(Reply? before, Reply? after, Dictionary<string, string>? additionalParameters = null)
            : this(-1, before, after, additionalParameters) { }

        /// <summary>
        /// With a single callback it is the after one, as in the constructor that takes a messageId
        /// and one callback.
        /// </summary>
        public MessagesOpenAttachment(Reply? after, Dictionary<string, string>? additionalParameters = null)
            : this(-1, null, after, additionalParameters) { }
    }
}
