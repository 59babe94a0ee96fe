namespace GameServer;

/// <summary>Raises the player by one VIP level, and lets its perks last longer.</summary>
sealed class VipLevelUp : Command
{
    protected override void Run()
    {
        int points = Me["currencies"][VipLevels.Points].Int("amount");
        DesignRow next = Design["vips"].Where(level => level.Id > Me.Main.Int("vip_level")).MinBy(static level => level.Id) is { } found && found.Int("points") <= points
            ? found : throw new Refusal(ReplyCode.Refused, "the player has no higher level yet");
        Me.Main["vip_level"] = next.Id;
        Me.Main["vip_until"] = Math.Max(Me.Main.Int("vip_until"), Now) + next.Int("days") * Seconds.Day;
    }
}
