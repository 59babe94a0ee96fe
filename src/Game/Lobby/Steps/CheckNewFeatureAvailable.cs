namespace Ridar;

/// <summary>Opens the features that the player's level allows, and tells of one that is new.</summary>
sealed class CheckNewFeatureAvailable : LobbyStep
{
    public override string Name => "checkNewFeatureAvailable";

    public override async Task Run()
    {
        while (FeatureUnlocks.Next != null)
            if (!await FeatureUnlocks.OpenNext())
                return;
        await LeadToNewFeature();
    }
}
