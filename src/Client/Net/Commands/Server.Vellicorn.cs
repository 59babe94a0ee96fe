/*
 * Fetches and changes the player's Vellicorn profile and collects its bonus. Plain requests go
 * through the ServerCommand constructor, while the upload builds its own form because it may carry
 * a file.
 */
namespace Ridar;

public partial class Server
{
    public sealed class VellicornInfo(Reply? before = null, Reply? after = null) : ServerCommand("VellicornInfo", before, after);

    public sealed class VellicornCollectBonus(Reply? before = null, Reply? after = null) : ServerCommand("VellicornCollectBonus", before, after);

    /// <summary>
    /// The request name ends in Dismissed although the class name doesn't.
    /// </summary>
    public sealed class VellicornProfileDismiss(Reply? after = null) : ServerCommand("VellicornProfileDismissed", null, after);

    public sealed class VellicornProfileUpload : ServerCommand
    {
        /// <summary>The callback runs before the reply's instructions are applied, so it still sees the old profile.</summary>
        public VellicornProfileUpload(string name, Reply? callback = null) : this(null, name, callback) { }

        /// <summary>
        /// Null avatarData sends hasAvatar as false and attaches no file, which is how the
        /// name-only constructor arrives here. Otherwise the bytes are attached under "avatar".
        /// </summary>
        public VellicornProfileUpload(byte[]? avatarData, string name, Reply? callback = null) =>
            softSyncRequest("VellicornProfileUpload", callback, null, Form(null, ("name", name), ("hasAvatar", avatarData != null)), true,
                ServerRequest.SendBehaviour.Immediate, ServerRequest.Batchability.DoNotBatch, avatarData == null ? null : new() { ["avatar"] = avatarData });
    }
}
