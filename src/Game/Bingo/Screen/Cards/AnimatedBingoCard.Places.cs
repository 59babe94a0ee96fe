using System.Numerics;

namespace Ridar;

public sealed partial class AnimatedBingoCard
{
    const float GlideTime = 0.45f;

    public void animateIn(float delay) => _face.OffsetTo(new(0, -Screen.Size.Y / Object.Scale.Y), 0.6f).From().Ease(Ease.OutBack, 1.1f).Delay(delay);

    /// <summary>Glides from where it was to where it is now.</summary>
    public void animateFrom(Vector3 place, float scale)
    {
        _face.WorldPosition = place;
        _face.OffsetTo(default, GlideTime).Ease(Ease.InOutCubic);
        _face.ScaleTo(scale / Object.Scale.X, GlideTime).From().Ease(Ease.InOutCubic);
    }
}
