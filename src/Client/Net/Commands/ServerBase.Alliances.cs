/*
 * Sends the alliance requests: finding, creating and joining one, managing its members and
 * settings, and leaving it. Most pass straight through the ServerCommand constructor with null for
 * before, so their single callback runs after the reply has been applied. Creating an alliance
 * first goes through the affordability check, and uploading an avatar goes through Upload, since
 * neither is a plain form request. Nothing is kept in the objects; the caller learns the result
 * through the callback.
 */
namespace Ridar;

public partial class ServerBase
{
    public sealed class AlliancesSync(Reply? callback = null) : ServerCommand("AlliancesSync", null, callback);

    public sealed class AlliancesCheckUpdate(Reply? callback = null) : ServerCommand("AlliancesCheckUpdate", null, callback);

    public sealed class AlliancesSearch(string query, Reply? callback = null) : ServerCommand("AlliancesSearch", null, callback, ("query", query));

    public sealed class AlliancesQuickView(string allianceId, Reply? callback = null)
        : ServerCommand("AlliancesQuickView", null, callback, ("allianceId", allianceId));

    public sealed class AlliancesCreate : ServerCommand
    {
        /// <summary>
        /// The price comes from the setting alliance_create_cost_ml. The request sits inside the
        /// lambda given to doAfford, so nothing is sent until doAfford runs it; moving syncRequest
        /// out would send the request without regard to the price. The callback belongs to the
        /// server's reply, whereas fail is handed to doAfford and never reaches the request.
        /// </summary>
        public AlliancesCreate(string name, int joinRules, string news, string description, int avatarId, int minLevel, Reply? callback, bool checkAfford, Action? fail = null) =>
            doAfford(VexmorML.Make(Helpers.settingString("alliance_create_cost_ml", "")), checkAfford, () => syncRequest("AlliancesCreate", null, callback,
                Form(null, ("name", name), ("joinRules", joinRules), ("news", news), ("description", description), ("avatarId", avatarId), ("minLevel", minLevel))), fail);
    }

    /// <summary>
    /// Takes allianceId as an int, where AlliancesQuickView takes a string, so an id from one can't
    /// be passed to the other without converting it. The passcode field is part of each join
    /// request, also for an alliance that needs none.
    /// </summary>
    public sealed class AlliancesJoin(int allianceId, string passcode, Reply? callback = null)
        : ServerCommand("AlliancesJoin", null, callback, ("allianceId", allianceId), ("passcode", passcode));

    public sealed class AlliancesKick(int userid, Reply? callback = null) : ServerCommand("AlliancesKick", null, callback, ("userid", userid));

    public sealed class AlliancesSetRank(int userid, int allianceRank, Reply? callback = null)
        : ServerCommand("AlliancesSetRank", null, callback, ("userid", userid), ("allianceRank", allianceRank));

    /// <param name="edited">The field that the player has changed. Of the others the server knows better, since somebody else may be writing too.</param>
    public sealed class AlliancesUpdateInfo(string name, string description, string descriptionPrivate, int joinRules, string edited, Reply? callback = null)
        : ServerCommand("AlliancesUpdateInfo", null, callback, ("name", name), ("description", description), ("descriptionPrivate", descriptionPrivate),
            ("joinRules", joinRules), ("edited", edited));

    public sealed class AlliancesUpdateMinLevel(int minLevel, Reply? callback = null)
        : ServerCommand("AlliancesUpdateMinLevel", null, callback, ("minLevel", minLevel));

    public sealed class AlliancesPasscodeReset(Reply? callback = null) : ServerCommand("AlliancesPasscodeReset", null, callback);

    public sealed class AlliancesAvatarSet(int allianceAvatarType, Reply? callback = null)
        : ServerCommand("AlliancesAvatarSet", null, callback, ("allianceAvatarType", allianceAvatarType));

    public sealed class AlliancesSeenNews(Reply? callback = null) : ServerCommand("AlliancesSeenNews", null, callback);

    /// <summary>
    /// Identifies the invitation by its message, not by its alliance. AlliancesGlobalInviteAccept
    /// takes the alliance id instead, so the two numbers must not be mixed up.
    /// </summary>
    public sealed class AlliancesInviteAccept(int messageId, Reply? callback = null)
        : ServerCommand("AlliancesInviteAccept", null, callback, ("messageId", messageId));

    /// <summary>
    /// The form field is userid in lower case, as in AlliancesKick and AlliancesSetRank, although
    /// the parameter is userId.
    /// </summary>
    public sealed class AlliancesInviteCancel(int userId, Reply? callback = null)
        : ServerCommand("AlliancesInviteCancel", null, callback, ("userid", userId));

    public sealed class AlliancesInviteToggle(int toggle, Reply? callback = null)
        : ServerCommand("AlliancesInviteToggle", null, callback, ("toggle", toggle));

    public sealed class AlliancesGlobalInvite(Reply? callback = null) : ServerCommand("AlliancesGlobalInvite", null, callback);

    public sealed class AlliancesGlobalInviteAccept(int allianceId, Reply? callback = null)
        : ServerCommand("AlliancesGlobalInviteAccept", null, callback, ("allianceId", allianceId));

    public sealed class AlliancesRecruitUserSearch(string query, int results, Reply? callback = null)
        : ServerCommand("AlliancesRecruitUserSearch", null, callback, ("query", query), ("results", results));

    public sealed class AlliancesFillMinRanks(Reply? callback = null) : ServerCommand("AlliancesFillMinRanks", null, callback);

    /// <summary>
    /// Hands over the list itself under userIds and leaves turning it into form text to the base
    /// class, so don't join it beforehand.
    /// </summary>
    public sealed class AlliancesKickAuto(List<string> who, Reply? callback = null)
        : ServerCommand("AlliancesKickAuto", null, callback, ("userIds", who));

    public sealed class AlliancesTimedAutoPromote(Reply? callback = null) : ServerCommand("AlliancesTimedAutoPromote", null, callback);

    public sealed class AlliancesIdleDemote(Reply? callback = null) : ServerCommand("AlliancesIdleDemote", null, callback);

    /// <summary>
    /// The one command here that offers a before callback, for work that still needs the alliance
    /// as it was. It stands second in the parameter list, so a lone positional callback runs as
    /// after.
    /// </summary>
    public sealed class AlliancesLeave(Reply? after = null, Reply? before = null) : ServerCommand("AlliancesLeave", before, after);

    /// <summary>
    /// Reads who.id while the arguments for the base constructor are built, so who must not be
    /// null.
    /// </summary>
    public sealed class AlliancesInvite(User who, Reply? callback = null) : ServerCommand("AlliancesInvite", null, callback, ("whoId", who.id));

    public sealed class AlliancesAvatarUpload : ServerCommand
    {
        public AlliancesAvatarUpload(byte[] data, Reply? callback = null) => Upload("AlliancesAvatarUpload", data, callback);
    }
}
