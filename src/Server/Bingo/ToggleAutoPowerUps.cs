/*
 * Stores the request's enabled flag as 1 or 0; it doesn't flip the old value.
 */
namespace GameServer;

sealed class ToggleAutoPowerUps : Command
{
    protected override void Run() => Me.Personal["auto_power_ups"] = Flag("enabled") ? 1 : 0;
}
