namespace GameServer;

/// <summary>The looks have gone by themselves.</summary>
sealed class HolidayThemesEnd() : OccasionEnd("holiday_theme");
