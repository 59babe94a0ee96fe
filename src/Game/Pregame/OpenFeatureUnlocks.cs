namespace Ridar;

/// <summary>Opens the next feature that the player's level allows, and tells of one that is open already.</summary>
sealed class OpenFeatureUnlocks : PregameStep
{
    public override string Name => "openQueueFeatureUnlocks";

    public override bool IsDue => FeatureUnlocks.Next != null || Pregame.hasFeatureToShow;

    public override async Task Run()
    {
        if (FeatureUnlocks.Next == null || await FeatureUnlocks.OpenNext())
            Pregame.postUnlockFlow();
    }
}
