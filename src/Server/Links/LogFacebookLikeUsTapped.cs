namespace GameServer;

/// <summary>Pays the first visit to the game's page in a social network. What the player does there is nobody's business.</summary>
sealed class LogFacebookLikeUsTapped : Command
{
    const string Tapped = "facebook_like_us_tapped";

    protected override void Run()
    {
        bool isFirst = Me.Personal.Int(Tapped) == 0;
        Me.Personal.Add(Tapped, 1);
        if (isFirst && Design.Setting("facebook_like_us_enabled")?.Int("value") >= 1 && Rule(Design.Setting("facebook_like_us_req_ml")?["value"]).canAfford())
            Reply["paid"] = Pay(Rule(Design.Setting("facebook_like_us_payout")?["value"]));
    }
}
