namespace Ridar;

/// <summary>Shows an advertisement after the round, where there is one.</summary>
sealed class BingoPostInterstitial : RoundPart
{
    protected override void Begins(BingoState.ParentState state)
    {
        if (state is not BingoState.StatePostInterstitial ||
            AdPlayer.GetPlacement(Constants.AdPlacements.PostGameInterstital) is not { } placement || !placement.isAvailable())
            return;
        Action release = state.addThread();
        placement.play(_ => release());
    }
}
