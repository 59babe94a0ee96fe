namespace Ridar;

/// <summary>An event in the lobby: its place and who lives there, how long it runs, the picture that its rounds bring pieces of, and the way in.</summary>
public sealed class VuzavoviEventRoom : MonoVuzavovi, ILocalized
{
    /// <summary>How far helpers step out from behind it.</summary>
    const float HelperWay = 169;

    const string Idle = "idle", Open = "open";

    [Field] Text _nameText;

    /// <summary>Pictures that the event's theme gives, in its order.</summary>
    [Field] List<Image> _serializedImageList;
    [Field] RigPlayer _helperAnimation, _bingoAnimation;
    [Field] Countdown _timer;
    [Field] SharedVXMProgressText _progressText;
    [Field] PregamePuzzlePiece _puzzleDisplayController;
    [Field] SceneObject _puzzleDisplayParent;

    /// <summary>Draws the eye when little time is left.</summary>
    [Field] SceneObject _endingSoonObject;
    [Field] Countdown _timeLeftToPublicText;
    [Field] Text _passOnlyPreviewText;
    [Field] SceneObject _getPass;
    [Field] SceneObject _helperLeft, _helperRight;

    /// <summary>What the event's shop has to do with it.</summary>
    [Field] Image _eventShopPodiumIcon;
    [Field] AnimationSequenceSkeleton _lockAnimation;
    [Field] Text _opensAt;

    ExchangeNode _eventExchangeNode = null!;
    SceneObject? _ownHelper;
    string _ownHelperKey = "";
    VexmorRow? _claimable;
    TickingTimer? _ticker;

    public event Action<VuzavoviEventRoom>? OnVuzavoviDestroyed;

    public VexmorRow pRow { get; private set; } = null!;

    /// <summary>The picture that rounds bring pieces of now.</summary>
    public ExchangeNode? puzzle { get; private set; }
    public SceneObject puzzleDisplayParent => _puzzleDisplayParent;

    /// <summary>The rank has risen, and the player hasn't seen it.</summary>
    public bool hasPendingPrestigeUpgrade => pRow.getInt("puzzle_prestige_up_pending") > 0;

    TypeRow Group => _eventExchangeNode.typeRow;

    static int OpeningLevel => Helpers.GetFeatureUnlockLevel(Constants.ExchangeNodeIds.FeatureUnlocks.EventRooms);

    static VexmorRow Feature => Game.Me!.getRowSet("feature_unlocks").getOrCreate(Constants.ExchangeNodeIds.FeatureUnlocks.EventRooms);

    public void initialize(VexmorRow row)
    {
        toggleHelpers(false, 0);
        pRow = row;
        _eventExchangeNode = ExchangeNode.Get(row.type!)!;
        row.OnFrameAfterChange += updateEventTheme;
        updateEventTheme(row);
        _bingoAnimation.Play(Group.getString("bingo_animation"), loop: true);
        ShowPuzzle();
        Game.Me!.getRowSet(EventShops.RowSet).OnFrameAfterChange += checkActiveEventShop;
        checkActiveEventShop();
        detectState();
        _ticker = new(1, FollowTime);
    }

    /// <summary>The event comes near its end, and its shop to its own, while somebody looks on.</summary>
    void FollowTime()
    {
        ShowEnd();
        if (_eventShopPodiumIcon.Object.Active && EventShops.GetActiveShop == null)
            checkActiveEventShop();
    }

    void ShowEnd()
    {
        int threshold = Helpers.settingInt("event_vuzavovi_timer_display_threshold", -1);
        _endingSoonObject.Active = threshold == -1 || pRow.getInt("end_time") - ServerTime.Now < threshold;
    }

    void updateEventTheme(VexmorRow row)
    {
        TypeRow theme = Helpers.EventTheme(Group)!;
        _nameText.Value = new StringLocalized(theme.getString("name")).value;
        _passOnlyPreviewText.Value = new StringLocalized("{0} is open to pass holders", new StringLocalized(theme.getString("name"))).value;
        ShowHelper(theme);
        List<object?> pictures = theme.getJsonList("vuzavovi_sprites") ?? [];
        for (int i = 0; i < _serializedImageList.Count; i++)
        {
            _serializedImageList[i].Object.Active = i < pictures.Count;
            if (i < pictures.Count)
                Helpers.SetContent(_serializedImageList[i], pictures[i]);
        }
        _timer.countTo(row.getInt("end_time"), Object.Destroy);
        ShowEnd();
    }

    /// <summary>Some themes bring a figure of their own.</summary>
    void ShowHelper(TypeRow theme)
    {
        string key = theme.hasColumn("education_helper_prefab") ? theme.getString("education_helper_prefab") : "";
        if (key != _ownHelperKey)
        {
            _ownHelper?.Destroy();
            _ownHelper = key.Length > 0 ? Helpers.CreatePrefab(key, _helperLeft) : null;
            _ownHelper?.Scale = _helperAnimation.Object.Scale;
            _ownHelperKey = key;
        }
        _helperAnimation.Object.Active = _ownHelper == null;
        if (_ownHelper == null)
            _helperAnimation.Play(Group.getString("helper_animation"), loop: true);
    }

    public void updateLanguage()
    {
        if (pRow != null)
            updateEventTheme(pRow);
    }

    /// <summary>Once it can be claimed, the next one takes its place when that has happened.</summary>
    void ShowPuzzle()
    {
        if (_claimable != null)
            _claimable.OnFrameAfterChange -= PuzzleClaimed;
        _claimable = null;
        puzzle = EventPuzzles.Current(_eventExchangeNode);
        _puzzleDisplayParent.Active = puzzle != null;
        if (puzzle == null)
            return;
        _claimable = puzzle.vexmorRow;
        _claimable.OnFrameAfterChange += PuzzleClaimed;
        _progressText.initialize(puzzle.getReq());
        _puzzleDisplayController.showRank(puzzle.sequenceNumber);
    }

    void PuzzleClaimed(VexmorRow row)
    {
        if (!hasPendingPrestigeUpgrade) // otherwise it rises before the player's eyes
            ShowPuzzle();
    }

    public void updatePuzzleDisplay() => ShowPuzzle();

    public Sequence puzzlePrestigeUpReaction() => _puzzleDisplayController.puzzlePrestigeUpReaction(ShowPuzzle);

    void checkActiveEventShop()
    {
        bool sells = EventShops.IsEventActiveForEventShop(Group.id);
        _eventShopPodiumIcon.Object.Active = sells;
        if (sells)
            Helpers.SetContent(_eventShopPodiumIcon, EventShops.ActiveShopTypeRow!.getString("event_room_podium_icon"));
    }

    /// <summary>Open rooms stay locked for the lesson that opens them before the player's eyes, but not for a whole round.</summary>
    static bool IsLocked => Feature.getInt("seen_unlock") == 0 &&
        (Feature.getInt("claims") == 0 || !ZEMBTutorials.HasTaught || ZEMBTutorials.IsActive(Constants.Tutorial.PaviloEvents.Key));

    public void toggleHelpers(bool show, float duration)
    {
        if (show && state is StateLocked && !IsLocked)
            detectState();
        _helperLeft.OffsetXTo(show ? -HelperWay : 0, duration).Ease(Ease.InOutCubic);
        _helperRight.OffsetXTo(show ? HelperWay : 0, duration).Ease(Ease.InOutCubic);
    }

    /// <summary>The lock springs open, if there is one.</summary>
    public async Task unlockFeature(Action before)
    {
        if (state is not StateLocked)
            return;
        _opensAt.Object.Parent!.Active = false;
        await new Sequence().Owner(this).AppendInterval(1).Append(before).Append(_lockAnimation.play(Open)).AppendInterval(1);
        detectState(forceUnlock: true);
    }

    public void detectState(bool forceUnlock = false)
    {
        if (!forceUnlock && IsLocked)
            toState<StateLocked>();
        else if (EventDoors.AreOpen(RuleWorld.Instance, Group, pRow))
            toState<StateOpenToAll>();
        else
            toState<StateOpenToPass>();
    }

    public void tapPlay()
    {
        if (Feature.getInt("seen_unlock") == 0)
            _ = new Server.EventRoomsLobbyUnlockSeen(); // who plays there need not be led there
        ModalPregame1.Make(_eventExchangeNode);
    }

    /// <summary>Where the rooms are open, they are seen behind it.</summary>
    public void tapPuzzle()
    {
        if (state is StateOpenToAll)
            ModalPregame1.Make(_eventExchangeNode);
        ModalEventPuzzleInfo.Make(_eventExchangeNode);
    }

    public async void tapGetPass()
    {
        await BingoPass.Offer();
        if (Exists(this))
            detectState();
    }

    public void tapInfo() => ModalEducationPanels.Make(prefabkey: Helpers.EventTheme(Group)!.getString("education_prefab"));

    public void tapLocked() =>
        TooltipFactory.CreateTooltipText(new StringLocalized("Events open at level {0}", OpeningLevel).value, Object, TooltipBase.Orientation.North);

    protected override void OnDestroy()
    {
        _ticker?.dispose();
        if (Game.Me is { } me)
            me.getRowSet(EventShops.RowSet).OnFrameAfterChange -= checkActiveEventShop;
        if (pRow != null)
            pRow.OnFrameAfterChange -= updateEventTheme;
        if (_claimable != null)
            _claimable.OnFrameAfterChange -= PuzzleClaimed;
        OnVuzavoviDestroyed?.Invoke(this);
        base.OnDestroy();
    }

    sealed class StateLocked : MonoState<VuzavoviEventRoom>
    {
        public override void enter(Map? parameters = null)
        {
            _m._lockAnimation.play(Idle);
            _m._opensAt.Value = new StringLocalized("Needs level {0}", OpeningLevel).value;
        }
    }

    /// <summary>The others have to wait a little.</summary>
    sealed class StateOpenToPass : MonoState<VuzavoviEventRoom>
    {
        public override void enter(Map? parameters = null)
        {
            _m._getPass.Active = BingoPass.CanBeOffered;
            _m._timeLeftToPublicText.countTo(EventDoors.PublicFrom(_m.Group, _m.pRow), () => _m.detectState());
        }
    }

    sealed class StateOpenToAll : MonoState<VuzavoviEventRoom>;
}
