namespace GameServer;

/// <summary>On how many days the player has played.</summary>
sealed class CountDays : RoundEffect
{
    const int Day = 86400;

    public override void Apply(RoundReport report)
    {
        Row days = Me["stats"]["days"];
        if (days.Int("last") == Now / Day)
            return;
        days["last"] = Now / Day;
        Count("days");
    }
}
