namespace Engine;

/// <summary>
/// What <see cref="Tween"/> and <see cref="Sequence"/> have in common; what can be said to both is in <see cref="TweenWords"/>.
/// </summary>
public interface ITween
{
    /// <summary>The one at work, or null when it is over or there never was one.</summary>
    internal RunningTween? Node { get; }
}
