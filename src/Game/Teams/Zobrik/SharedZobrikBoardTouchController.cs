using System.Numerics;

namespace Ridar;

/// <summary>The chip above the board: the player drags it over a place, and lets go. It stands on the area that takes the drag.</summary>
public sealed class SharedZobrikBoardTouchController : Component, IPointerPress, IPointerClick, IPointerDrag
{
    const float Bob = 16, BobTime = 0.75f, GlintTime = 0.1f, Back = 0.3f, HintTime = 1;

    /// <summary>Drag hints in one run of the game.</summary>
    static int SessionDragHints;

    [Field] SceneObject _chipParent, _glint;

    /// <summary>Where the chip can be let go, with an arrow for each place in both rows, and others for the one below the chip.</summary>
    [Field] Group _dropArea;
    [Field] SceneObject _arrows, _arrowsBelow, _chosen;
    [Field] float _chipIdleHintDuration = 5;
    [Field] Sound _spaceHighlightSfx, _dragChipSfx;

    Vector2 _rest;
    bool _active, _held, _hints;

    /// <summary>The pointer was pressed over the places, and didn't bring the chip there.</summary>
    bool _enterWithoutChip;
    int _over = -1, _maxSessionDragHints;
    float _durationIdle;

    static SharedZobrikBoardTouchController() => Statics.OnReset(static () => SessionDragHints = 0);

    /// <summary>Asked when the player lets go.</summary>
    public Func<bool>? canPlayGame { get; set; }

    /// <summary>A chip falls from that place, counted from the left.</summary>
    public Action<int>? sendPlay { get; set; }

    public Action? onNoToken { get; set; }

    static bool canAffordZobrik => Game.Me!.getRowSet("currencies").getOrCreate(Constants.Currencies.TeamsZobrikToken).getInt("amount") > 0;

    /// <summary>No other window lies over the board's.</summary>
    bool IsInFront => MonoModal.OpenModals.LastOrDefault() == Object.GetAbove<MonoModal>();

    protected override void OnCreate()
    {
        _rest = _chipParent.Offset;
        _maxSessionDragHints = TypeSelect.Select("teams_zobrik", 1)!.getJsonDictionary("data")?.GetValueForKey("max_session_drag_hints", 0) ?? 0;
    }

    /// <summary>The chip is there, and can be dragged.</summary>
    public void zobrikGameReady()
    {
        _active = true;
        _held = false;
        _durationIdle = 0;
        _chipParent.Active = true;
        ToRest();
    }

    void ToRest()
    {
        StopIdle();
        Highlight(-1);
        _dropArea.Alpha = 1;
        _ = _chipParent.OffsetTo(_rest, Back).Ease(Ease.OutQuad).OnComplete(() => new Sequence().Owner(_chipParent)
            .Append(_chipParent.OffsetYTo(_rest.Y + Bob, BobTime).Ease(Ease.InOutSine)).Append(_chipParent.OffsetYTo(_rest.Y, BobTime).Ease(Ease.InOutSine))
            .Insert(BobTime - GlintTime, _glint.ScaleTo(1, GlintTime)).Insert(BobTime, _glint.ScaleTo(0, GlintTime)).Loops(-1));
    }

    void StopIdle()
    {
        Tweens.Kill(_chipParent);
        _glint.Scale = default;
    }

    public void OnPointerPress(Pointer pointer)
    {
        _durationIdle = 0;
        _enterWithoutChip = _dropArea.Object.WorldRect.Contains(pointer.Position);
        HideHint();
    }

    /// <summary>Who taps learns how it goes, when there is a chip to drop.</summary>
    public void OnPointerClick(Pointer pointer)
    {
        if (_active && canAffordZobrik)
            startChipDragHint();
    }

    /// <summary>Who has no chip is told where they come from.</summary>
    public void OnDragBegin(Pointer pointer)
    {
        if (!_active)
            return;
        if (!canAffordZobrik)
        {
            _active = false;
            onNoToken?.Invoke();
            return;
        }
        _held = true;
        StopIdle();
        SoundPlayer.PlaySoundClip(_dragChipSfx);
    }

    public void OnDrag(Pointer pointer)
    {
        if (!_held)
            return;
        _chipParent.WorldPosition = new(pointer.Position, 0);
        bool isThere = _dropArea.Object.WorldRect.Contains(pointer.Position);
        _enterWithoutChip &= isThere;
        Highlight(isThere && !_enterWithoutChip ? Nearest(pointer.Position.X) : -1);
    }

    int Nearest(float x)
    {
        int nearest = 0;
        for (int i = 1; i < _arrows.Children.Count; i++)
            if (Math.Abs(_arrows.Children[i].WorldPosition.X - x) < Math.Abs(_arrows.Children[nearest].WorldPosition.X - x))
                nearest = i;
        return nearest;
    }

    void Highlight(int column)
    {
        if (column == _over)
            return;
        _over = column;
        for (int i = 0; i < _arrows.Children.Count; i++)
            _arrows.Children[i].Scale = _arrowsBelow.Children[i].Scale = new(i == column ? 0 : 1);
        _chosen.Active = column >= 0;
        if (column < 0)
            return;
        _chosen.WorldPosition = _chosen.WorldPosition with { X = _arrows.Children[column].WorldPosition.X };
        SoundPlayer.PlaySoundClip(_spaceHighlightSfx, 0.5f);
    }

    public void OnDragEnd(Pointer pointer)
    {
        if (!_held)
            return;
        _held = false;
        int column = _over;
        if (column < 0 || canPlayGame?.Invoke() != true)
        {
            ToRest();
            return;
        }
        _active = false;
        Highlight(-1);
        _dropArea.Alpha = 0;
        _ = _chipParent.FlyTo(_arrows.Children[column].WorldPosition, 0.2f).Ease(Ease.OutQuad).OnComplete(() => sendPlay?.Invoke(column));
    }

    protected override void Update()
    {
        if (!IsInFront)
            HideHint();
        else if (_active && !_held && !_hints && ZEMBTutorials.ActiveTutorial == null && SessionDragHints < _maxSessionDragHints &&
            (_durationIdle += Clock.Delta) >= _chipIdleHintDuration && canAffordZobrik)
        {
            SessionDragHints++;
            startChipDragHint();
        }
    }

    /// <summary>A hand shows how the chip is dragged, until the player tries.</summary>
    public void startChipDragHint()
    {
        _hints = true;
        SharedTapigator.GetInstance().dragToTarget(_chipParent, _arrows.Children[_arrows.Children.Count / 4], HintTime);
    }

    protected override void OnDisable() => HideHint();

    void HideHint()
    {
        if (!_hints)
            return;
        _hints = false;
        SharedTapigator.ClearInstance();
    }
}
