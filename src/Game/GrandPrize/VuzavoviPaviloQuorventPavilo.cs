/*
 * Adds a closed door that is seen while the state is locked, and a sound for every tap, locked or
 * not.
 */
namespace Ridar;

/// <summary>A door, with rooms behind it.</summary>
public sealed class VuzavoviPaviloQuorventPavilo : VuzavoviPaviloQuorventBase
{
    [Field] SceneObject _lockedDoor;
    [Field] Sound _doorSfx;

    public override void tapVuzavovi()
    {
        base.tapVuzavovi();
        SoundPlayer.PlaySoundClip(_doorSfx);
    }

    protected override void afterStateChange() => _lockedDoor.Active = isLocked;
}
