/*
 * Shows advertisements on a loading screen when the game is opened. Begin adds the controller to
 * the scene at the start; showInteropAd() then uses the panel screen and the warm placement, while
 * testInteropenColdAd() uses the logo screen and the cold one. Both give the screen its ad before
 * they initialize it, and both close it through loadComplete.
 */
namespace Ridar;

/// <summary>Shows them behind the curtain, with a word of Ridar's.</summary>
public sealed class ZEMBInterOpenAdController : AbstractInterOpenAdController
{
    sealed class Begin : IStartsWithGame
    {
        void IStartsWithGame.Begin() => Scene.Add("InterOpenAds").Add<ZEMBInterOpenAdController>();
    }

    protected override void showInteropAd() =>
        SharedLoadingScreenController.ShowLoadingScreenPrefab(Constants.LoadingScreens.PanelLoadingScreen, openImmediate: true, static screen =>
    {
        List<string> quips = Helpers.settingListString("mascot_inter_op_quips");
        (screen as LoadingScreenPanels)?.initializePanels(playMascot: true, quips.Count > 0 ? Rng.Pick(quips) : null);
        screen.setLoadingAd(warmPlacement);
        screen.initialize(null);
    }, loadComplete: closeInteropenAd);

    static void closeInteropenAd() => SharedLoadingScreenController.CloseLoadingScreen();

    /// <summary>What a start would show, at once.</summary>
    public static void testInteropenColdAd()
    {
        // Comparing with true also covers a missing Instance, since null is not equal to true.
        if (Instance?.allowColdInterOpenAds == true && coldPlacement is { } placement && placement.isAvailable())
            SharedLoadingScreenController.ShowLoadingScreenPrefab(Helpers.GetCurrentLogoScreen(), openImmediate: true, screen =>
            {
                screen.setLoadingAd(placement);
                screen.initialize(null);
            }, loadComplete: closeInteropenAd);
    }
}
