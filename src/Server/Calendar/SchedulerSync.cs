namespace GameServer;

/// <summary>The calendar around today, as far as the game wants to know it.</summary>
sealed class SchedulerSync : Command
{
    const int Most = 60 * Seconds.Day;

    protected override void Run() =>
        Reply["schedule"] = Calendar.Between(Design["calendar"], Now - Math.Clamp(Int("hindsight"), 0, Most), Now + Math.Clamp(Int("foresight"), 0, Most))
            .Select(static object? (occasion) => new Map
            {
                ["id"] = occasion.Id, ["thread"] = occasion.Thread, ["start_time"] = occasion.Start, ["end_time"] = occasion.End,
                ["trigger"] = 0, ["type_id"] = 0, ["category"] = "", ["data"] = Json.Write(occasion.Data),
            }).ToList();
}
