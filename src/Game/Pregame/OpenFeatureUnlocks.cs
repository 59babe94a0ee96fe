namespace Ridar;

/// <summary>Opens the next feature that the player's level allows.</summary>
sealed class OpenFeatureUnlocks : PregameStep
{
    public override string Name => "openQueueFeatureUnlocks";

    public override bool IsDue => FeatureUnlocks.Next != null;

    public override async Task Run()
    {
        if (await FeatureUnlocks.OpenNext())
            Pregame.postUnlockFlow();
    }
}
