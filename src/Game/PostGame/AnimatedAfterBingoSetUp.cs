using System.Numerics;

namespace Ridar;

/// <summary>The first step: what results fly to comes in from the edges, and Ridar leaves.</summary>
public sealed class AnimatedAfterBingoSetUp : AnimatedAfterBingo
{
    const float ComeInTime = 0.5f, FirstLine = 0.35f;

    [Field] AnimationEase _postgameElementsTweenEase = AnimationEase.EaseOutElasticSoft;
    [Field] SceneObject _puzzleFrameTransform, _progressBarTransform, _inventoryTransform;

    /// <summary>How far off their places they wait.</summary>
    [Field] Vector2 _puzzleFrameOffPosition, _progressBarOffPosition, _inventoryOffPosition;
    [Field] Group _puzzleFrameCanvasGroup, _progressBarCanvasGroup, _inventoryCanvasGroup;
    [Field] Sound? _puzzleBoardSfx;

    /// <summary>Here and not when it is created: that waits while another window covers this one.</summary>
    public override void init(ModalPostGame modalPostGame, BingoGameInfo bingoGameInfo)
    {
        base.init(modalPostGame, bingoGameInfo);
        _puzzleFrameTransform.Offset += _puzzleFrameOffPosition;
        _progressBarTransform.Offset += _progressBarOffPosition;
        _inventoryTransform.Offset += _inventoryOffPosition;
        _puzzleFrameCanvasGroup.Alpha = _progressBarCanvasGroup.Alpha = _inventoryCanvasGroup.Alpha = 0;
    }

    public override bool CanSkip => false;

    /// <summary>The first results are there when the board comes to rest.</summary>
    protected override Task Show()
    {
        _ = new Sequence().Owner(this).Append(animateMascotOff()).Join(animateInPostGameElements());
        return Seen(new Sequence().Owner(this).AppendInterval(FirstLine));
    }

    Tween animateMascotOff() => SharedMascot.GetInstance().animateOut();

    Sequence animateInPostGameElements()
    {
        Sequence sequence = new Sequence().InsertSound(0.1f, _puzzleBoardSfx);
        ComeIn(0.1f, _puzzleFrameTransform, _puzzleFrameOffPosition, _puzzleFrameCanvasGroup);
        if (ZEMBTutorials.IsActive(Constants.Tutorial.MainFtue.Key))
            return sequence;
        ComeIn(0.2f, _progressBarTransform, _progressBarOffPosition, _progressBarCanvasGroup);
        ComeIn(0.3f, _inventoryTransform, _inventoryOffPosition, _inventoryCanvasGroup);
        return sequence;

        void ComeIn(float time, SceneObject element, Vector2 off, Group group) => sequence
            .Insert(time, element.OffsetTo(element.Offset - off, ComeInTime).Ease(_postgameElementsTweenEase)).Insert(time, group.FadeTo(1, ComeInTime));
    }
}
