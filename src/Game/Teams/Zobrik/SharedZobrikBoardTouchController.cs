using System.Numerics;

namespace Ridar;

/// <summary>The chip above the board: the player drags it over a place, and lets go. It stands on the area that takes the drag.</summary>
public sealed class SharedZobrikBoardTouchController : Component, IPointerPress, IPointerDrag
{
    const float Bob = 16, BobTime = 0.75f, Back = 0.3f;

    /// <summary>Drag hints in one run of the game.</summary>
    static int SessionDragHints;

    [Field] SceneObject _chipParent, _arrows;
    [Field] ZobrikBoard _board;
    [Field] float _chipIdleHintDuration = 5;
    [Field] Sound _spaceHighlightSfx, _dragChipSfx;

    Vector2 _rest;
    Sequence? _idle;
    bool _active, _held;
    int _over = -1, _maxSessionDragHints;
    float _durationIdle;

    static SharedZobrikBoardTouchController() => Statics.OnReset(static () => SessionDragHints = 0);

    /// <summary>Asked when the player lets go.</summary>
    public Func<bool>? canPlayGame { get; set; }

    /// <summary>A chip falls from that place, counted from the left.</summary>
    public Action<int>? sendPlay { get; set; }

    public Action? onNoToken { get; set; }

    static bool canAffordZobrik => Game.Me!.getRowSet("currencies").getOrCreate(Constants.Currencies.TeamsZobrikToken).getInt("amount") > 0;

    protected override void OnCreate()
    {
        _rest = _chipParent.Offset;
        _maxSessionDragHints = Helpers.settingInt("teams_zobrik_drag_hints", 2);
        Highlight(-1);
    }

    /// <summary>The chip is there, and can be dragged.</summary>
    public void zobrikGameReady()
    {
        _active = true;
        _held = false;
        _durationIdle = 0;
        Highlight(-1);
        _chipParent.Active = true;
        ToRest();
    }

    void ToRest()
    {
        StopIdle();
        _ = _chipParent.OffsetTo(_rest, Back).Ease(Ease.OutQuad).OnComplete(() => _idle = new Sequence().Owner(_chipParent)
            .Append(_chipParent.OffsetYTo(_rest.Y + Bob, BobTime).Ease(Ease.InOutSine)).Append(_chipParent.OffsetYTo(_rest.Y, BobTime).Ease(Ease.InOutSine)).Loops(-1));
    }

    void StopIdle()
    {
        Tweens.Kill(_chipParent);
        _idle = null;
    }

    public void OnPointerPress(Pointer pointer)
    {
        _durationIdle = 0;
        HideHint();
    }

    /// <summary>A tap over a place is as good as a drag there.</summary>
    public void OnPointerRelease(Pointer pointer)
    {
        if (!_held && _active && Begin())
        {
            Move(pointer);
            Drop();
        }
    }

    public void OnDragBegin(Pointer pointer) => Begin();

    bool Begin()
    {
        if (!_active)
            return false;
        if (!canAffordZobrik)
        {
            _active = false;
            onNoToken?.Invoke();
            return false;
        }
        _held = true;
        StopIdle();
        SoundPlayer.PlaySoundClip(_dragChipSfx);
        return true;
    }

    public void OnDrag(Pointer pointer)
    {
        if (_held)
            Move(pointer);
    }

    public void OnDragEnd(Pointer pointer)
    {
        if (_held)
            Drop();
    }

    void Move(Pointer pointer)
    {
        _chipParent.WorldPosition = new(pointer.Position, 0);
        float width = _arrows.Children[1].WorldPosition.X - _arrows.Children[0].WorldPosition.X, at = (pointer.Position.X - _arrows.Children[0].WorldPosition.X) / width;
        int column = (int)MathF.Round(at);
        Highlight(column >= 0 && column < _board.columns && pointer.Position.Y > _board.finalPegNodes[0].Object.WorldPosition.Y ? column : -1);
    }

    void Highlight(int column)
    {
        if (column >= 0 && column != _over)
            SoundPlayer.PlaySoundClip(_spaceHighlightSfx, 0.5f);
        _over = column;
        for (int i = 0; i < _arrows.Children.Count; i++)
            _arrows.Children[i].Scale = new(i == column ? 1.5f : 1);
    }

    void Drop()
    {
        _held = false;
        int column = _over;
        if (column < 0 || canPlayGame?.Invoke() != true)
        {
            Highlight(-1);
            ToRest();
            return;
        }
        _active = false;
        StopIdle();
        _ = _chipParent.FlyTo(_arrows.Children[column].WorldPosition, 0.2f).Ease(Ease.OutQuad).OnComplete(() => sendPlay?.Invoke(column));
    }

    protected override void Update()
    {
        if (!_active || _held || ZEMBTutorials.ActiveTutorial != null || SessionDragHints >= _maxSessionDragHints ||
            (_durationIdle += Clock.Delta) < _chipIdleHintDuration || !canAffordZobrik)
            return;
        _durationIdle = 0;
        SessionDragHints++;
        SharedTapigator.GetInstance().pointToTargets([new(_chipParent), new(_arrows.Children[_board.columns / 2], 1, 1)], HideHint);
    }

    protected override void OnDisable() => HideHint();

    static void HideHint()
    {
        if (SharedTapigator.DoesInstanceExist())
            SharedTapigator.ClearInstance();
    }
}
