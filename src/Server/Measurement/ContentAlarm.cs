namespace GameServer;

/// <summary>There is little left for the player to do. Whoever looks after the game reads it in the log.</summary>
sealed class ContentAlarm : MeasuringCommand
{
    protected override void Measure()
    {
        DesignRow alarm = Find("content_alarms", Int("contentAlarmType"));
        if (alarm.Int("active") == 0)
            Refuse("nobody wants to know");
        Check(alarm["ml"]);
        Me.Personal["last_content_alarm"] = Now;
        World.Log($"Player {Me.Id} runs out of things to do: {alarm.Text("name")}.");
    }
}
