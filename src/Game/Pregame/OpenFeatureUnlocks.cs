namespace Ridar;

/// <summary>Opens the features that the player's level allows, and tells of one that is open already.</summary>
sealed class OpenFeatureUnlocks : PregameStep
{
    public override string Name => "openQueueFeatureUnlocks";

    public override bool IsDue => FeatureUnlocks.Next != null || Pregame.hasFeatureToShow;

    public override async Task Run()
    {
        while (FeatureUnlocks.Next != null)
            if (!await FeatureUnlocks.OpenNext())
                return;
        Pregame.postUnlockFlow();
    }
}
