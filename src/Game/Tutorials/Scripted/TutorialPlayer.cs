namespace Ridar;

/// <summary>
/// Begins a tutorial on the screen that it stands on, as soon as its rules allow; the tutorial ends with the screen. Players of several wait
/// for each other.
/// <code>&lt;TutorialPlayer tutorial="tutorials/first_gift" doPlayMLString='[{"type": "cell", …}]' doNotPlayMLString=""/&gt;</code>
/// </summary>
public sealed class TutorialPlayer : Component
{
    static readonly Queue<TutorialPlayer> _PlayQueue = [];
    static TutorialPlayer? CurrentlyPlaying;

    [Field] public Template? tutorial { get; set; }

    /// <summary>It plays when this is met; never when it is empty.</summary>
    [Field] string doPlayMLString = "[]";

    /// <summary>Who meets this doesn't need the tutorial, and it counts as seen.</summary>
    [Field] string doNotPlayMLString = "[]";

    [Field] bool playOnlyOnce = true;

    /// <summary>What beginning and ending it changes in the player's rows on this device. Prizes come from the server: "payout_seen" in the tutorial's row.</summary>
    [Field] string payOnStart = "[]", payOnComplete = "[]";

    /// <summary>Waits while another one runs.</summary>
    [Field] bool useTutorialQueue = true;

    VexmorMLNode? _doPlayML, _doNotPlayML;
    Tutorial? _playing;

    static TutorialPlayer() => Statics.OnReset(static () =>
    {
        _PlayQueue.Clear();
        CurrentlyPlaying = null;
    });

    string SeenKey => TutorialNames.SeenKey(tutorial!.Name[(tutorial.Name.LastIndexOf('/') + 1)..]);

    public bool isPlaying => Exists(_playing) && _playing.isPlaying;

    /// <summary>For screens that choose the moment: they switch this component off, and call <see cref="play"/>.</summary>
    public bool isDue => tutorial != null && !(playOnlyOnce && IsSeen) && IsMet(doPlayMLString) && !IsMet(doNotPlayMLString);

    bool IsSeen => Game.Me!.personal.getString(SeenKey) == "1";

    protected override void Start()
    {
        if (tutorial == null)
            return;
        if (doNotPlayMLString.Length > 0)
            _doNotPlayML = When(doNotPlayMLString, flagSeen);
        if (doPlayMLString.Length > 0 && !(playOnlyOnce && IsSeen))
            _doPlayML = When(doPlayMLString, play);
    }

    public void play()
    {
        if (useTutorialQueue && Exists(CurrentlyPlaying))
        {
            _PlayQueue.Enqueue(this);
            return;
        }
        CurrentlyPlaying = this;
        _playing = tutorial!.Create().Get<Tutorial>()!;
        _playing.play(onComplete, logStart: true);
        if (playOnlyOnce)
            flagSeen();
        Pay(payOnStart);
    }

    /// <summary>Something else has become more important.</summary>
    public void leave()
    {
        if (isPlaying)
            _playing!.leave();
    }

    public void flagSeen()
    {
        if (!IsSeen)
            _ = new ServerBase.TutorialSeen2(SeenKey, "");
    }

    void onComplete(bool flag)
    {
        Pay(payOnComplete);
        if (CurrentlyPlaying == this)
            CurrentlyPlaying = null;
        PlayNext();
    }

    static void PlayNext()
    {
        while (!Exists(CurrentlyPlaying) && _PlayQueue.TryDequeue(out TutorialPlayer? next))
            if (Exists(next))
                next.play();
    }

    static bool IsMet(string rule) => rule.Length > 0 && VexmorML.Make(rule).canAfford();

    static void Pay(string rule)
    {
        if (rule.Length > 0)
            VexmorML.Make(rule).pay();
    }

    /// <summary>Now, or once when the rule is met. Gives the rule while it is watched.</summary>
    static VexmorMLNode? When(string text, Action action)
    {
        VexmorMLNode rule = VexmorML.Make(text);
        if (rule.canAfford())
        {
            action();
            return null;
        }
        rule.onProgress += Look;
        rule.activateEvents(0);
        return rule;

        void Look(VexmorML changed)
        {
            if (!rule.canAfford())
                return;
            rule.onProgress -= Look;
            rule.dispose();
            action();
        }
    }

    protected override void OnDestroy()
    {
        _doPlayML?.dispose();
        _doNotPlayML?.dispose();
        if (Exists(_playing))
            _playing.forceKill();
        if (_PlayQueue.Count > 0)
            Game.WaitOneFrame(PlayNext); // those who wait for it may be on the screen that goes
    }
}
