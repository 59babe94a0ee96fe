/*
 * Copies the template's flag to the target's Active, then continues at once.
 */
namespace Ridar;

/// <summary>Shows or hides an object.</summary>
public sealed class SetGameObjectValue : ActionItem
{
    [Field] SceneObject _target;
    [Field] bool active;

    public override void run(Action? callback = null)
    {
        _target.Active = active;
        callback?.Invoke();
    }
}
