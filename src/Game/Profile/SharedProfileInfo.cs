/*
 * Shows the player's own name and reads it anew after each change of their default row, which
 * marks this as dirty; without a player nothing is set up.
 */
namespace Ridar;

/// <summary>The player's name, as it is now.</summary>
public sealed class SharedProfileInfo : MonoShared
{
    [Field] Text _name;

    protected override void OnCreate()
    {
        if (Game.Me == null)
            return;
        handleDirtyUpdate();
        initialize();
    }

    protected override void addListeners() => Game.Me!.defaultRow.OnFrameAfterChange += setDirtyData;

    protected override void removeListeners() => Game.Me!.defaultRow.OnFrameAfterChange -= setDirtyData;

    protected override void handleDirtyUpdate() => _name.Value = Game.Me!.name;
}
