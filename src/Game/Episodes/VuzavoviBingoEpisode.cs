using Orientation = Ridar.TooltipBase.Orientation;

namespace Ridar;

/// <summary>
/// An episode on its podium: large in the lobby, where its picture grows and rounds begin, and one after the other on the map and in
/// the profiles of others. It claims itself when its picture is complete.
/// </summary>
public sealed partial class VuzavoviBingoEpisode : MonoVuzavovi, ILocalized
{
    const string LockAnimationIdle = "idle", LockAnimationOpen = "open";
    const float LockedGrey = 0.7f;

    [Field] AnimationSequenceSkeleton _podium, _podiumLock;
    [Field] EpisodeReward _rewardMachine;

    /// <summary>The picture with the pieces that were found, and how many there are.</summary>
    [Field] Group _puzzlePill;
    [Field] PuzzleShaderController _puzzle;
    [Field] List<SharedVXMProgressText> _progressTexts;

    [Field] Group _episodeCompleteBanner;
    [Field] Image _godRays;

    /// <summary>There only where rounds can be begun.</summary>
    [Field] List<SceneObject> _playButtons;
    [Field] Text _name;

    [Field] Color _lockedColor = new(0.72f, 0.66f, 0.92f);
    [Field] Sound? _lockedSfx, _clickSfx, _unlockSFX;
    [Field] SceneObject _tooltipParent;
    [Field] Orientation _tooltipOrientation = Orientation.South;
    [Field] int _tooltipCharOveride = 30;

    Action? _lobbyEpisodeComplete;
    bool _showProgress = true;

    /// <summary>It was tapped, and there was nothing to claim.</summary>
    public event Action<VuzavoviBingoEpisode>? onTap;

    /// <summary>Where this player is with it; none in the profile of somebody else.</summary>
    public ExchangeNode exchangeNode { get; private set; } = null!;

    /// <summary>The last episode can still be played when its picture is complete.</summary>
    public bool interactableAfterComplete { get; set; }

    public bool isProgressActive => _rewardMachine.state is EpisodeReward.StateProgress;
    public bool isEpisodeActive => state is StateActive;
    public bool isComplete => _rewardMachine.state is EpisodeReward.StateComplete;

    public bool IsMilestone => exchangeNode.typeRow.getString("type") == Constants.EpisodeTypes.Milestone;

    PuzzleData? Puzzle => PuzzleData.Of(exchangeNode);

    /// <summary>In the lobby, on the map, and for others to see.</summary>
    /// <param name="episodeComplete">What a tap does once its picture is complete; without it nothing can be played here.</param>
    public void initialize(ExchangeNode exchangeNode, Action? episodeComplete)
    {
        (this.exchangeNode, _lobbyEpisodeComplete, _showProgress) = (exchangeNode, episodeComplete, episodeComplete != null);
        togglePlayButton(episodeComplete != null);
        updateLanguage();
        determineState();
    }

    /// <summary>On the map, when one of the episodes was just finished: what stands before it is complete, what comes later locked.</summary>
    public void initialize(ExchangeNode exchangeNode, ExchangeNode claimedNode)
    {
        (this.exchangeNode, _showProgress) = (exchangeNode, false);
        togglePlayButton(false);
        int place = exchangeNode.sequenceNumber.CompareTo(claimedNode.sequenceNumber);
        Enter(place < 0 ? typeof(StateCompleted) : place > 0 ? typeof(StateLocked) : typeof(StateActive), isComplete: place < 0);
    }

    /// <summary>In the profile of somebody else.</summary>
    public void initializeOther(VexmorRow episodeRow, bool active)
    {
        _showProgress = false;
        togglePlayButton(false);
        Enter(episodeRow.getInt("claims") != 0 || active ? typeof(StateActive) : typeof(StateLocked), isComplete: false);
    }

    public void updateLanguage()
    {
        if (exchangeNode != null)
            _name.Value = new StringLocalized(exchangeNode.typeRow.getString("display_name")).value;
    }

    public int getPageNumber() => exchangeNode.sequenceNumber;

    /// <summary>Shows it as it is for the player now.</summary>
    public void determineState(bool forceLocked = false)
    {
        bool isOver = exchangeNode.maxClaims != -1 && exchangeNode.claims >= exchangeNode.maxClaims;
        Enter(forceLocked ? typeof(StateLocked) :
            exchangeNode.claimed && interactableAfterComplete ? typeof(StateActive) :
            isOver ? typeof(StateCompleted) :
            exchangeNode.isLockedByRules() ? typeof(StateLocked) : typeof(StateActive), exchangeNode.claimed);
    }

    public void togglePlayButton(bool enabled)
    {
        foreach (SceneObject button in _playButtons)
            button.Active = enabled;
    }

    public void tapPlayEpisode()
    {
        if (exchangeNode == null)
        {
            if (state is StateLocked)
                SoundPlayer.PlaySoundClip(_lockedSfx);
            return;
        }
        if (exchangeNode.isExchangeable())
        {
            _lobbyEpisodeComplete?.Invoke();
            return;
        }
        if (exchangeNode.isLockedByRules() && !exchangeNode.claimed)
        {
            ExplainLock();
            SoundPlayer.PlaySoundClip(_lockedSfx);
        }
        else if (state is not StateCompleted)
            SoundPlayer.PlaySoundClip(_clickSfx);
        onTap?.Invoke(this);
    }

    void ExplainLock()
    {
        ExchangeNode? before = exchangeNode.siblingPrevious;
        while (before != null && before.typeRow.getBool("milestone") && before.siblingPrevious != null)
            before = before.siblingPrevious;
        string text = new StringLocalized("Complete {0} first!", new StringLocalized(before?.typeRow.getString("display_name") ?? "")).value;
        if (exchangeNode.typeRow.getBool("milestone"))
            TooltipFactory.CreateTooltipTitleML(text, exchangeNode.getPayout(), _tooltipParent, _tooltipOrientation, _tooltipCharOveride);
        else
            TooltipFactory.CreateTooltipText(text, _tooltipParent, _tooltipOrientation, _tooltipCharOveride);
    }

    /// <summary>By their places in the picture, the pieces that the player has.</summary>
    public List<int> foundPieces => Puzzle is not { } data ? [] : [.. PuzzleDisplay.PiecesOf(exchangeNode)
        .Where(static piece => Game.Me!.getRowSet(piece.table.name).getOrCreate(piece.id).getInt("amount") > 0)
        .Select(piece => data.mapPuzzleIndex(piece.getInt("index_x"), piece.getInt("index_y")))];

    public void showPieces()
    {
        if (Puzzle is not { } data)
            return;
        if (_puzzle.puzzle?.name != data.name)
            _puzzle.puzzle = data;
        _puzzle.clearPuzzle();
        _puzzle.setPieces(foundPieces);
        VexmorMLNode pieces = exchangeNode.getReq();
        foreach (SharedVXMProgressText text in _progressTexts)
            text.initialize(pieces);
    }

    /// <summary>Leaves places free for pieces that are on their way, until <see cref="addPiece"/>.</summary>
    public void hidePieces(int[] pieces)
    {
        foreach (int piece in pieces)
            _puzzle.removePiece(piece);
    }

    public void addPiece(int piece)
    {
        _puzzle.setPiece(piece);
        SoundPlayer.PlaySound("episodes/puzzle-place");
        SceneObject place = placeOf(piece);
        Template.Create("kit/StarBurst", place);
        place.Get<Image>()?.DOFlashWhite(0.5f);
        _puzzlePill.Object.PunchScale(new(0.08f), 0.35f, 2);
    }

    public SceneObject placeOf(int piece) => _puzzle.getPiece(piece);

    public Picture? pictureOf(int piece) => Puzzle?.pieceSprite(piece);

    void Enter(Type stateOfItem, bool isComplete)
    {
        toState(stateOfItem);
        if (isComplete)
            _rewardMachine.toState<EpisodeReward.StateComplete>();
        else
            _rewardMachine.toState<EpisodeReward.StateProgress>();
        _rewardMachine.Object.Active = state is StateActive && _showProgress && !isComplete;
        if (_rewardMachine.Object.Active)
            showPieces();
    }

    void Look(string animation)
    {
        RigPlayer podium = _podium.skeleton;
        (podium.Grey, podium.Color) = (state is StateLocked ? LockedGrey : 0, state is StateActive ? Color.White : _lockedColor);
        podium.Play(animation, loop: true);
        _podiumLock.Object.Active = state is StateLocked;
        if (state is StateLocked)
            _podiumLock.skeleton.Play(LockAnimationIdle, loop: true);
        _episodeCompleteBanner.Object.Active = state is StateCompleted;
    }

    protected override void OnDestroy()
    {
        Tweens.Kill(this);
        removeProgressListeners();
        showTokens?.Invoke();
        base.OnDestroy();
    }

    sealed class StateLocked : MonoState<VuzavoviBingoEpisode>
    {
        public override void enter(Map? parameters = null) => _m.Look("idle");
    }

    sealed class StateActive : MonoState<VuzavoviBingoEpisode>
    {
        public override void enter(Map? parameters = null) => _m.Look("idle");
    }

    sealed class StateCompleted : MonoState<VuzavoviBingoEpisode>
    {
        public override void enter(Map? parameters = null) => _m.Look("idle_complete");
    }
}
