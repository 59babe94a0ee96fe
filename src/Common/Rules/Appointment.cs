namespace Common;

/// <summary>A job that the player schedules and collects when its time is up.</summary>
public static class Appointment
{
    public static int End(IRuleRow appointment) => Int(appointment, "start_time") + Int(appointment, "duration");

    public static bool IsActive(IRuleWorld world, IDesignRow type) => type.Rule("active", world).canAfford();

    /// <summary>What the next level takes: experience of its own, or where that is null the price in "upgrade_cost".</summary>
    public static int? ExperienceForNext(IDesignRow type, IRuleRow appointment) => type.Value("upgrade_cost_self") is List<object?> { Count: >= 2 } steps
        ? Int(appointment, "level") is >= 1 and var level && level <= steps.Count ? Values.IntOrZero(steps[level - 1]) : int.MaxValue
        : null;

    /// <summary>Below its highest level, and with the experience or the means for the next one.</summary>
    public static bool CanUpgrade(IRuleWorld world, IDesignRow type, IRuleRow appointment) =>
        IsActive(world, type) && Int(appointment, "level") < type.Int("max_level") &&
        (ExperienceForNext(type, appointment) is { } needed ? Int(appointment, "xp_amount") >= needed : type.Rule("upgrade_cost", world).canAfford());

    static int Int(IRuleRow row, string column) => Values.IntOrZero(row.Value(column));
}
