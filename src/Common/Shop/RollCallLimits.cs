namespace Common;

/// <summary>How often a roll call shows: what the game asks before it tries, and the server before it agrees.</summary>
/// <param name="rollCall">Its design row.</param>
/// <param name="seen">The player's row of it; null for who has never been where it comes up.</param>
public sealed class RollCallLimits(IDesignRow rollCall, IRuleRow? seen, int now)
{
    const int Unlimited = -1, Never = -1;

    int LastSeen => Seen("last_seen_time");
    int Attempts => Seen("attempts_current");

    /// <summary>It was shown as often as it ever will be.</summary>
    public bool IsUsedUp => seen != null && rollCall.Int("max_roll_calls") is not Unlimited and var most && Seen("seen_total") >= most;

    /// <summary>It was last shown so long ago that nothing of this holds it back any more, and neither does what it asks for.</summary>
    public bool IsForced => LastSeen != 0 && rollCall.Int("force_time") is not Never and var force && now - LastSeen >= force;

    /// <summary>It was shown only a while ago.</summary>
    public bool CoolsDown => LastSeen != 0 && rollCall.Int("cooldown_time") is > 0 and var pause && now - LastSeen <= pause;

    /// <summary>Each time it lets some occasions pass first, which the server counts.</summary>
    public bool LetsPass => seen != null && Attempts < rollCall.Int("cooldown_attempts") && (rollCall.Int("force_attempts") is var most && most < 1 || Attempts < most) &&
        (rollCall.Int("force_time") < 1 || !IsForced);

    int Seen(string column) => Values.IntOrZero(seen?.Value(column));
}
