namespace Ridar;

/// <summary>Opens the features that the player's level allows.</summary>
sealed class CheckNewFeatureAvailable : LobbyStep
{
    public override string Name => "checkNewFeatureAvailable";

    public override async Task Run()
    {
        while (FeatureUnlocks.Next != null)
            if (!await FeatureUnlocks.OpenNext())
                return;
    }
}
