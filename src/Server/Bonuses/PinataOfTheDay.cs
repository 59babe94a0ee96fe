namespace GameServer;

/// <summary>The first piñata of the day hangs there when its players come.</summary>
sealed class PinataOfTheDay : NewDay
{
    const int PartyFeature = 9;

    public override void Begin(int day)
    {
        if (Me["feature_unlocks"].Find(PartyFeature) is { } feature && feature.Int("claims") > 0 && DailyPinata.Next(Rules) is { } first)
            PinataStart.Hang(Me["pinatas"][first.Id], Rules);
    }
}
