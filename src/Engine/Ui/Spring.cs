namespace Engine;

/// <summary>Pulls a moving value to a place as fast as it can without swinging, whatever the length of the frames.</summary>
static class Spring
{
    public static void Pull(ref float at, ref float speed, float to, float strength, float seconds)
    {
        float away = at - to, push = speed + strength * away, left = MathF.Exp(-strength * seconds);
        at = to + (away + push * seconds) * left;
        speed = (speed - strength * push * seconds) * left;
        if (MathF.Abs(at - to) < 0.5f && MathF.Abs(speed) < 5)
        {
            at = to;
            speed = 0;
        }
    }
}
