namespace Ridar;

/// <summary>What players are shown in the lobby once.</summary>
public sealed class LobbyLessons : LobbyPart
{
    const float LookAround = 3, Dim = 0.7f;

    /// <summary>So small does he find room there.</summary>
    const float BesideRooms = 0.7f;

    [Field] TutorialDimAndHighlight _tutorialDim;

    /// <summary>Where Ridar walks in to tell something, and where he presents the rooms of events.</summary>
    [Field] SceneObject _mascotAnchor, _mascotAnchorFTUE;

    /// <summary>What the pieces of the first picture are for, as soon as the lobby lies open.</summary>
    [Field] TutorialPlayer _firstPicture;

    /// <summary>What leads to the season; events belong to it.</summary>
    [Field] LobbySlot _sharedSeasonsButton;

    bool _hasShownPicture;
    Sequence _wildPiece;

    /// <summary>The lesson for which only one thing in the lobby can be tapped now.</summary>
    string? _lit;

    /// <summary>The player hasn't looked around here yet, and is about to be shown the picture.</summary>
    public bool isNew => Lobby.activeVuzavovi != null && !_hasShownPicture && _firstPicture.isDue;

    static SharedMascot Mascot => SharedMascot.GetInstance();

    public void begin()
    {
        Mascot.setData(new(_mascotAnchor, CanvasManager.Layer.UI));
        Mascot.animateOut(immediate: true);
    }

    /// <summary>Ridar steps in front for that, and back to the podium afterwards. Any window that opens meanwhile ends it, as the map does.</summary>
    public async void playFirstPicture()
    {
        _hasShownPicture = true;
        Host.stepAside();
        _firstPicture.play();
        while (_firstPicture.isPlaying)
        {
            await Await.Callback(static done => Game.WaitOneFrame(done));
            if (!Lobby.liesOpen)
                _firstPicture.leave();
        }
        if (!Lobby.IsClosed)
            Host.checkEpisodeQuip();
    }

    /// <summary>Shows who got their first joker where its picture is, unless another window is open.</summary>
    public void tryPlayWildPuzzlePieceTutorial()
    {
        if (Lobby.activeVuzavovi is { IsMilestone: false } && !_firstPicture.isPlaying && Lobby.liesOpen &&
            ZEMBTutorials.TutorialAvailable(Constants.Tutorial.WildPuzzlePiece.Key) &&
            ZEMBTutorials.TutorialBegin(Constants.Tutorial.WildPuzzlePiece.Key, logStart: false))
            playWildPuzzlePieceTutorial();
    }

    public void playWildPuzzlePieceTutorial()
    {
        if (Lobby.activeVuzavovi is not { IsMilestone: false } episode)
            return;
        float wait = LookAround;
        if (View.isAtEvents)
        {
            View.zoomInEvents(false);
            wait += LobbyView.ZoomTime;
        }
        _wildPiece.Kill();
        _wildPiece = new Sequence().Owner(this).AppendInterval(wait).Append(() =>
        {
            if (!ZEMBTutorials.IsActive(Constants.Tutorial.WildPuzzlePiece.Key))
                return;
            if (!Exists(episode) || !Lobby.liesOpen)
            {
                // The player was faster. The choice of cards goes on with it, or leaves it to the lobby again, which begins anew when it lies open.
                if (!MonoModal.OpenModals.OfType<ModalPregame1>().Any(static rooms => rooms.canTeachWildPieces))
                    ZEMBTutorials.TutorialEnd(Constants.Tutorial.WildPuzzlePiece.Key, TutorialEnding.Dropped);
                return;
            }
            if (View.isAtEvents || View.isZooming)
            {
                playWildPuzzlePieceTutorial(); // the player has turned away from the podium
                return;
            }
            Host.fallSilent();
            ZEMBTutorials.LogStart(Constants.Tutorial.WildPuzzlePiece.Key);
            _lit = Constants.Tutorial.WildPuzzlePiece.Key;
            _tutorialDim.dimAndHightlight(episode.Object, () =>
            {
                _lit = null;
                SharedTapigator.ClearInstance();
                Lobby.openRooms(episode.exchangeNode);
            }, Dim);
            SharedTapigator.GetInstance().pointToTarget(episode.Object);
        });
    }

    /// <summary>Whoever doesn't want to tap what is lit has seen the lesson. False when nothing is.</summary>
    public bool leave()
    {
        if (_lit is not { } lesson)
            return false;
        _lit = null;
        SharedTapigator.ClearInstance();
        _tutorialDim.cleanUpHighlight();
        ZEMBTutorials.TutorialEnd(lesson);
        return true;
    }

    /// <summary>The rooms of events open before the player's eyes, and Ridar says what they are.</summary>
    public void playEventUnlockAnimation(Action? callback)
    {
        if (View.eventRooms is not { } rooms)
        {
            callback?.Invoke();
            return;
        }
        Action release = Lobby.interactabilityPause(0);
        Hurry hurry = Hurry.Through(Lobby);
        Mascot.setData(new(_mascotAnchorFTUE, CanvasManager.Layer.UI, BesideRooms));
        Mascot.animateOut(immediate: true);
        _ = new Sequence().Owner(this).AppendInterval(1).Append(() => View.zoomInEvents(true)).AppendInterval(LobbyView.ZoomTime + 0.5f).Append(() => rooms.unlockEvents(() =>
        {
            Mascot.animateIn(() => Mascot.playLocalizationLow("ftue_pavilo_events_dialog_1", () =>
            {
                Mascot.animateOut(() => Mascot.updateAnchor(_mascotAnchor, placeOffScreen: true));
                rooms.unlockEvents(Finish);
            }, disableSkip: false));
        }));

        void Finish()
        {
            release();
            hurry.Dispose();
            callback?.Invoke();
            bool hasCollections = TypeSelect.Select("feature_unlocks", Constants.ExchangeNodeIds.FeatureUnlocks.Collections) is { } row && row.getBool("active");
            if (hasCollections || _sharedSeasonsButton.content?.GetBelow<Button>() is not { } button)
            {
                ZEMBTutorials.TutorialEnd(Constants.Tutorial.PaviloEvents.Key);
                return;
            }
            _lit = Constants.Tutorial.PaviloEvents.Key;
            _tutorialDim.dimAndHightlight(_sharedSeasonsButton.Object, () =>
            {
                _lit = null;
                SharedTapigator.ClearInstance();
            }, 1, growShrink: false, existingButton: button);
            SharedTapigator.GetInstance().pointToTarget(_sharedSeasonsButton.Object);
        }
    }
}
