/*
 * Gathers a season payout's looks into one display, while LooksFollowRewards steps aside for
 * season rewards.
 */
namespace Ridar;

/// <summary>The frame, the avatar and the piñata of a season's grand prize are shown together.</summary>
sealed class SeasonLooksFollowRewards : IFollowsRewards
{
    public int order => 15;

    public IMIRDisplay? Follow(ModalItemsReceived modal, VexmorMLNode payout, Action onComplete)
    {
        // 0 stands for a missing prize: a payout with only frame 12 gives 0 + 12 + 0 and is shown,
        // while a sum of 0 returns null.
        int avatar = First("customizations"), frame = First("frames"), pinata = First("pinatas");
        if (!modal.isSeasonReward || avatar + frame + pinata == 0 ||
            Helpers.CreatePrefab<MIRDisplaySeasonRewardsCollection>("season_looks", modal.mirDisplayParent) is not { } display)
            return null;
        display.initialize(onComplete, avatar, frame, pinata);
        return display;

        int First(string rowSet) => Values.IntOrZero(payout.tokens.OfType<VexmorMLLeafCell>().FirstOrDefault(cell => cell.rowSet == rowSet)?.rowKey);
    }
}
