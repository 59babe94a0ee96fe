namespace Ridar;

/// <summary>Rewards that have come due since the last visit, such as the weekly gift.</summary>
sealed class CheckLoginRewardGroups : PlayerStep
{
    public override string Name => "checkLoginRewardGroups";
    public override string After => "checkForDailyLoginReward";
    public override int Windows => 2;
    public override bool IsDue => Context.Get<LoginRewardGroupsSync>()?.hasDue == true;

    public override Task Run() => Context.Get<LoginRewardGroupsSync>()!.mainQueue();
}
