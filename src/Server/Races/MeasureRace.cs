namespace GameServer;

/// <summary>Who drives in no cup reads how far its finish is for them.</summary>
sealed class MeasureRace : RoundEffect
{
    public override void Apply(RoundReport report)
    {
        if (!Race.IsDriving(Me))
            Race.Measure(Me);
    }
}
