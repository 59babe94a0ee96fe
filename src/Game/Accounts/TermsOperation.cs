using Operation = Ridar.BootStrap.BootStrapLayer.Operation;

namespace Ridar;

/// <summary>Where the settings want it, nothing else starts before the player has accepted the terms.</summary>
sealed class TermsOperation : StartOperation
{
    public override Operation Operation => Operation.BootstrapTOS;
    public override bool IsDue => Helpers.settingBool("use_boostrap_tos");
    public override bool WaitsForPlayer => true;

    public override async Task Run()
    {
        await Await.Callback(Localizations2.Initialize);
        await Await.Callback(Helpers.CheckTOS);
    }
}
