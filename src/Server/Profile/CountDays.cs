namespace GameServer;

/// <summary>On how many days the player has played.</summary>
sealed class CountDays : RoundEffect
{
    public override void Apply(RoundReport report)
    {
        Row days = Me["stats"]["days"];
        if (days.Int("last") == Now / Seconds.Day)
            return;
        days["last"] = Now / Seconds.Day;
        Count("days");
    }
}
