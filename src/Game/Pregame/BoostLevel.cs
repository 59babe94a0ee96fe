namespace Ridar;

/// <summary>How one boost level looks and sounds where it is chosen.</summary>
public sealed class BoostLevel
{
    [Field] int _boostLevel;

    /// <summary>Heard when it is reached from below, and from above.</summary>
    [Field] Sound? _goingUpAudio, _goingDownAudio;

    /// <summary>Its place on the scale.</summary>
    [Field] Group _boostBarCanvasGroup;

    /// <summary>Animations of the treasure: for who comes from above, and from below.</summary>
    [Field] string _idleAnimation, _swapAnimation;

    public int boostLevel => _boostLevel;
    public Group boostBarCanvasGroup => _boostBarCanvasGroup;

    public Sound? Audio(bool goingUp) => goingUp ? _goingUpAudio : _goingDownAudio;

    public string Animation(bool goingUp) => goingUp ? _swapAnimation : _idleAnimation;
}
