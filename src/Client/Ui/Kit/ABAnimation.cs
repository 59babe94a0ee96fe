using System.Numerics;

namespace Ridar;

/// <summary>Pictures that fly from one place on the screen to another.</summary>
public static class ABAnimation
{
    const float Size = 92, BurstTime = 0.3f;

    /// <summary>
    /// Copies of a picture burst out around the start, light up, and fly on in a curve to the target, one after the other.
    /// Each is gone when it has arrived.
    /// </summary>
    /// <param name="art">What data says of a picture.</param>
    /// <param name="duration">Of the flight of each, in seconds.</param>
    /// <param name="interval">Between one and the next.</param>
    /// <param name="endSize">Their size when they land.</param>
    /// <param name="radius">Of the circle that they burst out to.</param>
    /// <param name="onLanded">Gets the number of each, from 0.</param>
    public static Sequence BurstArc(object? art, Vector3 from, Vector3 to, int amount, float duration, float interval, float endSize, float radius,
        SceneObject parent, Action<int> onLanded)
    {
        var flights = new Sequence();
        float turn = Rng.Float(0, MathF.Tau);
        for (int i = 0; i < amount; i++)
        {
            int number = i;
            (float sin, float cos) = MathF.SinCos(turn + i * MathF.Tau / amount);
            Vector3 start = from + new Vector3(cos, sin, 0) * radius * Rng.Float(0.8f, 1.2f);
            Vector3 way = to - start, aside = new Vector3(-way.Y, way.X, 0) * (way.X < 0 ? -0.25f : 0.25f);
            SceneObject icon = new("flying", parent) { Size = new(Size) };
            icon.MoveToBack();
            icon.WorldPosition = from;
            icon.Scale = new(0.4f);
            Image image = icon.Add<Image>(static image => image.Fit = ImageFit.Inside);
            Helpers.SetContent(image, art);
            flights.Insert(0, new Sequence()
                .Append(icon.FlyTo(start, BurstTime + i * interval).Ease(Ease.OutBack))
                .Join(icon.ScaleTo(1, BurstTime).Ease(Ease.OutBack))
                .Join(image.DOFlashWhite(BurstTime))
                .Append(icon.FlyAlong([start + aside, start + way * 0.7f + aside, to], duration).Ease(Ease.InOutSine))
                .Join(icon.ScaleTo(endSize / Size, duration).Ease(Ease.InQuad))
                .Append(() =>
                {
                    icon.Destroy();
                    onLanded(number);
                }));
        }
        return flights;
    }
}
