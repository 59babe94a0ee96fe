/*
 * Makes the player's unbroken piñatas a step that is due while any are left, and breaks them in
 * ModalPinataReward.
 */
namespace Ridar;

/// <summary>Piñatas that were won and left.</summary>
sealed class CheckExtraPinatas : PlayerStep
{
    public override string Name => "checkExtraPinatas";
    public override int Windows => 2;
    public override bool IsDue => Amount > 0;
    public override int Amount => ModalPinataReward.Left;

    public override Task Run() => ModalPinataReward.Make();
}
