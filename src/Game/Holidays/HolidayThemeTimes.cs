/*
 * Makes the start and end requests of holiday themes and updates the welcome picture when one
 * begins.
 */
namespace Ridar;

sealed class HolidayThemeTimes() : LiveFeature("holiday_theme", static id => new Server.HolidayThemesStart(id), static id => new Server.HolidayThemesEnd(id))
{
    public override void Began(Scheduler.ScheduledItem item, ServerRequest reply) => HolidayThemes.RememberWelcome();
}
