namespace Engine;

/// <summary>
/// What a spring does within a piece of time to a place, seen from its goal, and to its speed. It is the exact way of a damped
/// spring, so that long frames swing no wider than short ones.
/// </summary>
readonly record struct Spring(float PlaceOfPlace, float PlaceOfSpeed, float SpeedOfPlace, float SpeedOfSpeed)
{
    /// <param name="damping">From 0, which swings for ever, to 1, which only arrives.</param>
    public static Spring During(double seconds, double frequency, double damping = 1)
    {
        double decay = Math.Exp(-damping * frequency * seconds), own = frequency * Math.Sqrt(1 - damping * damping);
        (double sin, double cos) = Math.SinCos(own * seconds);
        double side = own > 1e-6 ? sin / own : seconds;
        return new(
            (float)(decay * (cos + damping * frequency * side)), (float)(decay * side),
            (float)(-decay * frequency * frequency * side), (float)(decay * (cos - damping * frequency * side)));
    }

    /// <summary>Pulls a value to a place without swinging, and lets it rest there once it is as good as there.</summary>
    public static void Pull(ref float at, ref float speed, float to, float frequency, float seconds)
    {
        Spring spring = During(seconds, frequency);
        float away = at - to;
        at = to + away * spring.PlaceOfPlace + speed * spring.PlaceOfSpeed;
        speed = away * spring.SpeedOfPlace + speed * spring.SpeedOfSpeed;
        if (MathF.Abs(at - to) < 0.5f && MathF.Abs(speed) < 5)
            (at, speed) = (to, 0);
    }
}
