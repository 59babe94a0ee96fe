namespace Ridar;

/// <summary>
/// Tells players of a feature that has opened: its lock springs open, and a speech bubble or Ridar himself says what it is. With him
/// the screen gets dark, and the hand points at the icon, which opens the feature.
/// </summary>
public sealed class FeatureIconTutorialController : Component
{
    const float Dim = 0.7f;

    [Field] SharedLobbyIconsTray _tray;
    [Field] TutorialDimAndHighlight _dialogDim;
    [Field] SceneObject _mascotAnchorLeft, _mascotAnchorRight;
    [Field] Sound? _unlockSfx, _dialogSfx;

    /// <summary>It is the lobby's, which goes on with it the next time.</summary>
    [Field] bool _goesOn;

    SharedFeatureIconBase? _currentFeatureUnlockIcon;
    Action? _callback;
    Button? _highlightButton;

    /// <summary>The back key is the lesson's while it has the screen.</summary>
    Action _backKey = static () => { };

    public string tutorialKey { get; private set; } = "";

    /// <summary>Looks for an icon whose feature the player should be told of. Whoever asked begins its tutorial and then lets it play.</summary>
    /// <param name="onCompleteCallback">Called once, when all is said.</param>
    public bool checkForAvailableFeatureIconTutorial(Action? onCompleteCallback, Action? noneAvailableCallback = null)
    {
        Forget();
        _currentFeatureUnlockIcon = ZEMBTutorials.HasTaught ? null : _tray.featureIcons.Find(static icon => icon.isIconTutorialAvailable());
        if (_currentFeatureUnlockIcon is not { } icon)
        {
            noneAvailableCallback?.Invoke();
            return false;
        }
        (_callback, tutorialKey) = (onCompleteCallback, icon.getTutorialKey());
        return true;
    }

    /// <summary>Begins the tutorial that was found, and plays it. Nobody can tap past it meanwhile.</summary>
    public bool begin(MonoModal screen)
    {
        Action release = screen.interactabilityPause();
        bool hasBegun = ZEMBTutorials.TutorialBegin(tutorialKey, afterStartLog: new(_ =>
        {
            release();
            playTutorialSequence();
        }));
        if (!hasBegun)
            release();
        return hasBegun;
    }

    void playTutorialSequence()
    {
        if (!Exists(this) || _currentFeatureUnlockIcon is not { } icon)
            return;
        icon.setButtonInteractable(false);
        // A feature that has nothing for Ridar to say is told of in a bubble.
        if (icon.reminderType == "dialog" && icon.getUnlockDialog() is { Length: > 0 } dialog)
        {
            _backKey = EventMediator.EscapeEventPause(Skip);
            _dialogDim.dim(Dim, blocksRaycasts: true);
            Unlock(icon, dims: true, () => Speak(icon, dialog));
        }
        else
            Unlock(icon, dims: false, () => BringBack(icon, () =>
            {
                icon.setButtonInteractable(true);
                _ = icon.playToolTipReminderSequence().Append(() =>
                {
                    Complete();
                    ZEMBTutorials.TutorialEnd(tutorialKey);
                });
            }));
    }

    /// <summary>Others may have opened while its lock sprang, and moved it out of sight.</summary>
    void BringBack(SharedFeatureIconBase icon, Action then)
    {
        if (!_tray.containsIcon(icon) || _tray.Shows(icon))
            then();
        else
            icon.tryScollToIcon(() =>
            {
                if (Exists(this))
                    then();
            });
    }

    void Unlock(SharedFeatureIconBase icon, bool dims, Action then) => icon.tryScollToIcon(() =>
    {
        if (!Exists(this))
            return;
        if (dims)
        {
            _highlightButton = _dialogDim.dimAndHightlight(icon.Object, () => IconTapped(icon), Dim, growShrink: false, setCanvasLayerInstead: true);
            _highlightButton.Interactable = false;
        }
        _ = new Sequence().Owner(this).AppendSound(_unlockSfx).Append(icon.playUnlockAnimation()).Append(then);
    });

    /// <summary>Who knows it need not listen: the icon can be tapped from the beginning.</summary>
    void Speak(SharedFeatureIconBase icon, string dialog)
    {
        _highlightButton?.Interactable = true;
        SharedMascot ridar = SharedMascot.GetInstance();
        ridar.setData(new(icon.flipMascot ? _mascotAnchorRight : _mascotAnchorLeft, CanvasManager.Layer.TopMost, 1,
            icon.flipMascot ? SharedMascot.Facing.Right : SharedMascot.Facing.Left));
        ridar.animateOut(immediate: true);
        SoundPlayer.PlaySoundClip(_dialogSfx);
        ridar.animateIn(() =>
        {
            if (IsWaitingFor(icon))
                ridar.PlayLocalizationAbove(dialog, () =>
                {
                    if (!IsWaitingFor(icon))
                        return;
                    ridar.animateOut(ridar.resetMascot);
                    PointAt(icon);
                    icon.afterDialogueTutorial();
                    Complete();
                }, disableSkip: false);
        });
    }

    /// <summary>First what Ridar says, then the lesson, which has been seen then.</summary>
    void Skip()
    {
        if (_currentFeatureUnlockIcon is not { } icon || _highlightButton is not { Interactable: true })
            return; // its lock still springs open
        if (SharedMascot.GetInstance() is IBackReceiver { wantsBack: true } ridar)
        {
            ridar.processBackInput();
            return;
        }
        Leave(icon);
        _dialogDim.cleanUpHighlight();
        ZEMBTutorials.TutorialEnd(tutorialKey);
        Complete();
    }

    bool IsWaitingFor(SharedFeatureIconBase icon) => Exists(this) && _currentFeatureUnlockIcon == icon;

    static void PointAt(SharedFeatureIconBase icon)
    {
        SharedTapigator hand = SharedTapigator.GetInstance();
        hand.startPosition = icon.tapigatorStartPosition;
        hand.pointToTarget(icon.Object);
    }

    /// <summary>Other features may open meanwhile and move the column. What is lit stays in sight all the same: nothing clips it where it would go.</summary>
    protected override void Update()
    {
        if (_highlightButton == null || _currentFeatureUnlockIcon is not { } icon || !_tray.containsIcon(icon) || _tray.Shows(icon))
            return;
        _tray.scrollToIcon(icon, null, 0);
        if (SharedTapigator.IsPointing)
            PointAt(icon);
    }

    void IconTapped(SharedFeatureIconBase icon)
    {
        Leave(icon);
        icon.tapOpenModal();
        Complete();
    }

    void Leave(SharedFeatureIconBase icon)
    {
        _backKey();
        SharedTapigator.ClearInstance();
        _currentFeatureUnlockIcon = null;
        if (SharedMascot.GetInstance() is { currentData.anchor: { } place } ridar && (place == _mascotAnchorLeft || place == _mascotAnchorRight))
            ridar.animateOut(immediate: true); // what opens may want him elsewhere
        icon.afterDialogueTutorial();
    }

    void Complete()
    {
        Action? callback = _callback;
        _callback = null;
        callback?.Invoke();
    }

    void Forget() => (_currentFeatureUnlockIcon, _callback, _highlightButton, tutorialKey) = (null, null, null, "");

    /// <summary>What was left in the middle goes on in the lobby, or holds up no other tutorial.</summary>
    protected override void OnDestroy()
    {
        _backKey();
        if (!_goesOn || LobbyLesson.Of(tutorialKey) == null)
            ZEMBTutorials.TutorialEnd(tutorialKey, TutorialEnding.Dropped);
        Forget();
    }
}
