namespace Ridar;

// What players are shown here once.
public sealed partial class ModalLobby : ITeachesWildPieces, IShowsCardSettings
{
    const float LookAround = 3, Dim = 0.7f;

    /// <summary>So small does he find room there.</summary>
    const float BesideRooms = 0.7f;

    [Field] TutorialDimAndHighlight _tutorialDim;

    /// <summary>What the pieces of the first picture are for, as soon as the lobby lies open.</summary>
    [Field] TutorialPlayer _firstPicture;

    /// <summary>The player hasn't looked around here yet, and is about to be shown the picture.</summary>
    public bool isNew => activeVuzavovi != null && !_hasShownPicture && _firstPicture.isDue;

    /// <summary>What leads to the season; events belong to it.</summary>
    [Field] LobbySlot _sharedSeasonsButton;

    /// <summary>Ridar steps in front for that, and back to the podium afterwards. Any window that opens meanwhile ends it, as the map does.</summary>
    async void playFirstPicture()
    {
        _ = MiniMascot.animateOut();
        _firstPicture.play();
        while (_firstPicture.isPlaying)
        {
            await Await.Callback(static done => Game.WaitOneFrame(done));
            if (OpenModals.Count != _openModalsCount)
                _firstPicture.leave();
        }
        if (!IsClosed)
            checkEpisodeQuip();
    }

    /// <summary>Shows who got their first joker where its picture is, unless another window is open.</summary>
    public void tryPlayWildPuzzlePieceTutorial()
    {
        if (activeVuzavovi is { IsMilestone: false } && !_firstPicture.isPlaying && OpenModals.Count == _openModalsCount && ZEMBTutorials.TutorialAvailable(Constants.Tutorial.WildPuzzlePiece.Key) &&
            ZEMBTutorials.TutorialBegin(Constants.Tutorial.WildPuzzlePiece.Key))
            playWildPuzzlePieceTutorial();
    }

    public void playWildPuzzlePieceTutorial()
    {
        if (activeVuzavovi is not { IsMilestone: false } episode)
            return;
        float wait = LookAround;
        if (_eventsZoomed)
        {
            zoomInEvents(false);
            wait += ZoomTime;
        }
        _ = new Sequence().Owner(this).AppendInterval(wait).Append(() =>
        {
            if (!Exists(episode) || OpenModals.Count != _openModalsCount)
            {
                // The player was faster. The choice of cards goes on with it by itself.
                if (!OpenModals.OfType<ModalPregame1>().Any())
                    ZEMBTutorials.TutorialCancel(Constants.Tutorial.WildPuzzlePiece.Key);
                return;
            }
            if (_eventsZoomed || _isZooming)
            {
                playWildPuzzlePieceTutorial(); // the player has turned away from the podium
                return;
            }
            MiniMascot.forceEndDialog(); // his bubble would hang over it
            _tutorialDim.dimAndHightlight(episode.Object, () =>
            {
                SharedTapigator.ClearInstance();
                openRooms(episode.exchangeNode);
            }, Dim);
            SharedTapigator.GetInstance().pointToTarget(episode.Object);
        });
    }

    /// <summary>The rooms of events open before the player's eyes, and Ridar says what they are.</summary>
    public void playEventUnlockAnimation(Action? callback)
    {
        if (_eventRooms is not { } rooms)
        {
            callback?.Invoke();
            return;
        }
        Action release = interactabilityPause(0);
        Hurry hurry = Hurry.Through(this);
        Mascot.setData(new(_mascotAnchorFTUE, CanvasManager.Layer.UI, BesideRooms));
        Mascot.animateOut(immediate: true);
        _ = new Sequence().Owner(this).AppendInterval(1).Append(() => zoomInEvents(true)).AppendInterval(ZoomTime + 0.5f).Append(() => rooms.unlockEvents(() =>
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
            _tutorialDim.dimAndHightlight(_sharedSeasonsButton.Object, SharedTapigator.ClearInstance, 1, growShrink: false, existingButton: button);
            SharedTapigator.GetInstance().pointToTarget(_sharedSeasonsButton.Object);
        }
    }
}
