namespace GameServer;

/// <summary>The game looks festive to the player as long as this lasts.</summary>
sealed class HolidayThemesStart() : OccasionStart("holiday_theme")
{
    protected override void Begin(Occasion occasion)
    {
        Row theme = Me["holiday_themes"][occasion.Int("holiday_theme")];
        (theme["start_time"], theme["end_time"]) = (occasion.Start, occasion.End);
    }
}
