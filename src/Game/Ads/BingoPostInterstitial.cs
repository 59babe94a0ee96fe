using System.Collections;
using static Common.Constants;

namespace Ridar;

/// <summary>Shows an advertisement after the round, where nobody has anything better to show.</summary>
sealed class BingoPostInterstitial : RoundPart
{
    protected override void Begins(BingoState.ParentState state)
    {
        if (state is BingoState.StatePostInterstitial && !IsMoment && AdBreak.IsDue(AdPlacements.PostGameInterstital))
            Run(Take(state, state.addThread()));
    }

    static IEnumerator Take(BingoState.ParentState state, Action release)
    {
        yield return Wait.EndOfFrame; // everybody has been asked by now
        if (state.isHeldByOthers)
            release();
        else
            AdBreak.Take(AdPlacements.PostGameInterstital, release);
    }

    /// <summary>The round has brought the player to a level or to the end of an episode, and the joy about it goes on in the lobby.</summary>
    bool IsMoment => Info.bingoRoomExchange.parent is { exchange.exchangesId: ExchangeIds.Episodes } episode && episode.isExchangeable() ||
        BingoGameInfo.playerBalancesBeforeGameEnd is { playerLevelProgress: < 1 } &&
        Ridar.PayoutsMilestones.Get(Constants.PayoutsMilestones.PlayerLevel).nextUnclaimedMilestone is { claimable: true };
}
