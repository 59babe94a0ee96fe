/*
 * Keeps the round's state waiting while an advertisement plays; without an available placement no
 * thread is added and the state isn't held.
 */
namespace Ridar;

/// <summary>Shows an advertisement after the round, where there is one.</summary>
public sealed class BingoPostInterstitial : Component
{
    protected override void OnCreate() => Get<BingoState>()!.onSetStateThreads += handleSetStateThreads;

    void handleSetStateThreads()
    {
        if (Get<BingoState>()!.state is not BingoState.StatePostInterstitial state ||
            AdPlayer.GetPlacement(Constants.AdPlacements.PostGameInterstital) is not { } placement || !placement.isAvailable())
            return;
        // Taken before playing, so that an immediate callback has something to release.
        Action release = state.addThread();
        placement.play(_ => release());
    }
}
