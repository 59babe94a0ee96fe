/*
 * Creates an icon for each matching "prefabs" row, then sorts and watches the icons it finds below
 * the tray. An icon raises onDetectState just before it chooses its state, and that sorts the
 * column anew; arrows and alerts follow a frame later, and also on scrolling. After a round, icons
 * have the column grown through scaleUpIconTray, and scaleDownIconTray brings it back. Both share
 * _trayExpanded with ShowWholeIcons, which sets the resting size that Resize starts from.
 */
using System.Numerics;

namespace Ridar;

/// <summary>
/// The column of feature icons beside the lobby and the choice of cards. Open features come first, by how important they are, then
/// the others by the level that they wait for. The icons are those that the table "prefabs" has a key for that begins with
/// "feature_icon_", and whatever a template puts there.
/// </summary>
public sealed class SharedLobbyIconsTray : MonoStateMachine
{
    const string KeyStart = "feature_icon_";
    const float ScrollTime = 0.5f, AlmostTop = 0.05f, AlmostBottom = 0.999f;

    [Field] MonoTray2 _iconTray;
    [Field] ScrollView _iconScrollRect;
    [Field] SceneObject? _iconTrayUpArrow, _iconTrayDownArrow;

    /// <summary>There is something new above or below what is seen.</summary>
    [Field] SceneObject? _alertIconTop, _alertIconBottom;

    /// <summary>Grows when the icons need room to show what they gained.</summary>
    [Field] SceneObject _iconHolderRect;
    [Field] ColumnLayout _verticleLayoutGroup;
    [Field] float _topPadding = 32;
    [Field] SceneObject? _topSpacer, _bottomSpacer;
    [Field] float _rectBottomTargetAmount, _rectTopTargetAmount;

    /// <summary>Makes room for the grown column.</summary>
    [Field] SceneObject? _bottomAnchorEventButton;
    [Field] float _eventIconTweenAmount = 75, _scaleInDuration = 0.25f;
    [Field] Sound? _trayCloseSfx, _iconPopSfx;

    /// <summary>What says so on the icons.</summary>
    SceneObject[] _alerts = [];
    /// <summary>
    /// The resting size and place of _iconHolderRect. Resize adds to these and not to the current
    /// values, so growing and shrinking leave no drift.
    /// </summary>
    Vector2 _size, _offset;
    bool _popEffectPlayed, _trayExpanded;

    /// <summary>In their order.</summary>
    public List<SharedFeatureIconBase> featureIcons { get; private set; } = [];

    /// <summary>Below 0 when the first stands above the second.</summary>
    public static int CompareIconsByLockStateAndPriority(SharedFeatureIconBase iconA, SharedFeatureIconBase iconB) => (iconA.isIconLocked(), iconB.isIconLocked()) switch
    {
        (true, true) => iconA.getUnlockLevel().CompareTo(iconB.getUnlockLevel()),
        (false, false) => iconB.getTrayPriority().CompareTo(iconA.getTrayPriority()),
        (var isLocked, _) => isLocked ? 1 : -1,
    };

    public bool containsIcon(SharedFeatureIconBase icon) => featureIcons.Contains(icon);

    protected override void OnCreate()
    {
        base.OnCreate();
        (_size, _offset) = (_iconHolderRect.SizeDelta, _iconHolderRect.Offset);
        foreach (TypeRow row in TypeSelect.Select("prefabs")?.rows ?? [])
            if (row.getString("key") is var key && key.StartsWith(KeyStart, StringComparison.Ordinal))
                Helpers.CreatePrefab(key, _iconTray.Object);
        sortIconsByPriority(); // whoever asks for them before the first frame finds them
    }

    protected override void Start()
    {
        // Gathered once, so an alert that is created later isn't counted. Tutorial alerts are
        // taken even while inactive; icons without an alert drop out through OfType.
        _alerts =
        [
            .. _iconTray.Object.GetAllBelow<TutorialAlert>(inactiveToo: true).Select(static alert => alert.Object),
            .. _iconTray.Object.GetAllBelow<SharedFeatureIconBase>().Select(static icon => icon.alert).OfType<SceneObject>(),
        ];
        sortIconsByPriority();
        // The sort runs before the icon's detectState, so the comparison has to rest on
        // isIconLocked, level and priority, not on the state the icon is in.
        foreach (SharedFeatureIconBase icon in featureIcons)
            icon.onDetectState += sortIconsByPriority;
        MonoModal.OnModalClose += forceUpdateIconTrayAlerts;
        Screen.Resized += ShowWholeIcons;
        ShowWholeIcons();
        _iconScrollRect.Scrolled += updateIconTrayArrows;
        _iconScrollRect.Scrolled += updateIconTrayAlerts;
    }

    /// <summary>The column ends where an icon does.</summary>
    void ShowWholeIcons() => Game.WaitOneFrame(() =>
    {
        // A frame has passed: the tray may be gone, featureIcons[0] needs at least one icon, and a
        // grown column must not be set back to its resting size.
        if (!Exists(this) || featureIcons.Count == 0 || _trayExpanded)
            return;
        float frame = _iconHolderRect.Size.Y - Window.Size.Y, icon = featureIcons[0].Object.Size.Y + _verticleLayoutGroup.Spacing;
        float room = Object.Size.Y - frame - _verticleLayoutGroup.Padding.Top - _verticleLayoutGroup.Padding.Bottom;
        // With room 450, icon 100 and six icons, four fit whole and spare is 50: the column gets
        // 50 shorter and moves up by 25, which keeps its top in place if the pivot is in the
        // middle. With three icons, spare is 150.
        float spare = room - icon * Math.Min(MathF.Floor(room / icon), featureIcons.Count);
        (_size, _offset) = (new(0, -spare), new(0, spare / 2));
        (_iconHolderRect.SizeDelta, _iconHolderRect.Offset) = (_size, _offset);
    });

    public void sortIconsByPriority()
    {
        List<SharedFeatureIconBase> icons = _iconTray.Object.GetAllBelow<SharedFeatureIconBase>();
        // Order is stable, so icons that compare as equal keep the order in which they were found.
        featureIcons = [.. icons.Order(Comparer<SharedFeatureIconBase>.Create(CompareIconsByLockStateAndPriority))];
        for (int i = 0; i < featureIcons.Count; i++)
            featureIcons[i].Object.SiblingIndex = i;
        Object.Active = featureIcons.Count > 0;
        Game.WaitOneFrame(() =>
        {
            if (!Exists(this))
                return;
            updateIconTrayArrows();
            updateIconTrayAlerts();
        });
    }

    /// <summary>However many icons pop, it is heard once.</summary>
    public void playPopSoundEffect()
    {
        // Nothing here clears the flag, so the sound comes once in the life of this tray.
        if (_popEffectPlayed)
            return;
        _popEffectPlayed = true;
        SoundPlayer.PlaySoundClip(_iconPopSfx);
    }

    public void scaleUpIconTray(float scaleUpDuration) => new Sequence().Owner(this).Append(() =>
    {
        // Several icons may ask for this after one round. Only the first may act, since the
        // neighbour moves by a relative amount and would be pushed further with each call.
        if (_trayExpanded)
            return;
        _trayExpanded = true;
        ShowSpacers(false);
        updateIconTrayArrows();
        Resize(_rectTopTargetAmount, _rectBottomTargetAmount, -_eventIconTweenAmount, scaleUpDuration);
    });

    public Sequence scaleDownIconTray(Action? callback) => new Sequence().Owner(this).AppendSound(_trayCloseSfx).Append(() =>
    {
        // The callback must run here too, or a caller that waits for it would hang when the column
        // hadn't grown.
        if (!_trayExpanded)
        {
            callback?.Invoke();
            return;
        }
        _trayExpanded = false;
        ShowSpacers(true);
        // Zeros lead back to _size and _offset; the neighbour goes back by the amount it was
        // moved, -75 and then +75 by default.
        Resize(0, 0, _eventIconTweenAmount, _scaleInDuration).OnComplete(() =>
        {
            updateIconTrayArrows();
            callback?.Invoke();
        });
    });

    public void updateIconTrayArrows()
    {
        // Progress runs from 0 at the top to 1 at the bottom. The margins hide an arrow when
        // almost nothing is left that way: at 0.03 there is no up arrow.
        bool scrolls = Scrolls && !_trayExpanded;
        float place = _iconScrollRect.Progress.Y;
        _iconTrayDownArrow?.Active = scrolls && place < AlmostBottom;
        _iconTrayUpArrow?.Active = scrolls && place > AlmostTop;
    }

    public void updateIconTrayAlerts()
    {
        bool above = false, below = false;
        if (Scrolls)
            foreach (SceneObject alert in _alerts)
            {
                above |= alert.IsAboveOf(Window);
                below |= alert.IsBelowOf(Window);
            }
        _alertIconTop?.Active = above;
        _alertIconBottom?.Active = below;
    }

    public Tween scrollToIcon(SharedFeatureIconBase icon, Action? callback, float seconds = ScrollTime) =>
        Helpers.ScrollToObject(icon.Object, ScrollPlace.Center, seconds, callback);

    /// <summary>The middle of the icon is in sight.</summary>
    public bool Shows(SharedFeatureIconBase icon) => icon.Object.WorldRect.Center.Y is var middle && middle < Window.WorldRect.Top && middle > Window.WorldRect.Bottom;

    SceneObject Window => _iconScrollRect.Content.Parent!;

    bool Scrolls => Window.Size.Y < _iconScrollRect.Content.Size.Y;

    /// <summary>
    /// Drops the modal to fit the event. It has a name so that OnDestroy can remove it again.
    /// </summary>
    void forceUpdateIconTrayAlerts(MonoModal modal) => updateIconTrayAlerts();

    void ShowSpacers(bool shown)
    {
        _topSpacer?.Active = shown;
        _bottomSpacer?.Active = shown;
        _verticleLayoutGroup.Padding = _verticleLayoutGroup.Padding with { Top = shown ? _topPadding : 0 };
    }

    /// <summary>Moves the column's ends that far beyond their places.</summary>
    Tween Resize(float top, float bottom, float neighbour, float seconds)
    {
        _bottomAnchorEventButton?.OffsetYTo(neighbour, seconds).Relative();
        // With top 100, bottom 40 and a pivot of 0.5, the height grows by 140 and the offset by 50
        // - 20 = 30, so the upper edge rises by 100 and the lower one sinks by 40.
        Vector2 size = _size + new Vector2(0, top + bottom), offset = _offset + new Vector2(0, top * _iconHolderRect.Pivot.Y - bottom * (1 - _iconHolderRect.Pivot.Y));
        _ = Tween.To(_iconHolderRect, static o => o.SizeDelta, static (o, size) => o.SizeDelta = size, size, seconds);
        // Size and offset take equally long, so the end of this tween stands for both.
        return _iconHolderRect.OffsetTo(offset, seconds);
    }

    protected override void OnDestroy()
    {
        // MonoModal and Screen outlive the tray, so their events must let go of it here. Callbacks
        // of WaitOneFrame may still come, which is why they check Exists.
        Tweens.Kill(this);
        MonoModal.OnModalClose -= forceUpdateIconTrayAlerts;
        Screen.Resized -= ShowWholeIcons;
        base.OnDestroy();
    }
}
