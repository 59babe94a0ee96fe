/*
 * Brings the kept welcome picture up to date as a lobby step.
 */
namespace Ridar;

sealed class CheckHolidayEvents : LobbyStep
{
    public override string Name => "checkHolidayEvents";

    public override Task Run()
    {
        HolidayThemes.RememberWelcome();
        return Task.CompletedTask;
    }
}
