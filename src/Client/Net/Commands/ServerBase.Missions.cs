/*
 * Syncs, unlocks, claims and exchanges missions and records how far the player is in the
 * tutorials. Simple requests use the ServerCommand constructor, and those that accept
 * additionalParameters build their form themselves and call syncRequest. Tutorial starts, steps
 * and flags are sent at once and unbatched, so they don't wait for other requests. The developer
 * command checks the player's record first and may send nothing.
 */
namespace Ridar;

public partial class ServerBase
{
    public sealed class MissionsSync(Reply? callback = null) : ServerCommand("MissionsSync", null, callback);

    /// <summary>
    /// The request name is MissionsCleanUp, with an s that the class name lacks.
    /// </summary>
    public sealed class MissionCleanUp(Reply? callback = null) : ServerCommand("MissionsCleanUp", null, callback);

    public sealed class MissionsUnlock(int missionId, int startTime, Reply? callback = null)
        : ServerCommand("MissionsUnlock", null, callback, ("missionId", missionId), ("startTime", startTime));

    public sealed class TutorialStart(string tutorial, string key, Reply? callback = null)
        : ServerCommand("TutorialStart", ServerRequest.SendBehaviour.Immediate, ServerRequest.Batchability.DoNotBatch, callback, ("tutorial", tutorial), ("key", key));

    public sealed class TutorialStep(string tutorial, int step, int variant, Reply? callback = null)
        : ServerCommand("TutorialStep", ServerRequest.SendBehaviour.Immediate, ServerRequest.Batchability.DoNotBatch, callback,
            ("tutorial", tutorial), ("step", step), ("variant", variant));

    /// <summary>
    /// Leaves the sending to the base class's defaults, while the other tutorial commands ask for
    /// Immediate and DoNotBatch.
    /// </summary>
    public sealed class TutorialSeen2(string tutorial, string key, Reply? callback = null)
        : ServerCommand("TutorialSeen2", null, callback, ("tutorial", tutorial), ("key", key));

    public sealed class TutorialSetFlag(string tutorialKey, string flag, string value, Reply? callback = null)
        : ServerCommand("TutorialSetFlag", ServerRequest.SendBehaviour.Immediate, ServerRequest.Batchability.DoNotBatch, callback,
            ("tutorialKey", tutorialKey), ("flag", flag), ("value", value));

    /// <summary>
    /// Not sealed, unlike its neighbours, so it can be derived from; a subclass sends the claim
    /// simply by calling this constructor.
    /// </summary>
    public class MissionsClaim : ServerCommand
    {
        /// <summary>
        /// Form combines additionalParameters with missionType; null stands for no extra fields.
        /// </summary>
        public MissionsClaim(int missionType, Reply? callback = null, Dictionary<string, string>? additionalParameters = null) =>
            syncRequest("MissionsClaim", null, callback, Form(additionalParameters, ("missionType", missionType)));
    }

    public sealed class MissionExchange : ServerCommand
    {
        /// <summary>
        /// Sends a missionId where MissionsClaim sends a missionType, under the request name
        /// MissionsExchange.
        /// </summary>
        public MissionExchange(int missionId, Reply? callback = null, Dictionary<string, string>? additionalParameters = null) =>
            syncRequest("MissionsExchange", null, callback, Form(additionalParameters, ("missionId", missionId)));
    }

    /// <summary>For developers who switched it on; for everybody else nothing is sent and nobody is called back.</summary>
    public sealed class MissionsDevSetProgressFull : ServerCommand
    {
        public MissionsDevSetProgressFull(int missionType, Reply? callback = null)
        {
            // The pattern fails when Game.Me is null, so the later checks can use me freely. Both
            // isDev and a dev_bingo_pass other than 0 are required. Since the callback may never
            // run, callers must not wait for it.
            if (Game.Me is { } me && me.isDev() && me.getInt("dev_bingo_pass") != 0)
                syncRequest("MissionsDevSetProgressFull", null, callback, Form(null, ("missionType", missionType)));
        }
    }
}
