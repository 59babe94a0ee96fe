namespace GameServer;

/// <summary>The player's first sign on a new day brings new missions. A round that began the day before still counts for the old ones.</summary>
sealed class MissionDay : NewDay
{
    public override void Begin(int day)
    {
        if (!Round.IsOn(Me))
            new MissionBook(Call).Turn();
    }

    sealed class TurnAfterRound : RoundEffect
    {
        public override void After(RoundReport report) => new MissionBook(Call).Turn();
    }
}
