namespace Ridar;

/// <summary>An advertisement around a round. None comes into a lesson, or before a player who has opened a link and waits for what it names.</summary>
static class AdBreak
{
    public static bool IsDue(int placement) =>
        ZEMBTutorials.ActiveTutorial == null && DeepLinkManager.Instance?.isWaiting != true && AdPlayer.IsReady && AdPlayer.IsAdPlacementAvaliable(placement);

    /// <param name="then">The player is back, however it went.</param>
    public static void Take(int placement, Action then) => AdPlayer.GetPlacement(placement)!.play(_ => then());
}
