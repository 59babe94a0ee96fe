namespace Ridar;

/// <summary>Rewards for players whom a friend brought. Asks the server only where there are such rewards.</summary>
public static class ReferralCheck
{
    public static void Run(Action callback)
    {
        if (Game.Me == null || Game.Me.personal.getString("attribution") is not ("" or "0") || !TypeSelect.Exists("referral_rewards"))
            callback();
        else
            _ = new ServerBase.AttributionReferralCheck(_ => callback());
    }
}
