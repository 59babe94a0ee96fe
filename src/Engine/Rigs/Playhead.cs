namespace Engine;

/// <summary>Runs along an animation and stops wherever there is something to tell.</summary>
sealed class Playhead(float length, bool loops, (float Time, string Name)[] events)
{
    /// <summary>What ends this soon after a frame ends with it, since sums of fractions miss it by a hair.</summary>
    const float Slack = 1e-4f;

    float _told = -1;

    public float Time { get; private set; }
    public bool Loops => loops;
    public bool IsDone { get; private set; }

    /// <summary>
    /// Moves on by what is left of a frame. True when it has come to an event, or, without one, to the end of the animation
    /// or of a round; then it is called again for the rest.
    /// </summary>
    public bool Go(ref float left, out string? happened)
    {
        happened = null;
        if (IsDone)
            return false;
        float to = Time + left + Slack >= length ? length : Time + left;
        foreach ((float at, string name) in events)
            if (at > _told && at <= to)
            {
                left = Math.Max(0, left - (at - Time));
                Time = _told = at;
                happened = name;
                return true;
            }
        left = Math.Max(0, left - (to - Time));
        Time = _told = to;
        if (to < length)
            return false;
        if (loops && length > 0)
            (Time, _told) = (0, -1);
        else
            IsDone = true;
        return true;
    }
}
