namespace Ridar;

/// <summary>Rewards for players whom a friend brought. Asks the server only where there are such rewards.</summary>
public static class ReferralCheck
{
    public static void Run(Action callback)
    {
        if (Game.Me == null || Game.Me.personal.getInt("attribution") != 0 || !TypeSelect.Exists("referral_rewards"))
            callback();
        else if (Config.HardwarePlatform == PublishingEngine.HardwarePlatform.WebGL)
        {
            _ = new ServerBase.ReferralsAttribution(int.TryParse(RunParameters.LaunchParam("ref"), out int friend) ? Values.Text(friend) : null);
            callback();
        }
        else
            _ = new ServerBase.AttributionReferralCheck(_ => callback());
    }
}
