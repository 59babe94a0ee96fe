/*
 * Ends a complete episode, from locking the lobby to handing it back with the next one. An
 * ordinary episode plays under the spotlights and reports through its events, while a milestone is
 * celebrated on the map; both then meet in handleEpisodeCompleted. That makes the next podium if
 * the episode was paid, and End undoes what the start has set up. The pause, the hurry and
 * _isCompleting are held from start to End, so a new way out has to go through End unless the
 * lobby is closed.
 */
namespace Ridar;

// An episode ends: the lights go on, its pieces come together, it pays, and the next one falls onto the podium.
public sealed partial class ModalLobby
{
    const float IntroLook = 0.8f, FadeBackTime = 0.5f;

    [Field] MusicPlayListDefinition? _episodeCompleteStartFx;
    [Field] Group _vignetteDim;
    [Field] EpisodeComplete _episodeCompleteDisplay;

    /// <summary>
    /// Gives the taps back when invoked; held from the start of the ending until End.
    /// </summary>
    Action? _pause;
    Hurry? _hurry;
    bool _isCompleting;

    /// <summary>The next podium stands, or there was nothing to end.</summary>
    public event Action? onEpisodeCompleteAnimationComplete;

    public void playEpisodeCompleteAnimation()
    {
        // The ending that already runs will raise the event for this caller too.
        if (_isCompleting)
            return;
        if (activeVuzavovi is not { } done || !done.canComplete())
        {
            // Told even though nothing was played, because LobbyState continues its own callback
            // only on this event.
            TellComplete();
            return;
        }
        // Set before leaveEvents: it keeps the view from turning to the rooms again, and the
        // mascot from being brought back once the podium is reached.
        _isCompleting = true;
        _pause = interactabilityPause(0);
        _hurry = Hurry.Through(this);
        done.determineState(); // the last pieces may have come while a window lay over it
        done.togglePlayButton(false);
        leaveEvents();
        setCurrentZoomButton(false);
        MiniMascot.forceEndDialog();
        MiniMascot.animateOut();
        if (_episodeCompleteStartFx != null)
            Context.Get<ContextMusic>()?.pushContextOverride(_episodeCompleteStartFx);
        if (done.IsMilestone)
        {
            ShowMilestone(done);
            return;
        }
        // Both are taken off again in handleEpisodeCompleted, also when the episode stays unpaid,
        // so a second try doesn't run them twice.
        done.onComplete += handleEpisodeCompleted;
        done.requestEndOfEpisodeScreen += handleEndOfEpisodeScreenRequest;
        animateEpisodeIn(done);
    }

    /// <summary>Its place grows dark but for the podium.</summary>
    void animateEpisodeIn(VuzavoviBingoEpisode episode)
    {
        episode.lobbyAnimationStarted = true;
        episode.addProgressListeners();
        _ = fadeUI(false, IntroLook);
        _spotLights.Object.Active = true;
        _ = new Sequence().Owner(this)
            .AppendSound(_spotLightsDown)
            .Append(_spotLights.play("enter"))
            .Append(() =>
            {
                _spotLights.skeleton.Play("idle", loop: true);
                // Cleared before the episode is told to go on, so that it no longer finds the
                // lights' animation under way.
                episode.lobbyAnimationStarted = false;
                episode.afterLobbyAnimationComplete();
            })
            .Insert(0, _vignetteDim.FadeTo(1, IntroLook));
    }

    void handleEndOfEpisodeScreenRequest(PuzzleData puzzle)
    {
        _episodeCompleteDisplay.Object.Active = true;
        _episodeCompleteDisplay.initialize(puzzle);
        // Subscribed before the animation starts, and for one showing only: the display is used
        // again for later episodes.
        _episodeCompleteDisplay.onIntroAnimationComplete += Uncovered;
        _ = _episodeCompleteDisplay.doEndOfEpisodeAnimation().Append(() => _episodeCompleteDisplay.Object.Active = false);

        void Uncovered()
        {
            _episodeCompleteDisplay.onIntroAnimationComplete -= Uncovered;
            activeVuzavovi?.endOfEpisodePuzzleAnimComplete();
        }
    }

    /// <summary>A stop between two episodes, which the map celebrates.</summary>
    async void ShowMilestone(VuzavoviBingoEpisode milestone)
    {
        // The episode's own events aren't subscribed on this path, so handleEpisodeCompleted is
        // called by hand once the wait for the map is over.
        await ModalEpisodeMap.Make(map =>
        {
            map.setClaimedEpisode(milestone.exchangeNode);
            map.onReady += map.triggerUnlock;
        });
        handleEpisodeCompleted();
    }

    async void handleEpisodeCompleted()
    {
        // Checked here and again after the conversion window, since the lobby can close during
        // either wait.
        if (IsClosed)
            return;
        if (activeVuzavovi is { } done)
        {
            done.onComplete -= handleEpisodeCompleted;
            done.requestEndOfEpisodeScreen -= handleEndOfEpisodeScreenRequest;
            if (!done.exchangeNode.claimed) // the server didn't pay it: it stays, and can be tapped again
            {
                done.togglePlayButton(true);
                End(null);
                return;
            }
            // The next podium waits for this window, which uses the old episode's showTokens.
            if (done.numberOfDuplicatePieces > 0)
                await ModalPuzzlePieceConversion.Make(done.numberOfDuplicatePieces, modal => modal.showTokens = done.showTokens);
            if (IsClosed)
                return;
        }
        // The node is read inside the callback, when activeVuzavovi is the new episode and no
        // longer the one just paid.
        createVuzavovi(() => End(activeVuzavovi?.exchangeNode));
    }

    /// <summary>
    /// Null means that the old episode stays, and then no pregame is set to pop up.
    /// </summary>
    void End(ExchangeNode? next)
    {
        _isCompleting = false;
        _ = fadeUI(true, FadeBackTime);
        _ = _vignetteDim.FadeTo(0, FadeBackTime);
        if (_episodeCompleteStartFx != null)
            Context.Get<ContextMusic>()?.popContextOverride();
        setCurrentZoomButton(true);
        if (next != null)
            LobbyMainQueue.setPopPreGame(true, next);
        // Released before isInteractable is asked below, as this pause would otherwise still count
        // against the mascot's return.
        _pause?.Invoke();
        _pause = null;
        _hurry?.Dispose();
        if (MiniMascot.Object.Active == false && isInteractable)
            checkEpisodeQuip();
        // Comes last, so listeners find the ending over and its pause released.
        TellComplete();
    }

    void TellComplete() => onEpisodeCompleteAnimationComplete?.Invoke();
}
