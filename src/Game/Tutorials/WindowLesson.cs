namespace Ridar;

/// <summary>
/// What Ridar explains in a window, once. It stands in the window's template beside a <c>shared/TutorialLight</c>, with the places that
/// he comes to, and leaves nothing behind when the window is closed in its middle:
/// <code>
/// if (Begin())
/// {
///     await Explain(StepTray, "Everything that you find lands here.", _left, _tray);
///     await LetTap(StepOpen, "Open it!", _left, _button);
///     ZEMBTutorials.TutorialEnd(Key);
/// }
/// </code>
/// </summary>
public abstract class WindowLesson : Component, IBackReceiver
{
    [Field] protected TutorialDimAndHighlight _light;

    /// <summary>What else there would be to say is spared who taps it away.</summary>
    bool _isKnown;

    /// <summary>Ends the wait for a tap; gets whether there was one.</summary>
    Action<bool>? _tapped;

    protected abstract string Key { get; }

    protected virtual SharedMascot Ridar => SharedMascot.GetInstance();

    protected virtual CanvasManager.Layer Layer => CanvasManager.Layer.TopMost;

    /// <summary>His words stand on that side of him: towards the middle, where there is most room.</summary>
    protected virtual SharedMascot.Facing Facing(SceneObject place) => place.WorldPosition.X > 0 ? SharedMascot.Facing.Right : SharedMascot.Facing.Left;

    /// <summary>The player was led here for it, or comes by and doesn't know it yet.</summary>
    public bool IsDue => !HasBegun && (ZEMBTutorials.IsActive(Key) || ZEMBTutorials.ActiveTutorial == null && ZEMBTutorials.TutorialAvailable(Key));

    protected bool HasBegun { get; private set; }

    /// <summary>Counts it, unless whoever led the player here has done that.</summary>
    protected bool Begin()
    {
        if (!IsDue)
            return false;
        HasBegun = true;
        return ZEMBTutorials.IsActive(Key) || ZEMBTutorials.TutorialBegin(Key);
    }

    /// <summary>He says something about one thing, which is only looked at.</summary>
    protected async Task Explain(int step, string text, SceneObject place, SceneObject lit)
    {
        if (!Exists(this) || _isKnown)
            return;
        ZEMBTutorials.LogStep(Key, step);
        _light.dimAndHightlight(lit, null, growShrink: false, setCanvasLayerInstead: true).Interactable = false;
        await Say(text, place);
        if (Exists(this))
            _light.cleanUpHighlight();
    }

    /// <summary>He says something and goes.</summary>
    protected async Task Say(string text, SceneObject place)
    {
        if (!Exists(this) || _isKnown)
            return;
        SharedMascot ridar = Come(place);
        await Await.Callback(done => ridar.animateIn(() => ridar.PlayLocalizationAbove(text, done, disableSkip: false)));
        _isKnown = ridar.wasHurried;
        await Leave(ridar, place);
    }

    /// <summary>
    /// Only one thing can be tapped, and the hand points at it. He goes when that is done. False when the player doesn't want to: then the
    /// lesson has been seen.
    /// </summary>
    protected async Task<bool> LetTap(int step, string text, SceneObject place, SceneObject target)
    {
        if (!Exists(this))
            return false;
        SharedMascot ridar = Come(place);
        _ = ridar.animateIn(() => ridar.PlayLocalizationAbove(text, stayOnScreen: true, disableSkip: false));
        SharedTapigator.GetInstance().pointToTarget(target);
        bool isTapped = await Tap(target);
        SharedTapigator.ClearInstance();
        if (isTapped)
            ZEMBTutorials.LogStep(Key, step);
        else
            ZEMBTutorials.TutorialEnd(Key);
        _ = Leave(ridar, place);
        return isTapped;
    }

    Task<bool> Tap(SceneObject target)
    {
        var tap = new TaskCompletionSource<bool>();
        _tapped = isTapped =>
        {
            _tapped = null;
            tap.SetResult(isTapped);
        };
        _light.dimAndHightlight(target, () => _tapped?.Invoke(true), setCanvasLayerInstead: true);
        return tap.Task;
    }

    bool IBackReceiver.wantsBack => _tapped != null;

    void IBackReceiver.processBackInput()
    {
        _light.cleanUpHighlight();
        _tapped?.Invoke(false);
    }

    /// <summary>The player was faster.</summary>
    protected void StopPointing()
    {
        _tapped = null;
        SharedTapigator.ClearInstance();
        _light.cleanUpHighlight();
    }

    SharedMascot Come(SceneObject place)
    {
        SharedMascot ridar = Ridar;
        ridar.setData(new(place, Layer, 1, Facing(place)));
        _ = ridar.animateOut(immediate: true);
        return ridar;
    }

    /// <summary>Ends when he has gone, for whoever wants him next. He may be busy elsewhere by now.</summary>
    static Task Leave(SharedMascot ridar, SceneObject place) =>
        ridar.currentData?.anchor == place ? Await.Callback(done => ridar.animateOut(done)) : Task.CompletedTask;

    /// <summary>Tells the server at once, which may give something for it. Null when the lesson has been left.</summary>
    protected async Task<ServerRequest?> See()
    {
        if (!Exists(this) || !ZEMBTutorials.IsActive(Key))
            return null;
        ServerRequest? reply = null;
        await Await.Callback(done => ZEMBTutorials.LogSeen(Key, answer =>
        {
            reply = answer;
            done();
        }));
        return reply;
    }

    protected override void OnDestroy()
    {
        if (!ZEMBTutorials.IsActive(Key))
            return;
        SharedTapigator.ClearInstance();
        if (HasBegun)
            ZEMBTutorials.TutorialEnd(Key, TutorialEnding.Left);
        else
            ZEMBTutorials.TutorialEnd(Key, TutorialEnding.Dropped);
    }
}
