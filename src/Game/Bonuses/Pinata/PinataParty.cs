namespace Ridar;

public static class PinataParty
{
    /// <summary>Hangs up the first piñata when the party opens to the player. The callback comes in any case.</summary>
    public static async void InitializePinataParty(Action callback)
    {
        if (Helpers.settingInt("tutorial_pinata_party_id") is var first && DailyPinata.Next(RuleWorld.Instance)?.Id == first)
            await new Server.PinataForceStart(first);
        callback();
    }
}
