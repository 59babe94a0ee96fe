using Orientation = Ridar.TooltipBase.Orientation;

namespace Ridar;

/// <summary>
/// The icon of a feature that opens at some level, in the column beside the lobby and the choice of cards. A row of the table
/// "feature_unlocks" says when, and what is told then. Features derive theirs from this class, with a state for each of its looks, and
/// place the template "icons/FeatureIcon":
/// <code>
/// public sealed class SharedMissionsIcon : SharedFeatureIconBase
/// {
///     protected override void OnCreate() { base.OnCreate(); setStateDirty(); }
///     public override void detectState() => toState(isIconLocked() ? typeof(StateLocked) : typeof(StateActive));
///     public override void tapOpenModal() => ModalMissions.Make();
/// }
/// </code>
/// A row {"key": "feature_icon_missions", "path": "missions/SharedMissionsIcon"} of the table "prefabs" puts it into the column.
/// </summary>
public abstract class SharedFeatureIconBase : MonoStateMachine
{
    const float ReminderTime = 3;
    const int LockedTextWidth = 20;

    [Field] int _featureUnlockId;
    [Field] SceneObject? _toolTipOrigin;
    [Field] Orientation _toolTipOrientation = Orientation.NorthWest;

    /// <summary>Ridar stands on the right when he tells of it.</summary>
    [Field] public bool flipMascot { get; private set; }
    [Field] AnimationSequenceSkeleton? _unlockAnimation;

    /// <summary>Says on it that something waits there. The column tells of it while it is out of sight.</summary>
    public virtual SceneObject? alert => null;

    /// <summary>Says the level while it is locked.</summary>
    [Field] Text? _unlockLevelText;
    [Field] protected SharedLobbyIconsTray? _iconsTray;

    /// <summary>Where the hand comes from that points at it.</summary>
    [Field] public SharedTapigator.StartPosition tapigatorStartPosition { get; private set; } = SharedTapigator.StartPosition.BottomMiddle;
    [Field] public Button? button { get; private set; }

    /// <summary>Lets an icon that is off take no place in the column.</summary>
    [Field] protected LayoutElement? _layoutElement;

    bool _isStateDirty;
    VexmorMLNode? _awaited;
    readonly List<VexmorRowSet> _followed = [];
    (Color Color, float Grey)? _disabledLook;

    /// <summary>It is about to choose its state anew.</summary>
    public event Action? onDetectState;

    public TypeRow? featureUnlockTypeRow { get; private set; }
    public VexmorRow featureUnlockRow => Game.Me!.getRowSet("feature_unlocks").getOrCreate(FeatureUnlockId);

    /// <summary>Of the table "feature_unlocks".</summary>
    protected virtual int FeatureUnlockId => _featureUnlockId;

    /// <summary>How the player is told of it: "tooltip" or "dialog".</summary>
    public virtual string reminderType => Text("unlock_reminder_type");

    /// <summary>What the template "icons/FeatureIcon" brings, under whatever name its locked look has.</summary>
    public override void FillDefaults()
    {
        base.FillDefaults();
        button ??= Object.Get<Button>();
        _layoutElement ??= Object.Get<LayoutElement>();
        SceneObject? locked = Object.Children.FirstOrDefault(static child => child.Name.EndsWith("Locked", StringComparison.Ordinal));
        _unlockLevelText ??= locked?.Find("level/text")?.Get<Text>();
        _unlockAnimation ??= locked?.Find("lock")?.Get<AnimationSequenceSkeleton>();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        featureUnlockTypeRow = TypeSelect.Select("feature_unlocks", FeatureUnlockId);
        _iconsTray ??= Object.GetAbove<SharedLobbyIconsTray>();
        Follow(Game.Me!.getRowSet("feature_unlocks")); // when others open, it may have to wait
        Follow(Game.Me.getRowSet("payouts_milestones")); // with the player's level, it says something else
    }

    protected override void Update()
    {
        base.Update();
        if (!_isStateDirty)
            return;
        _isStateDirty = false;
        onDetectState?.Invoke();
        if (_unlockLevelText != null && isIconLocked())
            _unlockLevelText.Value = (Helpers.OpensLater(FeatureUnlockId, "Tomorrow", "In {0} days") ?? (OpensSoon ? new("Soon") : new("Level {0}", getUnlockLevel()))).value;
        detectState();
    }

    /// <summary>Lets it choose its state in the next frame, however often this is called.</summary>
    public void setStateDirty() => _isStateDirty = true;

    /// <summary>Lets it choose its state anew when something changes in that set of the player's rows.</summary>
    protected void Follow(VexmorRowSet rows)
    {
        _followed.Add(rows);
        rows.OnFrameAfterChange += setStateDirty;
    }

    /// <summary>The same as soon as a rule is met that keeps it locked or off; null for none. It takes the place of the last one.</summary>
    protected void Await(VexmorMLNode? requirement)
    {
        _awaited?.dispose();
        _awaited = requirement?.canAfford() == false ? requirement : null;
        if (_awaited == null)
            return;
        _awaited.activateEvents(0);
        _awaited.onProgress += rule =>
        {
            if (rule.canAfford())
                setStateDirty();
        };
    }

    /// <summary>One that isn't there takes no place in the column, nor the taps of another that has come to where it stood.</summary>
    protected void ShowIn(bool isThere, SceneObject? content = null)
    {
        button?.Enabled = isThere;
        content?.Active = isThere;
        _layoutElement?.Ignore = !isThere;
    }

    protected override void OnDestroy()
    {
        _awaited?.dispose();
        _followed.ForEach(rows => rows.OnFrameAfterChange -= setStateDirty);
        base.OnDestroy();
    }

    public virtual void detectState() { }

    /// <summary>Opens the feature's window.</summary>
    public virtual void tapOpenModal() { }

    /// <summary>A tap while it is locked.</summary>
    public void tapLocked() =>
        TooltipFactory.CreateTooltipText((Helpers.OpensLater(FeatureUnlockId) ?? (OpensSoon ? new("Not open yet") : new(LockedText, getUnlockLevel()))).value,
            Object, Orientation.East, LockedTextWidth);

    /// <summary>The player has its level, and comes to it in a moment.</summary>
    bool OpensSoon => Game.Me!.playerLevel >= getUnlockLevel();

    protected virtual string LockedText => "Needs level {0}";

    public virtual string getTutorialKey() => Text("tutorial_key");

    /// <summary>The highest stands first.</summary>
    public virtual int getTrayPriority() => featureUnlockTypeRow is { } row && row.hasColumn("tray_priority") ? row.getInt("tray_priority") : 0;

    public virtual bool isIconLocked() => featureUnlockRow.getInt("claims") < 1;

    /// <summary>The player's level at which it opens.</summary>
    public virtual int getUnlockLevel() => featureUnlockTypeRow is { } row ? (int)row.getVXM("req_ml").targetHuman() : 0;

    public virtual bool isIconTutorialAvailable() => getTutorialKey() is { Length: > 0 } key && (ZEMBTutorials.IsActive(key) || ZEMBTutorials.TutorialAvailable(key));

    /// <summary>What Ridar says when it opens.</summary>
    public virtual string getUnlockDialog() => Localized("unlock_dialogs");

    public virtual string getUnlockTooltipText() => Localized("unlock_tooltip_text");

    public virtual void tryScollToIcon(Action? callback)
    {
        if (_iconsTray != null)
            _iconsTray.scrollToIcon(this, callback);
        else
            callback?.Invoke();
    }

    public virtual Sequence playUnlockAnimation()
    {
        if (_unlockAnimation == null)
            return new();
        SceneObject padlock = _unlockAnimation.Object, home = padlock.Parent!;
        // The icon looks open by now, and what it showed while it was locked is hidden.
        return new Sequence().Owner(this)
            .Append(() => padlock.SetParent(Object))
            .Append(_unlockAnimation.play("open"))
            .Append(() => padlock.SetParent(home));
    }

    /// <summary>Ends when its text was there long enough to be read.</summary>
    public virtual Sequence playToolTipReminderSequence() => new Sequence().Owner(this)
        .Append(() => TooltipFactory.CreateTooltipText(getUnlockTooltipText(), _toolTipOrigin ?? Object, _toolTipOrientation, duration: ReminderTime))
        .AppendInterval(ReminderTime);

    public virtual void afterDialogueTutorial() => setButtonInteractable(true);

    /// <summary>One that can't be tapped for a moment looks as ever.</summary>
    public virtual void setButtonInteractable(bool interactable)
    {
        if (button == null || button.Interactable == interactable)
            return;
        ControlLook look = button.Look;
        if (interactable)
            (look.Disabled, look.DisabledGrey) = _disabledLook ?? (look.Disabled, look.DisabledGrey);
        else
        {
            _disabledLook = (look.Disabled, look.DisabledGrey);
            (look.Disabled, look.DisabledGrey) = (look.Normal, 0);
        }
        button.Interactable = interactable;
    }

    string Text(string column) => featureUnlockTypeRow is { } row && row.hasColumn(column) ? row.getString(column) : "";

    string Localized(string column) => Text(column) is { Length: > 0 } key ? new StringLocalized(key).value : "";
}
