/*
 * Ends the active episode in the lobby, if it can be completed, and tells listeners when that is
 * over. playEpisodeCompleteAnimation holds the lobby's input, then takes one of two ways: a
 * milestone is shown on the map, another episode plays its own ending and reports back through two
 * events. Both ways meet in handleEpisodeCompleted, which checks that the episode was claimed and
 * has the next one created. End then undoes what the start set up, so isCompleting, the pause, the
 * dimming and the music override belong to one run.
 */
namespace Ridar;

/// <summary>An episode ends: the lights go on, its pieces come together, it pays, and the next one falls onto the podium.</summary>
public sealed class LobbyEpisodeEnd : LobbyPart
{
    const float IntroLook = 0.8f, FadeBackTime = 0.5f;

    [Field] MusicPlayListDefinition? _episodeCompleteStartFx;
    [Field] Group _vignetteDim;
    [Field] EpisodeComplete _episodeCompleteDisplay;

    Action? _pause;
    Hurry? _hurry;

    public bool isCompleting { get; private set; }

    /// <summary>The next podium stands, or there was nothing to end.</summary>
    public event Action? onEpisodeCompleteAnimationComplete;

    public void playEpisodeCompleteAnimation()
    {
        // A second call during a run raises no event of its own; its listeners hear the one from
        // End.
        if (isCompleting)
            return;
        if (Lobby.activeVuzavovi is not { } done || !done.canComplete())
        {
            // Raised within the call itself, so whoever waits for it must subscribe before
            // calling.
            TellComplete();
            return;
        }
        isCompleting = true;
        _pause = Lobby.interactabilityPause(0);
        _hurry = Hurry.Through(Lobby);
        done.determineState(); // the last pieces may have come while a window lay over it
        done.togglePlayButton(false);
        View.leaveEvents();
        View.setCurrentZoomButton(false);
        Host.fallSilent();
        Host.stepAside();
        if (_episodeCompleteStartFx != null)
            Context.Get<ContextMusic>()?.pushContextOverride(_episodeCompleteStartFx);
        if (done.IsMilestone)
        {
            ShowMilestone(done);
            return;
        }
        done.onComplete += handleEpisodeCompleted;
        done.requestEndOfEpisodeScreen += handleEndOfEpisodeScreenRequest;
        animateEpisodeIn(done);
    }

    /// <summary>Its place grows dark but for the podium.</summary>
    void animateEpisodeIn(VuzavoviBingoEpisode episode)
    {
        episode.lobbyAnimationStarted = true;
        episode.addProgressListeners();
        _ = Lobby.fadeUI(false, IntroLook);
        _ = Lobby.spotLightEnter(() =>
        {
            // Cleared first, so that the episode no longer counts as animating when it is told to
            // go on.
            episode.lobbyAnimationStarted = false;
            episode.afterLobbyAnimationComplete();
        });
        _ = _vignetteDim.FadeTo(1, IntroLook);
    }

    void handleEndOfEpisodeScreenRequest(PuzzleData puzzle)
    {
        _episodeCompleteDisplay.Object.Active = true;
        _episodeCompleteDisplay.initialize(puzzle);
        _episodeCompleteDisplay.onIntroAnimationComplete += Uncovered;
        _ = _episodeCompleteDisplay.doEndOfEpisodeAnimation().Append(() => _episodeCompleteDisplay.Object.Active = false);

        void Uncovered()
        {
            // Each ending subscribes anew; left in place, this would run twice at the next one.
            _episodeCompleteDisplay.onIntroAnimationComplete -= Uncovered;
            Lobby.activeVuzavovi?.endOfEpisodePuzzleAnimComplete();
        }
    }

    /// <summary>A stop between two episodes, which the map celebrates.</summary>
    async void ShowMilestone(VuzavoviBingoEpisode milestone)
    {
        await ModalEpisodeMap.Make(map =>
        {
            map.setClaimedEpisode(milestone.exchangeNode);
            map.onReady += map.triggerUnlock;
        });
        handleEpisodeCompleted();
    }

    async void handleEpisodeCompleted()
    {
        // Asked again after the window below, since the lobby can close during an await.
        if (Lobby.IsClosed)
            return;
        if (Lobby.activeVuzavovi is { } done)
        {
            // An unpaid episode stays active and can end again, which would otherwise double these
            // handlers. For a milestone, which never added them, this does nothing.
            done.onComplete -= handleEpisodeCompleted;
            done.requestEndOfEpisodeScreen -= handleEndOfEpisodeScreenRequest;
            if (!done.exchangeNode.claimed) // the server didn't pay it: it stays, and can be tapped again
            {
                done.togglePlayButton(true);
                End(null);
                return;
            }
            if (done.numberOfDuplicatePieces > 0)
                await ModalPuzzlePieceConversion.Make(done.numberOfDuplicatePieces, modal => modal.showTokens = done.showTokens);
            if (Lobby.IsClosed)
                return;
        }
        // The callback reads activeVuzavovi only when it runs, not the value from before the
        // creation.
        Lobby.createVuzavovi(() => End(Lobby.activeVuzavovi?.exchangeNode));
    }

    /// <summary>
    /// With null, after an unpaid episode, no rooms are queued to open.
    /// </summary>
    void End(ExchangeNode? next)
    {
        isCompleting = false;
        _ = Lobby.fadeUI(true, FadeBackTime);
        _ = _vignetteDim.FadeTo(0, FadeBackTime);
        if (_episodeCompleteStartFx != null)
            Context.Get<ContextMusic>()?.popContextOverride();
        View.setCurrentZoomButton(true);
        if (next != null)
            LobbyMainQueue.setPopPreGame(true, next);
        // Released before isInteractable is asked below, and before listeners are told.
        _pause?.Invoke();
        _pause = null;
        _hurry?.Dispose();
        if (Host.isHidden && Lobby.isInteractable)
            Host.checkEpisodeQuip();
        TellComplete();
    }

    void TellComplete() => onEpisodeCompleteAnimationComplete?.Invoke();
}
