namespace Ridar;

/// <summary>The first visit of a day brings the next reward of the calendar. It is for this day only.</summary>
sealed class CheckForDailyLoginReward : PlayerStep
{
    public override string Name => "checkForDailyLoginReward";
    public override bool Keeps => false;
    public override int Reserved => IsDue ? 1 : 0;
    public override bool IsDue => PayoutsTimed.Get(Constants.PayoutsTimed.DailyLoginReward).claimable &&
        Helpers.IsFeatureUnlockClaimed(Constants.ExchangeNodeIds.FeatureUnlocks.DailyReward);

    public override Task Run() => ModalDailyLogin.Make();
}
