namespace GameServer;

/// <summary>On how many days the player was here.</summary>
sealed class CountDays : NewDay
{
    public override void Begin(int day) => Count("days");
}
