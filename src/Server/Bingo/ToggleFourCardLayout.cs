/*
 * Stores what enabled says, 1 or 0, whatever four_card_layout was before.
 */
namespace GameServer;

sealed class ToggleFourCardLayout : Command
{
    protected override void Run() => Me.Personal["four_card_layout"] = Flag("enabled") ? 1 : 0;
}
