/*
 * Opens waiting features one after another, then refreshes the window once; a false from OpenNext
 * ends the step without that refresh.
 */
namespace Ridar;

/// <summary>Opens the features that the player's level allows.</summary>
sealed class OpenFeatureUnlocks : PregameStep
{
    public override string Name => "openQueueFeatureUnlocks";

    public override bool IsDue => FeatureUnlocks.Next != null;

    public override async Task Run()
    {
        while (FeatureUnlocks.Next != null)
            if (!await FeatureUnlocks.OpenNext())
                return;
        Pregame.postUnlockFlow();
    }
}
