namespace GameServer;

/// <summary>Every card that is played fills the piñata that hangs there.</summary>
sealed class FillPinata : RoundEffect
{
    public override void Apply(RoundReport report)
    {
        foreach (Row pinata in Me["pinatas"])
            if (pinata.Int("expire_time") > report.Round.Begun && pinata.Int("claims") == 0)
                pinata.Add("cards", report.Round.Cards);
    }
}
