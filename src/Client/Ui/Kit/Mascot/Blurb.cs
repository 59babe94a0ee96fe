namespace Ridar;

/// <summary>What the mascot says in one bubble: a text, or several one after the other.</summary>
sealed class Blurb(SharedMascot mascot, BlurbObject bubble, IEnumerable<StringLocalized> lines)
{
    const float GrowTime = 0.5f, FadeTime = 0.2f;

    /// <summary>Seconds between two taps of somebody who doesn't read.</summary>
    const float Hurry = 1;

    readonly Queue<StringLocalized> _texts = new(lines);

    /// <summary>Seconds for each text that is not typed.</summary>
    readonly float _interval = Helpers.settingFloat("mascot_bubble_static");

    Sequence _motion;
    Action? _afterExit;
    bool _exited, _completed;

    /// <summary>The bubble stays when all is said.</summary>
    public bool StaysOnScreen { get; init; }
    public bool SkipDisabled { get; init; }
    public bool Types { get; init; }

    /// <summary>Called once: when all is said, or the bubble was taken away before.</summary>
    public Action? Callback { get; init; }

    /// <summary>Prepares the bubble.</summary>
    public Action? Setup { get; init; }

    /// <summary>He goes on at its end, and the player may have that at once.</summary>
    public bool CanSkip => !SkipDisabled && !StaysOnScreen && !_exited;

    Typewriter Typewriter => bubble.typewriter;

    public void Play()
    {
        mascot.wasHurried = false;
        bubble.Speaker?.End();
        bubble.Speaker = this;
        bubble.Object.Active = true;
        bubble.showSkip(!SkipDisabled);
        Setup?.Invoke();
        Typewriter.setDisableSound(!Types);
        Typewriter.setSkipDisabled(SkipDisabled);
        Typewriter.OnCompleteTextRevealed += TextRevealed;
        if (!TakeText())
        {
            AnimateOut(null);
            return;
        }
        bubble.Object.Scale = new(0);
        bubble.fade.Alpha = 0;
        _motion = new Sequence().Owner(mascot)
            .Append(bubble.Object.ScaleTo(1, GrowTime).Ease(AnimationEase.EaseOutElasticSoft))
            .Join(bubble.fade.FadeTo(1, FadeTime))
            .Insert(FadeTime, Speak);
    }

    /// <summary>Says no more.</summary>
    public void Cancel(Action? callback)
    {
        _texts.Clear();
        AnimateOut(callback);
    }

    /// <summary>Lets nobody wait for what is not said any more.</summary>
    public void Abandon() => Complete();

    /// <summary>The same at once.</summary>
    public void End()
    {
        Leave();
        _motion.Kill();
        Disappear();
    }

    /// <summary>The same, and calls nobody.</summary>
    public void Forget()
    {
        _completed = true;
        _afterExit = null;
        End();
    }

    bool TakeText()
    {
        if (!_texts.TryDequeue(out StringLocalized? text))
            return false;
        Typewriter.textBox.SetTextProperties(text.value);
        if (Types)
            Typewriter.hideText();
        else
            Typewriter.showText();
        return true;
    }

    void Speak()
    {
        if (Types)
            Typewriter.typeOutText();
        else
            _motion = new Sequence().Owner(mascot).AppendInterval(_interval + Typewriter.lengthTime).Append(GoOn);
    }

    void TextRevealed()
    {
        // Who has tapped to see the rest still wants to read it before the bubble goes, or taps again.
        if (Typewriter.wasSkipped && _texts.Count == 0 && !StaysOnScreen)
        {
            double since = Clock.Now;
            _motion = new Sequence().Owner(mascot).AppendInterval(Typewriter.readingTime).Append(GoOn);
            bubble.OnNextTap(() =>
            {
                mascot.wasHurried = Clock.Now - since < Hurry;
                GoOn();
            });
        }
        else
            GoOn();
    }

    void GoOn()
    {
        bubble.OnNextTap(null);
        if (TakeText())
            Speak();
        else if (StaysOnScreen)
        {
            Typewriter.OnCompleteTextRevealed -= TextRevealed;
            Complete();
        }
        else
            AnimateOut(null);
    }

    void AnimateOut(Action? callback)
    {
        if (_exited)
        {
            callback?.Invoke();
            return;
        }
        _afterExit = callback;
        Leave();
        _motion.Kill();
        _motion = new Sequence().Owner(mascot)
            .Append(bubble.Object.ScaleTo(0, GrowTime).Ease(AnimationEase.EaseInOut1))
            .Join(bubble.fade.FadeTo(0, FadeTime))
            .Insert(FadeTime, Disappear); // nobody waits for what can't be seen any more
    }

    void Leave()
    {
        bubble.OnNextTap(null);
        _exited = true;
        Typewriter.OnCompleteTextRevealed -= TextRevealed;
        Typewriter.triggerCompleteWithoutFinishingType();
    }

    void Disappear()
    {
        if (bubble.Speaker == this)
        {
            bubble.Speaker = null;
            bubble.Object.Active = false;
        }
        Complete();
        Action? after = _afterExit;
        _afterExit = null;
        after?.Invoke();
    }

    void Complete()
    {
        if (_completed)
            return;
        _completed = true;
        try
        {
            Callback?.Invoke();
        }
        catch (Exception error)
        {
            Log.Error(error, "What comes after the mascot's words"); // others wait for him, too
        }
        mascot.handleBlurbComplete(this);
    }
}
