namespace Ridar;

public sealed partial class AnimatedBingoCardCell
{
    const float GlowIn = 0.5f, GlowOut = 0.25f;

    /// <summary>How large the number gets when its ball was called; larger in a player's first rounds.</summary>
    [Field] float _highlightScale = 1.2f, _highlightScaleFTUE = 1.4f;
    [Field] Curve _daubHighlightCurve;

    /// <summary>What the ground of a called cell turns to.</summary>
    [Field] Color _calledGround;

    /// <summary>What the number turns to where it stands on something.</summary>
    [Field] Color _calledOnItem;

    /// <summary>One daub here makes a bingo; the cell can't be chosen now; it is one of those that the last shot could still win.</summary>
    [Field] Template _preBingo, _wildDaubBlocked, _bingoReady;

    bool _daubHighlightActive;
    float _daubHighlightDelayTime;
    Color _daubHighlightColorInitial;
    Sequence _daubHighlightSequence;
    Group? _canvasGroupPreBingo, _wildDaubBlockedGroup;
    SceneObject? _ready;

    /// <summary>Its ball was called: after a while the number calls for the player.</summary>
    public void animateDaubHighlight()
    {
        if (_daubHighlightActive)
            Helpers.DelayedCallback(this, StartHighlight, _daubHighlightDelayTime);
    }

    void StartHighlight()
    {
        if (cell.daubed || animatedCard.complete || !_daubHighlightActive || _daubHighlightSequence.IsAlive)
            return;
        float d = _daubHighlightDelayTime, peak = BingoGameInfo.ShowDaubAvailableFTUE ? _highlightScaleFTUE : _highlightScale;
        Color called = _text.Outline == null ? animatedCard.daubHighlightColour : _calledOnItem;
        _ground.Blend = _calledGround;
        _daubHighlightSequence = new Sequence().Owner(this)
            .Append(_text.ColorTo(called, d / 4).Ease(_daubHighlightCurve)).Join(_text.Object.ScaleTo(peak, d / 4))
            .Append(_text.Object.ScaleTo(1, d / 8))
            .Append(_text.Object.ScaleTo(peak, d / 8))
            .Append(_text.Object.ScaleTo(1, d / 4)).Join(_text.ColorTo(_daubHighlightColorInitial, d / 4).Ease(_daubHighlightCurve))
            .Loops(-1);
    }

    public void stopHighlight()
    {
        _daubHighlightActive = false;
        if (EndHighlight())
        {
            _text.ColorTo(_daubHighlightColorInitial.WithAlpha(_text.Color.A), 0.025f).Ease(_daubHighlightCurve);
            _text.Object.ScaleTo(1, 0.01f);
        }
    }

    public void stopHighlightIfNotDaubbed()
    {
        if (!cell.daubed)
            stopHighlight();
    }

    /// <summary>The card is complete, so the cell calms down.</summary>
    public void animateDaubHighlightOut()
    {
        if (cell.daubed)
            return;
        _daubHighlightActive = false;
        if (EndHighlight())
            _text.ColorTo(_daubHighlightColorInitial, 0.5f);
    }

    bool EndHighlight()
    {
        _ground.Blend = HasPaths ? _pathGround : default;
        bool ran = _daubHighlightSequence.IsAlive;
        _daubHighlightSequence.Kill();
        return ran;
    }

    public void animatePreBingoHighlight()
    {
        if (_canvasGroupPreBingo == null)
            _canvasGroupPreBingo = _preBingo.Create(Object).Get<Group>()!;
        else if (_canvasGroupPreBingo.Object.Active)
            return;
        Tweens.Kill(_canvasGroupPreBingo);
        _canvasGroupPreBingo.Object.Active = true;
        _canvasGroupPreBingo.Alpha = 0;
        _canvasGroupPreBingo.FadeTo(1, GlowIn);
    }

    public void stopPreBingoHighlight() => FadeOut(_canvasGroupPreBingo, GlowOut);

    static void FadeOut(Group? group, float seconds)
    {
        if (group is not { Object.Active: true })
            return;
        Tweens.Kill(group);
        group.FadeTo(0, seconds).OnComplete(() => group.Object.Active = false);
    }

    /// <summary>The cell is part of a bingo that can be claimed.</summary>
    public void animateBingoAvailable()
    {
        stopPreBingoHighlight();
        if (!_daubHighlightActive)
            _animatedDaub?.animateGlint();
    }

    /// <summary>The cell would make a bingo: it shines and beats in front of all cards, below what stands on that layer.</summary>
    public void animateBingoReady(CanvasManager.Layer layer)
    {
        if (Exists(_ready))
            return;
        _ready = _bingoReady.Create(Object);
        _ready.Find("number")!.Get<Text>()!.Value = _text.Value;
        _ready.Get<Group>()!.Order = CanvasManager.GetSortOrderForLayer(layer);
        _ready.ScaleTo(0.75f, 0.75f).Ease(Ease.Linear).Loops(-1, LoopKind.YoYo);
    }

    public void killBingoReadyAnimation()
    {
        if (!Exists(_ready))
            return;
        Tweens.Kill(_ready);
        SceneObject ready = _ready;
        _ready = null;
        ready.ScaleTo(0, GlowOut).OnComplete(ready.Destroy);
    }

    /// <summary>The cell is part of a bingo that was claimed.</summary>
    public Sequence animateBingoLevel(int level) => new Sequence().Owner(this).Append(() =>
    {
        stopPreBingoHighlight();
        if (isDaubShown && _animatedDaub != null && cell.number > 0)
            _animatedDaub.Win();
        Object.PunchScale(new(0.25f), 0.4f, 3);
    }).Join(_text.Object.ScaleTo(0, 0.3f).Ease(AnimationEase.EaseOut));

    public void animateWildDaubBlocked()
    {
        _wildDaubBlockedGroup ??= _wildDaubBlocked.Create(Object).Get<Group>()!;
        Tweens.Kill(_wildDaubBlockedGroup);
        (_wildDaubBlockedGroup.Object.Active, _wildDaubBlockedGroup.Alpha) = (true, 0);
        _wildDaubBlockedGroup.FadeTo(1, 0.5f);
    }

    public void animateWildDaubBlockedOut() => FadeOut(_wildDaubBlockedGroup, 0.5f);
}
