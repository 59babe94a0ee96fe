namespace Ridar;

/// <summary>The first piñata hangs there as soon as the party opens to the player.</summary>
sealed class PinataParty : IFeatureOpened
{
    public async Task Opened(int feature)
    {
        int first = Helpers.settingInt("tutorial_pinata_party_id");
        if (feature == Constants.ExchangeNodeIds.FeatureUnlocks.PinataParty && DailyPinata.Next(RuleWorld.Instance)?.Id == first)
            await new Server.PinataForceStart(first);
    }
}
