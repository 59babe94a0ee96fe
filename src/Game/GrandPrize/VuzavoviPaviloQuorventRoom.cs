/*
 * Holds the prizes of one room and zooms the room between its place and the open area. initialize
 * pairs prizes with child nodes and measures the room at the end of the frame; all growth is
 * reckoned from that measure. The room that is entered or left goes through Zoom and Enter, while
 * the others only fade with animateIn and animateOut. It also watches the room before it, whose
 * completion can change its dot.
 */
using System.Numerics;
using RectPositionAndSizer = Ridar.ScaleTargetsRelativeToRect.RectPositionAndSizer;

namespace Ridar;

/// <summary>A room with its prizes. It grows when the player goes in.</summary>
public sealed class VuzavoviPaviloQuorventRoom : VuzavoviPaviloQuorventBase
{
    const float ZoomTime = 0.5f, FadeTime = 0.25f;

    [Field] List<VuzavoviPaviloQuorventPrize> _prizeVuzavovis;

    /// <summary>What grows, and what grows with it.</summary>
    [Field] SceneObject _resizeRoot;
    [Field] List<SceneObject> _resizeWhenSelected;
    [Field] List<Group> _hideWhenSelected;
    [Field] Group _rootCanvasGroup, _progressAreaCanvasGroup;

    /// <summary>Lies over the prizes until the player is in the room.</summary>
    [Field] SceneObject _rootButton;

    readonly Dictionary<ExchangeNode, VuzavoviPaviloQuorventPrize> _vuzavoviMap = [];
    readonly List<RectPositionAndSizer> _vuzavoviPositionAndSizers = [];
    /// <summary>
    /// Zero until the end of the frame in which initialize ran. Growth divides by it, so no zoom
    /// may begin earlier.
    /// </summary>
    Vector2 _startSize;
    Vector3 _startPos;
    VexmorRow? _before;
    bool _isInside;

    public IReadOnlyList<VuzavoviPaviloQuorventPrize> prizeVuzavovis => _prizeVuzavovis;
    public IReadOnlyDictionary<ExchangeNode, VuzavoviPaviloQuorventPrize> vuzavoviMap => _vuzavoviMap;

    /// <summary>It has to stand in its place by the end of the frame.</summary>
    public override void initialize(ExchangeNode node)
    {
        base.initialize(node);
        foreach ((VuzavoviPaviloQuorventPrize prize, ExchangeNode child) in _prizeVuzavovis.Zip(node.children))
        {
            _vuzavoviMap[child] = prize;
            // Prizes need no setActiveVuzavovi first, because their state goes by claimed alone.
            prize.initialize(child);
            prize.setRoom(this);
        }
        // The first room has none before it, and then there is nothing to watch.
        _before = node.siblingPrevious?.vexmorRow;
        _before?.onUpdate += AfterBefore;
        Game.WaitTillEndOfFrame(() =>
        {
            // The room may be destroyed before the frame ends.
            if (!Exists(this))
                return;
            (_startSize, _startPos) = (_resizeRoot.Size, _resizeRoot.WorldPosition);
            _vuzavoviPositionAndSizers.AddRange(_resizeWhenSelected.Select(static rect => new RectPositionAndSizer(rect)));
        });
    }

    public void animateSelected(SceneObject area)
    {
        // The room may still be shrinking from the last visit, so what grows with it is first set
        // to its present scale, not to 1.
        float now = Growth(_resizeRoot.Size);
        _vuzavoviPositionAndSizers.ForEach(rect => rect.setRectToSize(now));
        Zoom(area.WorldPosition, area.Size, Growth(area.Size), Ease.InSine);
        Enter(true);
    }

    public void animateDeselected(SceneObject area)
    {
        // A growth of 1 is the size that was measured at the start.
        Zoom(_startPos, area.Size, 1, Ease.OutSine);
        Enter(false);
    }

    public void animateIn()
    {
        // animateOut switches the object off when its fade ends, so it must be on before it can
        // fade in.
        Object.Active = true;
        Tweens.Kill(_rootCanvasGroup);
        _rootCanvasGroup.FadeTo(1, FadeTime);
    }

    public void animateOut()
    {
        Tweens.Kill(_rootCanvasGroup);
        _rootCanvasGroup.FadeTo(0, FadeTime).OnComplete(() => Object.Active = false);
    }

    /// <summary>
    /// Being inside counts as well, or a state change during a claim would bring the progress back
    /// over the open room.
    /// </summary>
    protected override void afterStateChange() => _progressAreaCanvasGroup.Alpha = isLocked || _isInside ? 0 : 1;

    protected override void OnDestroy()
    {
        _before?.onUpdate -= AfterBefore;
        base.OnDestroy();
    }

    /// <summary>
    /// The smaller ratio, so that it fits both ways: from 200 by 100 to 600 by 400 gives min(3, 4)
    /// = 3.
    /// </summary>
    float Growth(Vector2 size) => MathF.Min(size.X / _startSize.X, size.Y / _startSize.Y);

    void Zoom(Vector3 place, Vector2 size, float growth, Ease ease)
    {
        // Tweens of an earlier zoom are stopped first, so that going back halfway doesn't leave
        // two of them at work.
        Tweens.Kill(_resizeRoot);
        _resizeWhenSelected.ForEach(static rect => Tweens.Kill(rect));
        _vuzavoviPositionAndSizers.ForEach(rect => rect.animate(growth, Ease.OutSine));
        _resizeRoot.FlyTo(place, ZoomTime);
        // The prizes' contents are fitted again at each step of the resize, as their own rects
        // change with the room. Prizes without that component are passed over.
        _resizeRoot.SizeTo(size, ZoomTime).Ease(ease).OnUpdate(() =>
        {
            foreach (VuzavoviPaviloQuorventPrize prize in _prizeVuzavovis)
                prize.Get<ScaleTargetsRelativeToRect>()?.setTargetsRelativeToRectCurrentSize();
        });
    }

    void Enter(bool inside)
    {
        _isInside = inside;
        foreach (VuzavoviPaviloQuorventPrize prize in _prizeVuzavovis)
            prize.animateRoomSelected(inside);
        foreach (Group group in _hideWhenSelected)
        {
            Tweens.Kill(group);
            // They vanish in 0.25 seconds but take 0.5 to return, as long as the zoom back.
            group.FadeTo(inside ? 0 : 1, inside ? FadeTime : ZoomTime);
        }
        // While it is active it covers the prizes, so they can be tapped only once it is off.
        _rootButton.Active = !inside;
    }

    void AfterBefore(VexmorRow row)
    {
        // The row can change without the room before being complete, and then the dot is left
        // alone.
        if (_exchangeNode.isPrevSiblingCompete())
            RefreshRedDot();
    }
}
