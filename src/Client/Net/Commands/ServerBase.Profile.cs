/*
 * Commands that tell the server about the player's profile (ratings, name, picture,
 * customizations, e-mail consent, contact data) and that look up or report other players. A nested
 * class names a server command, pairs its arguments with form keys and leaves the sending to
 * ServerCommand. The two reply slots after the command name are before and after; the callbacks
 * here take the after slot, with null in the other. GetPlayerCard is the one class that does work
 * of its own between the reply and the callback.
 */
namespace Ridar;

public partial class ServerBase
{
    public sealed class RatingStateUpdate(int state, int rating, Reply? callback = null)
        : ServerCommand("RatingStateUpdate", null, callback, ("state", state), ("rating", rating));

    public sealed class PERatingMade(int rating, Reply? callback = null) : ServerCommand("PERatingMade", null, callback, ("rating", rating));

    public sealed class PERatingSaveStatus : ServerCommand
    {
        /// <summary>
        /// Form gets null for its extra entries when includeWaitTime is false, so wait_time is then
        /// absent, not "0". With true it goes along as "1" beside distribution and status.
        /// </summary>
        public PERatingSaveStatus(int status, bool includeWaitTime, Reply? callback = null) => syncRequest("PERatingSaveStatus", null, callback,
            Form(includeWaitTime ? new() { ["wait_time"] = "1" } : null, ("distribution", Config.DistributionPlatform), ("status", status)));
    }

    public sealed class SetName(string name, int method, Reply? callback = null)
        : ServerCommand("SetName", null, callback, ("name", name), ("method", method));

    public sealed class CheckNameValidity(string name, Reply? callback = null) : ServerCommand("CheckNameValidity", null, callback, ("name", name));

    public sealed class SetImage(string url, int method, Reply? callback = null)
        : ServerCommand("SetImage", null, callback, ("url", url), ("method", method));

    public sealed class CustomizationEquip(int customizationId, int customizationSlotId, Reply? callback = null)
        : ServerCommand("CustomizationEquip", null, callback, ("customizationId", customizationId), ("customizationSlotId", customizationSlotId));

    public sealed class CustomizationUnlock(int customizationId, Reply? callback = null)
        : ServerCommand("CustomizationUnlock", null, callback, ("customizationId", customizationId));

    public sealed class CustomizationSetValue(int customizationId, string key, string value, Reply? callback = null)
        : ServerCommand("CustomizationSetValue", null, callback, ("customizationId", customizationId), ("key", key), ("value", value));

    /// <summary>What everybody may see of a player, and, where that is wanted, their picture before it is shown.</summary>
    public sealed class GetPlayerCard(string userId, int isFacebook, Reply? callback, bool preloadImage)
        : ServerCommand("GetPlayerCard", null, request =>
        {
            /// <summary>
            /// The id is taken from the reply, not from the userId argument, and finds the User
            /// whose picture is loaded. A reply without a parsed body or without a userid entry
            /// skips this step.
            /// </summary>
            if (preloadImage && request.parsed?.GetValueOrDefault("userid") is { } id)
                RemoteImageLoader.Preload(Helpers.imageURL(VexmorAuthorityServer.Singleton.get<User>(Values.Text(id))));
            /// <summary>
            /// Runs with or without the preload, and after Preload has been called, so a callback
            /// that shows the card comes second.
            /// </summary>
            callback?.Invoke(request);
        }, ("userId", userId), ("isFacebook", isFacebook));

    public sealed class UserSearch(string query, int results, Reply? callback = null)
        : ServerCommand("UserSearch", null, callback, ("query", query), ("results", results));

    /// <summary>
    /// The form keys differ from the parameter names: otherId goes as otherUser and reason as
    /// messageReason. Renaming a parameter leaves the request as it is, but editing a key changes
    /// what the server receives.
    /// </summary>
    public sealed class UserReport(string otherId, string gameName, string reason, Reply? callback = null)
        : ServerCommand("UserReport", null, callback, ("otherUser", otherId), ("gameName", gameName), ("messageReason", reason));

    public sealed class OptInEmail(Reply? callback = null) : ServerCommand("OptInEmail", null, callback);

    public sealed class OptInConfirmation(string email, Reply? callback = null)
        : ServerCommand("OptInConfirmation", null, callback, ("email", email));

    public sealed class OptInReward(Reply? callback = null) : ServerCommand("OptInReward", null, callback);

    public sealed class EmailGameLink(string email, Reply? callback = null) : ServerCommand("EmailGameLink", null, callback, ("email", email));

    /// <summary>
    /// The language is no argument: it is read from Localizations2 while the command is
    /// constructed, so a player who switches language later needs a new command to report it.
    /// </summary>
    public sealed class SetContactInfo(string email, string firstName, string lastName, int method, Reply? callback = null)
        : ServerCommand("SetContactInfo", null, callback, ("email", email), ("first_name", firstName), ("last_name", lastName),
            ("language", Localizations2.MyLanguageCode()), ("method", method));

    public sealed class AvatarUpload : ServerCommand
    {
        /// <summary>
        /// The bytes go through Upload instead of the form that the other commands here fill, so
        /// there are no keys to pair with values.
        /// </summary>
        public AvatarUpload(byte[] data, Reply? callback = null) => Upload("AvatarUpload", data, callback);
    }
}
