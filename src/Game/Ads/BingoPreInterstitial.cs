namespace Ridar;

/// <summary>Shows an advertisement before the round, where there is one.</summary>
sealed class BingoPreInterstitial : IPrecedesRound
{
    bool IPrecedesRound.IsDue => AdBreak.IsDue(Constants.AdPlacements.PreGameInterstital);

    Task IPrecedesRound.Run() => Await.Callback(static done => AdBreak.Take(Constants.AdPlacements.PreGameInterstital, done));
}
