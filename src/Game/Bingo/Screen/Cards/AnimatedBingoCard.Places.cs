using System.Numerics;

namespace Ridar;

public sealed partial class AnimatedBingoCard
{
    public const float GlideTime = 0.45f;

    /// <summary>Comes up from below.</summary>
    public Sequence animateIn(float seconds) => new Sequence().Owner(this)
        .Append(Object.OffsetTo(new(0, -Screen.Size.Y / Object.WorldScale.Y), seconds).From().Ease(Ease.OutBack, 1.1f));

    /// <summary>Glides from where it was to where it is now.</summary>
    public void animateFrom(Vector3 place, float scale)
    {
        float now = Object.WorldScale.X / Object.Scale.X;
        Object.WorldPosition = place;
        Object.OffsetTo(default, GlideTime).Ease(Ease.InOutCubic);
        Object.ScaleTo(scale / now, GlideTime).From().Ease(Ease.InOutCubic);
    }
}
