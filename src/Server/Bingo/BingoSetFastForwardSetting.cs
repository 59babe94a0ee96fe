/*
 * Keeps the player's fast-forward choice as 1 or 0.
 */
namespace GameServer;

sealed class BingoSetFastForwardSetting : Command
{
    protected override void Run() => Me.Personal["fast_forward_enabled"] = Flag("fast_forward") ? 1 : 0;
}
