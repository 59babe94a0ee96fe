namespace Ridar;

/// <summary>A curtain closes, and the mascot may look out in front of it, say something and cheer.</summary>
public sealed class LoadingScreenPanels : SharedLoadingScreen
{
    /// <summary>Seconds that he stays after his greeting.</summary>
    const float Rest = 0.5f;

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
        Sequence sequence = new Sequence().Owner(this).AppendSound(_curtainClosingSfx).Append(_accordionDoorSkeleton.play("close"));
        if (!_playMascot)
            return sequence;
        TakeMascot();
        Hurry hurry = Hurry.Through(this);
        return sequence.Append(SpeakUp).Append(Move(_mascotAnchor2)).Join(Greeting()).Append(hurry.Dispose);
    }

    /// <summary>Whoever is let in while he is still there sees him leave.</summary>
    protected override Sequence animateOut()
    {
        Sequence sequence = new Sequence().Owner(this).AppendSound(_curtainOpeningSfx).Append(_accordionDoorSkeleton.play("open"));
        if (!_visit.IsPlaying)
            return sequence;
        _visit.Kill();
        return sequence.Insert(0, Move(_mascotAnchor)).Append(HideMascot);
    }

    protected override void openImmediate()
    {
        _accordionDoorSkeleton.skeleton.Play("idle");
        if (!_playMascot)
            return;
        TakeMascot();
        SpeakUp();
        _mascot!.Object.WorldPosition = _mascotAnchor2.WorldPosition;
        _visit = Greeting().Owner(this);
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
