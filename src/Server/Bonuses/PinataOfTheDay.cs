namespace GameServer;

/// <summary>The first piñata of the day hangs there when its players come.</summary>
sealed class PinataOfTheDay : NewDay
{
    public override void Begin(int day)
    {
        if (Me["feature_unlocks"].Find(Unlocks.PinataParty) is { } feature && feature.Int("claims") > 0 && DailyPinata.Next(Rules) is { } first)
            PinataStart.Hang(Me["pinatas"][first.Id], Rules);
    }
}
