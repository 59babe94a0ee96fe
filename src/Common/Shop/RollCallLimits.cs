namespace Common;

/// <summary>How often a roll call shows: what the game asks before it tries, and the server before it agrees.</summary>
/// <param name="rollCall">Its design row.</param>
/// <param name="seen">The player's row of it; null, or empty, for who has never seen it.</param>
public sealed class RollCallLimits(IDesignRow rollCall, IRuleRow? seen, int now)
{
    const int Unlimited = -1;

    int LastSeen => Seen("last_seen_time");
    int Attempts => Seen("attempts_current");

    /// <summary>It was shown as often as it ever will be.</summary>
    public bool IsUsedUp => seen != null && rollCall.Int("max_roll_calls") is not Unlimited and var most && Seen("seen_total") >= most;

    /// <summary>It was last shown so long ago that no pause holds it back any more.</summary>
    public bool IsForced => LastSeen != 0 && rollCall.Int("force_time") is > 0 and var force && now - LastSeen >= force;

    /// <summary>It was shown only a while ago.</summary>
    public bool CoolsDown => LastSeen != 0 && !IsForced && rollCall.Int("cooldown_time") is > 0 and var pause && now - LastSeen <= pause;

    /// <summary>After it was shown it lets some occasions pass, which the server counts.</summary>
    public bool LetsPass => (LastSeen != 0 || Attempts != 0) && !IsForced && Attempts < rollCall.Int("cooldown_attempts") &&
        (rollCall.Int("force_attempts") is var force && force < 1 || Attempts < force);

    int Seen(string column) => Values.IntOrZero(seen?.Value(column));
}
