using System.Numerics;

namespace Ridar;

// Its picture is complete: the pieces fly together, the episode is claimed, and the map opens the next one.
public sealed partial class VuzavoviBingoEpisode
{
    const float BurstTime = 0.8f, Spread = 1.4f, SlamWait = 0.35f, SlamTime = 0.5f, RaysTime = 0.5f, PictureSize = 640, PictureHeight = -50;

    VexmorMLNode? _progressML;

    /// <summary>Pieces that the finished picture didn't need. They were paid for; the counters leave that out until <see cref="showTokens"/> is called.</summary>
    public int numberOfDuplicatePieces { get; private set; }
    public Action? showTokens { get; private set; }

    /// <summary>Its reward has been shown, or it could not be claimed.</summary>
    public event Action? onComplete;

    /// <summary>The puzzle lies together. Whoever shows it calls <see cref="endOfEpisodePuzzleAnimComplete"/>.</summary>
    public event Action<PuzzleData>? requestEndOfEpisodeScreen;

    /// <summary>The lobby makes an entrance of it, and it must not begin before.</summary>
    public bool lobbyAnimationStarted { get; set; }

    public bool listenersActive => _progressML != null;

    public bool canComplete() => exchangeNode.isExchangeable();

    /// <summary>Completes itself as soon as its requirement is met.</summary>
    public void addProgressListeners()
    {
        if (listenersActive)
            return;
        _progressML = exchangeNode.getReq();
        _progressML.activateEvents(0);
        _progressML.onProgress += handleProgress;
        tryComplete();
    }

    public void removeProgressListeners()
    {
        if (_progressML == null)
            return;
        _progressML.onProgress -= handleProgress;
        _progressML.dispose();
        _progressML = null;
    }

    public void tryComplete()
    {
        if (canComplete() && !lobbyAnimationStarted && isProgressActive)
            afterLobbyAnimationComplete();
    }

    public void afterLobbyAnimationComplete()
    {
        if (_rewardMachine.state is EpisodeReward.StateCompleting)
            return;
        _rewardMachine.toState<EpisodeReward.StateCompleting>();
        removeProgressListeners();
        if (!IsMilestone && Puzzle is { } puzzle)
            Assemble(puzzle);
        else
            _ = new Sequence().Owner(this).Append(_podium.skeleton.DOFlashWhite(0.2f)).Join(_godRays.FadeTo(1, 0.25f)).Append(Claim);
    }

    public void endOfEpisodePuzzleAnimComplete()
    {
        if (_rewardMachine.state is EpisodeReward.StateCompleting)
            Claim();
    }

    void handleProgress(VexmorML progress)
    {
        if (progress.canAfford())
            tryComplete();
    }

    /// <summary>The pieces burst out of their frame, and come together as a picture in the middle of the screen.</summary>
    void Assemble(PuzzleData puzzle)
    {
        SceneObject table = new("pieces", CanvasManager.GetLayer(CanvasManager.Layer.TopMost)) { Size = new(PictureSize), Offset = new(0, PictureHeight) };
        PuzzleOutlines outlines = PuzzleOutlines.Of(puzzle.sizeX, puzzle.sizeY);
        _rewardMachine.Object.Active = true;
        _puzzlePill.Object.Active = true;
        _puzzlePill.Alpha = 1;
        Sequence burst = new Sequence().Append(_puzzlePill.Object.ScaleTo(1.8f, 0.4f).Ease(Ease.OutCubic)).Join(_puzzlePill.FadeTo(0, 0.3f).Ease(Ease.OutCubic)),
            slam = new();
        for (int i = 0; i < outlines.Pieces.Count; i++)
        {
            Rect place = outlines.Places[i];
            Vector2 home = (place.Center - new Vector2(0.5f)) * PictureSize, from = table.ToLocal(_puzzle.getPiece(i).WorldRect.Center);
            SceneObject piece = new($"piece{i}", table) { Size = place.Size * PictureSize, Position = new(from, 0), Scale = new(_puzzle.Object.WorldRect.Width / PictureSize) };
            piece.Add<Image>(image => (image.Picture, image.CatchesPointer) = (puzzle.pieceSprite(i), false));
            piece.Angle = Rng.Float(-25, 25);
            burst.Insert(0, piece.MoveTo(new Vector3(home * Spread, 0), BurstTime).Ease(Ease.OutCubic)).Insert(0, piece.ScaleTo(1, BurstTime).Ease(Ease.OutCubic));
            slam.Insert(0, piece.MoveTo(new Vector3(home, 0), SlamTime).Ease(Ease.InBack)).Insert(0, piece.TurnTo(0, SlamTime).Ease(Ease.InQuad));
        }
        _ = new Sequence().Owner(this)
            .AppendSound("kit/burst")
            .Append(burst)
            .AppendInterval(SlamWait)
            .Append(slam)
            .AppendSound("episodes/puzzle-complete")
            .Append(() =>
            {
                Template.Create("kit/StarBurst", table).Scale = new(6);
                _ = _godRays.FadeTo(1, 0.2f);
                _godRays.Object.ScaleTo(1.4f, RaysTime);
                _podium.skeleton.DOFlashWhite(RaysTime);
                if (requestEndOfEpisodeScreen != null)
                    requestEndOfEpisodeScreen(puzzle);
                else
                    endOfEpisodePuzzleAnimComplete();
                table.DestroyAfter(RaysTime);
            })
            .AppendInterval(RaysTime)
            .Append(_godRays.FadeTo(0, 0.2f));
    }

    /// <summary>Nothing is celebrated that the server has not accepted.</summary>
    async void Claim()
    {
        int duplicates = ModalPuzzlePieceConversion.GetNumPuzzlePiecesToConvert(exchangeNode);
        ServerRequest reply = await exchangeNode.claim();
        if (!Exists(this))
            return;
        _puzzlePill.Object.Scale = new(1);
        _puzzlePill.Alpha = 1;
        if (reply.wasSuccessful)
        {
            RidarVoice.Say("well-done");
            numberOfDuplicatePieces = duplicates;
            showTokens = SharedInventoryVexmorRow.KeepBack("currencies", Constants.Currencies.BingoToken, SurplusPieces.Worth(RuleWorld.Instance, duplicates));
            await ShowReward(Helpers.ServerRequestPayout(reply));
            if (!Exists(this))
                return;
        }
        else
            await ModalMessage.Refuse(new("Not quite ready yet. Try again in a moment!"));
        _ = _godRays.FadeTo(0, 0.25f);
        determineState();
        onComplete?.Invoke();
    }

    /// <summary>The reward is shown in front of the map, which goes on to the next episode when it was taken.</summary>
    async Task ShowReward(VexmorML payout)
    {
        if (exchangeNode.children.Count == 0)
        {
            await ModalItemsReceived.Make(payout, static modal => modal.mascotAppears = false);
            return;
        }
        ModalEpisodeMap? map = null;
        Task walked = Task.CompletedTask;
        await ModalItemsReceived.Make(payout, modal =>
        {
            modal.setTitleText(new("{0} is complete!", new StringLocalized(exchangeNode.typeRow.getString("display_name"))));
            walked = ModalEpisodeMap.Make(made =>
            {
                made.setClaimedEpisode(exchangeNode);
                map = made;
            });
        }, static modal => modal.blocker?.setBlockerBehindModal(), "modal_super_items_received");
        map?.triggerUnlock();
        await walked;
    }
}
