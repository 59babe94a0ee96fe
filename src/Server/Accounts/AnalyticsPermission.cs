/*
 * Copies the request's optedOut number into the player's personal row.
 */
namespace GameServer;

sealed class AnalyticsPermission : Command
{
    protected override void Run() => Me.Personal["analytics_opted_out"] = Int("optedOut");
}
