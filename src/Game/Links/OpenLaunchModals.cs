namespace Ridar;

/// <summary>Where the player was led before the lobby was there.</summary>
sealed class OpenLaunchModals : LobbyStep
{
    public override string Name => "deepLinkModals";
    public override bool IsDue => ZEMBDeepLink.getUnresolvedLaunchModals().Count > 0;

    public override Task Run() => ZEMBDeepLink.Lead(ZEMBDeepLink.getUnresolvedLaunchModals());
}
