namespace Engine;

/// <summary>One animation after the other, each fading in over those before it.</summary>
sealed class RigLayer(bool isLowest)
{
    sealed class Part(RigAnimation? animation, bool loops, float mix)
    {
        public readonly RigAnimation? Animation = animation;
        public readonly Playhead Head = new(animation?.Length ?? 0, loops, animation?.Events ?? []);
        public readonly float Mix = mix;
        public float Share;
    }

    readonly List<Part> _parts = [];
    readonly Queue<Part> _waiting = [];

    /// <summary>What plays now, or stands still at its end.</summary>
    public RigAnimation? Animation => _parts.Count > 0 ? _parts[^1].Animation : null;

    public bool Loops => _parts.Count > 0 && _parts[^1].Head.Loops;

    /// <summary>The loop that runs, or that follows what plays now.</summary>
    public RigAnimation? Loop => Loops ? Animation : _waiting.LastOrDefault(static part => part.Head.Loops)?.Animation;

    public bool IsDone => _parts.Count == 0 || _parts[^1].Head.IsDone;

    /// <summary>Null fades to what the layers below show.</summary>
    public void Play(RigAnimation? animation, bool loops, float mix)
    {
        _waiting.Clear();
        Begin(new(animation, loops, mix));
    }

    public void Queue(RigAnimation? animation, bool loops, float mix)
    {
        if (IsDone && _waiting.Count == 0)
            Begin(new(animation, loops, mix));
        else
            _waiting.Enqueue(new(animation, loops, mix));
    }

    void Begin(Part part)
    {
        // The very first one has nothing to fade from.
        bool atOnce = part.Mix <= 0 || isLowest && _parts.Count == 0;
        if (atOnce)
            _parts.Clear();
        part.Share = atOnce ? 1 : 0;
        _parts.Add(part);
    }

    public void Clear()
    {
        _parts.Clear();
        _waiting.Clear();
    }

    public void Advance(float seconds, RigPlayer player)
    {
        if (_parts.Count == 0)
            return;
        foreach (Part fading in _parts)
            if (fading.Share < 1)
                fading.Share = Math.Min(1, fading.Share + seconds / fading.Mix);
        int covered = _parts.FindLastIndex(static p => p.Share >= 1);
        if (covered > 0)
            _parts.RemoveRange(0, covered);
        // What is fading out moves on without telling anybody.
        for (int i = 0; i < _parts.Count - 1; i++)
            for (float left = seconds; _parts[i].Head.Go(ref left, out _);) { }

        Part part = _parts[^1];
        while (part.Head.Go(ref seconds, out string? happened))
        {
            if (happened != null)
                player.TellEvent(happened);
            else if (part.Animation != null)
                player.TellCompleted(part.Animation.Name);
            if (_parts.Count == 0 || _parts[^1] != part)
                return; // that has started something else
            if (happened == null && _waiting.TryDequeue(out Part? next))
                Begin(part = next);
        }
    }

    /// <param name="under">Two more to work with.</param>
    public void Apply(RigPose pose, RigPose under, RigPose own)
    {
        if (_parts.Count == 0)
            return;
        if (_parts is [{ Share: >= 1, Animation: { } animation } only])
        {
            pose.Apply(animation, only.Head.Time);
            return;
        }
        under.Set(pose);
        foreach (Part part in _parts)
        {
            own.Set(under);
            if (part.Animation != null)
                own.Apply(part.Animation, part.Head.Time);
            pose.Blend(own, part.Share);
        }
    }
}
