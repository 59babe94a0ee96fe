namespace Ridar;

/// <summary>What the server has planned: features that start and end by its schedule.</summary>
public static partial class Scheduler
{
    static bool asked;

    static Scheduler() => Statics.OnReset(() => asked = false);

    /// <summary>Asks for the schedule once; calls back after the reply, whatever it says.</summary>
    public static void Bootstrap(Action callback)
    {
        if (asked)
        {
            callback();
            return;
        }
        asked = true;
        _ = new ServerBase.SchedulerSync(0, Helpers.settingInt("bootstrap_scheduler_foresight", 259200), _ => callback());
    }
}
