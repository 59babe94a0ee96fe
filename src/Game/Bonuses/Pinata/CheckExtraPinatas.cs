namespace Ridar;

/// <summary>Piñatas that were won and left.</summary>
sealed class CheckExtraPinatas : PlayerStep
{
    public override string Name => "checkExtraPinatas";
    public override int Windows => 2;
    public override bool IsDue => News != null;
    public override string? News => ModalPinataReward.Left;

    public override Task Run() => ModalPinataReward.Make();
}
