using System.Numerics;

namespace Ridar;

/// <summary>
/// Celebrates an episode whose picture is complete: the picture is uncovered, a title drops in, and Ridar cheers. It stands hidden in
/// the screens that use it; those switch it on, <see cref="initialize"/> it and play what <see cref="doEndOfEpisodeAnimation"/> gives.
/// </summary>
public sealed class EpisodeComplete : Component
{
    const float RevealTime = 2.2f, DropTime = 1, PauseTime = 0.3f, LeaveTime = 0.5f;

    [Field] EndOfEpisodePuzzleDisplay _puzzleDisplay;
    [Field] SceneObject _textParent;

    /// <summary>Its words come one after the other.</summary>
    [Field] VertexWordAnimationCurve _completeText;
    [Field] Particles _pfxEffect;

    /// <summary>How far above its place the title waits.</summary>
    [Field] int _offscreenOffset = 450;
    [Field] SceneObject _mascotAnchorOffScreen, _mascotAnchorOnScreen;
    [Field] float _mascotTweenInDuration = 0.5f;

    /// <summary>All of it is there.</summary>
    public event Action? onIntroAnimationComplete;

    /// <summary>Where the title hangs when it is shown.</summary>
    Vector2 _titlePlace;

    static SharedMascot Mascot => SharedMascot.GetInstance();

    protected override void OnCreate() => _titlePlace = _textParent.Offset;

    public void initialize(PuzzleData puzzleData)
    {
        _puzzleDisplay.initialize(puzzleData);
        _textParent.Active = false;
        _textParent.Offset = _titlePlace + new Vector2(0, _offscreenOffset);
        _completeText.resetTextColor();
        Mascot.setData(new(_mascotAnchorOffScreen));
        Mascot.Object.Active = false;
    }

    public Sequence doEndOfEpisodeAnimation()
    {
        Object.Scale = new(1);
        SceneObject ridar = Mascot.Object;
        float low = _mascotAnchorOffScreen.WorldPosition.Y, high = _mascotAnchorOnScreen.WorldPosition.Y;
        return new Sequence().Owner(this)
            .Append(() =>
            {
                _pfxEffect.Restart();
                _puzzleDisplay.doEndOfEpisodeAnimation();
            })
            .AppendInterval(RevealTime)
            .Append(() =>
            {
                _textParent.Active = ridar.Active = true;
                Mascot.playAnimation("cheer");
            })
            .Append(_textParent.OffsetTo(_titlePlace, DropTime).Ease(Ease.OutBack))
            .Join(ridar.FlyYTo(high, _mascotTweenInDuration).Ease(Ease.OutCubic))
            .Append(() =>
            {
                _completeText.playAnimation();
                onIntroAnimationComplete?.Invoke();
            })
            .AppendInterval(PauseTime)
            .Append(_textParent.OffsetTo(_titlePlace + new Vector2(0, _offscreenOffset), LeaveTime).Ease(Ease.InCubic))
            .Join(ridar.FlyYTo(low, _mascotTweenInDuration).Ease(Ease.InCubic))
            .Append(() => ridar.Active = false);
    }

    /// <summary>He must not go with the screen.</summary>
    protected override void OnDisable()
    {
        if (Mascot.Object.Parent != _mascotAnchorOffScreen)
            return;
        Mascot.resetMascot();
        Mascot.storeMascot();
    }
}
