namespace Ridar;

public sealed partial class ModalBingo
{
    [Field] float _trailDuration = 0.5f;

    /// <summary>Light flies from one place of the room to another; the sequence lasts until it is there.</summary>
    /// <param name="customTrailDuration">0 is the room's own pace.</param>
    public Sequence animateTrail(SceneObject start, SceneObject target, Color colour, float customTrailDuration = 0) =>
        new Sequence().Owner(this).AppendInterval(customTrailDuration > 0 ? customTrailDuration : _trailDuration);
}
