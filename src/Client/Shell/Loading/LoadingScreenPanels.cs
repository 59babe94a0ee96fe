namespace Ridar;

/// <summary>A curtain closes. When players have to wait behind it, the mascot may look out and say something; he leaves as soon as all is ready.</summary>
public sealed class LoadingScreenPanels : SharedLoadingScreen
{
    /// <summary>Seconds of waiting after which he comes, and that he stays after his greeting.</summary>
    const float Patience = 0.5f, Rest = 0.5f;

    [Field] AnimationSequenceSkeleton _accordionDoorSkeleton;
    [Field] Sound? _curtainClosingSfx, _curtainOpeningSfx;
    [Field] bool _playMascot;
    [Field] string _mascotLocalization = "";

    /// <summary>Where the mascot hides, and where it looks out.</summary>
    [Field] SceneObject _mascotAnchor, _mascotAnchor2;
    [Field] float _mascotTweenInDuration = 0.25f;

    SharedMascot? _mascot;
    Sequence _visit;

    /// <summary>Whether the mascot comes, and the key of what it says. Without a key it says one of the lines that the settings of the template have.</summary>
    public void initializePanels(bool playMascot, string? localizationKey = null) =>
        (_playMascot, _mascotLocalization) = (playMascot, localizationKey ?? "");

    protected override Sequence animateIn()
    {
        _accordionDoorSkeleton.skeleton.Play("close", mix: 0); // a sequence begins a frame later, and the curtain is drawn closed
        return new Sequence().Owner(this).AppendSound(_curtainClosingSfx).Append(_accordionDoorSkeleton.play("close"));
    }

    protected override Sequence animateOut() => new Sequence().Owner(this).AppendSound(_curtainOpeningSfx).Append(_accordionDoorSkeleton.play("open"));

    protected override void handleOpenInternal()
    {
        base.handleOpenInternal();
        if (_playMascot && !loadCompleted && !_visit.IsPlaying)
            _visit = new Sequence().Owner(this).AppendInterval(Patience).Append(() =>
            {
                TakeMascot();
                SpeakUp();
                _visit = new Sequence().Owner(this).Append(Move(_mascotAnchor2)).Append(Greeting());
            });
    }

    /// <summary>Nobody waits for him to finish.</summary>
    protected override void handleLoadingComplete(AbstractLoadingController? controller)
    {
        bool hasWork = controller != null, isOut = _visit.IsPlaying && Exists(_mascot) && _mascot.Object.IsWithin(_mascotAnchor);
        if (hasWork)
            _visit.Kill();
        if (hasWork && isOut)
            _visit = new Sequence().Owner(this).Append(Move(_mascotAnchor)).Append(HideMascot).Append(() => base.handleLoadingComplete(controller));
        else
            base.handleLoadingComplete(controller);
    }

    protected override void openImmediate()
    {
        _accordionDoorSkeleton.skeleton.Play("idle");
        if (!_playMascot)
            return;
        TakeMascot();
        SpeakUp();
        _mascot!.Object.WorldPosition = _mascotAnchor2.WorldPosition;
        _visit = new Sequence().Owner(this).Append(Greeting());
    }

    protected override void closeImmediate() => Object.Active = false;

    protected override void handleAdPlayComplete(AdPlayer.ViewResult viewResult)
    {
        base.handleAdPlayComplete(viewResult);
        if (Exists(_mascot))
            _mascot.Object.WorldPosition = _mascotAnchor.WorldPosition;
    }

    void TakeMascot()
    {
        _mascot = SharedMascot.GetInstance();
        _mascot.setData(new(_mascotAnchor));
    }

    void SpeakUp()
    {
        _mascot!.Object.Active = true;
        string line = _mascotLocalization;
        if (line.Length == 0 && _prefabData.GetList<string>(Constants.PrefabDataKeys.PostGame.MascotDialogs) is { Count: > 0 } lines)
            line = Rng.Pick(lines);
        if (line.Length > 0)
            _mascot.playLocalizationHigh(line, playTypingAnim: false);
    }

    Sequence Greeting() => new Sequence()
        .Append(_mascot!.playAnimation("cheer", AnimationSequenceSkeleton.PlayType.PlayOnceAndReturnToCurrentLoop))
        .AppendInterval(Rest)
        .Append(Move(_mascotAnchor))
        .Append(HideMascot);

    void HideMascot() => _mascot!.storeMascot();

    Tween Move(SceneObject to) => _mascot!.Object.FlyYTo(to.WorldPosition.Y, _mascotTweenInDuration);
}
