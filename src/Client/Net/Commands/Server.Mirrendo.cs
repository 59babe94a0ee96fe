/*
 * Declares the Mirrendo commands of Server that work by mirrendoId; each forwards its arguments to
 * ServerCommand, and of these MirrendoClaim alone accepts a before.
 */
namespace Ridar;

public partial class Server
{
    public sealed class MirrendoUserDataSync(int id, Reply? after = null) : ServerCommand("MirrendoUserDataSync", null, after, ("mirrendoId", id));

    public sealed class MirrendoConfirmProgress(int id, Reply? after = null)
        : ServerCommand("MirrendoConfirmProgress", null, after, ("mirrendoId", id));

    public sealed class MirrendoClaim(int mirrendoId, int streakNumber, Reply? before = null, Reply? after = null)
        : ServerCommand("MirrendoClaim", before, after, ("mirrendoId", mirrendoId), ("streak", streakNumber));

    /// <summary>
    /// The command name is MirrendoEducationSeen, not the class name, so search for both when
    /// tracing it.
    /// </summary>
    public sealed class MirrendoSeen(int id, Reply? after = null) : ServerCommand("MirrendoEducationSeen", null, after, ("mirrendoId", id));

    public sealed class MirrendoLaunchSeen(int id, Reply? after = null) : ServerCommand("MirrendoLaunchSeen", null, after, ("mirrendoId", id));
}
