/*
 * Once no tutorial is active, hands a non-empty launch code to ZEMBDeepLink.Lead by itself,
 * leaving the launch's other parameters out.
 */
namespace Ridar;

/// <summary>A link that was followed may bring a code.</summary>
sealed class CheckForBonusCodes : LobbyStep
{
    public override string Name => "launchParams";
    public override bool IsDue => ZEMBTutorials.ActiveTutorial == null && RunParameters.LaunchParam(ZEMBDeepLink.BonusCodeDeepLinkKey) is { Length: > 0 };

    public override Task Run() => ZEMBDeepLink.Lead(new() { [ZEMBDeepLink.BonusCodeDeepLinkKey] = RunParameters.LaunchParam(ZEMBDeepLink.BonusCodeDeepLinkKey) });
}
