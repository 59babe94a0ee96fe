namespace Ridar;

/// <summary>Tells the server, at most once an hour, when players come to where there is little left for them to do.</summary>
public sealed class ContentAlarms : Component
{
    const int Hour = 3600;

    protected override void Start()
    {
        if (Game.Me is not { } me || me.isDev() || !AnalyticsManager.IsAllowed || me.personal.getInt("last_content_alarm") >= ServerTime.Now - Hour)
            return;
        foreach (TypeRow alarm in TypeSelect.Select("content_alarms")?.rows ?? [])
            if (alarm.getInt("active") != 0 && alarm.getVXM("ml").canAfford())
                _ = new ServerBase.ContentAlarm(alarm.id);
    }
}
