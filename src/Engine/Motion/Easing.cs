namespace Engine;

/// <summary>The easing functions: from 0 at 0 to 1 at 1.</summary>
public static class Easing
{
    /// <param name="overshoot">
    /// For Back how far it goes past the end (usually 1.7, a tenth of the way), for Elastic how wide it swings (usually 1).
    /// </param>
    /// <param name="period">For Elastic the length of one swing, as a part of the whole time (usually 0.3).</param>
    public static float At(this Ease ease, float t, float? overshoot = null, float? period = null)
    {
        if (t <= 0)
            return 0;
        if (t >= 1)
            return 1;
        if (ease == Ease.Linear)
            return t;
        // The others come in threes: in, out, and both halves after each other.
        int kind = ((int)ease - 1) / 3;
        return (((int)ease - 1) % 3) switch
        {
            0 => In(kind, t, overshoot, period, 1),
            1 => 1 - In(kind, 1 - t, overshoot, period, 1),
            _ when t < 0.5f => In(kind, t * 2, overshoot, period, 1.5f) / 2,
            _ => 1 - In(kind, 2 - t * 2, overshoot, period, 1.5f) / 2,
        };
    }

    // Half the time for each half would make Back and Elastic look hasty, so they stretch a little.
    static float In(int kind, float t, float? overshoot, float? period, float stretch) => kind switch
    {
        0 => 1 - MathF.Cos(t * MathF.PI / 2),
        1 => t * t,
        2 => t * t * t,
        3 => t * t * t * t,
        4 => t * t * t * t * t,
        5 => MathF.Pow(2, 10 * (t - 1)) - (1 - t) / 1024, // touches 0 at 0
        6 => 1 - MathF.Sqrt(1 - t * t),
        7 => InBack(t, (overshoot ?? 1.70158f) * stretch),
        8 => InElastic(t, MathF.Max(1, overshoot ?? 1), (period ?? 0.3f) * stretch),
        _ => 1 - OutBounce(1 - t),
    };

    static float InBack(float t, float overshoot) => t * t * ((overshoot + 1) * t - overshoot);

    static float InElastic(float t, float width, float period)
    {
        float shift = period / MathF.Tau * MathF.Asin(1 / width);
        return -width * MathF.Pow(2, 10 * (t - 1)) * MathF.Sin((t - 1 - shift) * MathF.Tau / period);
    }

    static float OutBounce(float t)
    {
        const float fall = 7.5625f, unit = 1 / 2.75f;
        return t switch
        {
            < unit => fall * t * t,
            < 2 * unit => fall * (t -= 1.5f * unit) * t + 0.75f,
            < 2.5f * unit => fall * (t -= 2.25f * unit) * t + 0.9375f,
            _ => fall * (t -= 2.625f * unit) * t + 0.984375f,
        };
    }
}
