/*
 * Stores the player's choices about the round under Me.Personal, each as 1 or 0 according to the
 * flag that the game sends.
 */
namespace GameServer;

sealed class ToggleFourCardLayout : Command
{
    protected override void Run() => Me.Personal["four_card_layout"] = Flag("enabled") ? 1 : 0;
}

sealed class ToggleAutoPowerUps : Command
{
    protected override void Run() => Me.Personal["auto_power_ups"] = Flag("enabled") ? 1 : 0;
}

sealed class BingoSetFastForwardSetting : Command
{
    protected override void Run() => Me.Personal["fast_forward"] = Flag("fast_forward") ? 1 : 0;
}
