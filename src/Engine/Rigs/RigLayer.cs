namespace Engine;

/// <summary>One animation after the other, each fading in over those before it.</summary>
sealed class RigLayer
{
    sealed class Part(RigAnimation? animation, bool loops, float mix)
    {
        public readonly RigAnimation? Animation = animation;
        public readonly bool Loops = loops;
        public readonly float Mix = mix;
        public float Time, Share, ToldUntil = -1;
        public bool IsDone;
    }

    readonly List<Part> parts = [];
    readonly Queue<Part> waiting = [];

    public bool IsEmpty => parts.Count == 0;

    /// <summary>What plays now, or stands still at its end.</summary>
    public RigAnimation? Animation => parts.Count > 0 ? parts[^1].Animation : null;

    public bool Loops => parts.Count > 0 && parts[^1].Loops;

    public bool IsDone => parts.Count == 0 || parts[^1].IsDone;

    /// <summary>Null fades to what the layers below show.</summary>
    public void Play(RigAnimation? animation, bool loops, float mix)
    {
        waiting.Clear();
        Begin(new(animation, loops, mix));
    }

    public void Queue(RigAnimation? animation, bool loops, float mix)
    {
        if (IsDone && waiting.Count == 0)
            Begin(new(animation, loops, mix));
        else
            waiting.Enqueue(new(animation, loops, mix));
    }

    void Begin(Part part)
    {
        if (part.Mix <= 0)
            parts.Clear();
        part.Share = part.Mix <= 0 ? 1 : 0;
        parts.Add(part);
    }

    public void Clear()
    {
        parts.Clear();
        waiting.Clear();
    }

    public void Advance(float seconds, RigPlayer player)
    {
        if (parts.Count == 0)
            return;
        for (int i = 0; i < parts.Count; i++)
            if (parts[i] is { Share: < 1 } part)
                part.Share = Math.Min(1, part.Share + seconds / part.Mix);
        int covered = parts.FindLastIndex(static p => p.Share >= 1);
        if (covered > 0)
            parts.RemoveRange(0, covered);
        for (int i = 0; i < parts.Count - 1; i++)
            Drift(parts[i], seconds);
        Go(parts[^1], seconds, player);
    }

    /// <summary>What is fading out moves on without telling anybody.</summary>
    static void Drift(Part part, float seconds)
    {
        if (part.Animation is { Length: > 0 and var length })
            part.Time = part.Loops ? (part.Time + seconds) % length : Math.Min(part.Time + seconds, length);
    }

    void Go(Part part, float left, RigPlayer player)
    {
        while (!part.IsDone)
        {
            float length = part.Animation?.Length ?? 0, to = Math.Min(part.Time + left, length);
            left -= to - part.Time;
            part.Time = to;
            if (!TellEvents(part, player) || to < length)
                return;
            bool goesOn = part.Loops && length > 0;
            part.IsDone = !goesOn;
            if (part.Animation != null)
                player.TellCompleted(part.Animation.Name);
            if (parts.Count == 0 || parts[^1] != part)
                return;
            if (waiting.TryDequeue(out Part? next))
                Begin(part = next);
            else if (goesOn)
                (part.Time, part.ToldUntil) = (0, -1);
        }
    }

    /// <summary>False when an event has started something else.</summary>
    bool TellEvents(Part part, RigPlayer player)
    {
        if (part.Animation == null)
            return true;
        float from = part.ToldUntil;
        part.ToldUntil = part.Time;
        foreach ((float time, string name) in part.Animation.Events)
            if (time > from && time <= part.Time)
            {
                player.TellEvent(name);
                if (parts.Count == 0 || parts[^1] != part)
                    return false;
            }
        return true;
    }

    /// <param name="under">Two more to work with.</param>
    public void Apply(RigPose pose, RigPose under, RigPose own)
    {
        if (parts.Count == 0)
            return;
        if (parts is [{ Share: >= 1, Animation: { } animation } only])
        {
            pose.Apply(animation, only.Time);
            return;
        }
        under.Set(pose);
        foreach (Part part in parts)
        {
            own.Set(under);
            if (part.Animation != null)
                own.Apply(part.Animation, part.Time);
            pose.Blend(own, part.Share);
        }
    }
}
