using System.Numerics;

namespace Ridar;

/// <summary>
/// Between the lobby and a round: an episode or an event with its rooms, which are its boost levels, the number of cards, what that
/// costs and what can be won. It opens in front of the lobby, or by itself after a round.
/// </summary>
public sealed partial class ModalPregame1 : MonoModalAnimated, ILocalized, ITeachesWildPieces, IShowsCardSettings
{
    const float SlideDistance = 2000, FadeTime = 0.75f, LobbyTime = 0.25f;

    [Field] Text _name;
    [Field] Group _backgroundCanvas;

    /// <summary>The place where the episode or event is.</summary>
    [Field] Scenery _background;
    [Field] Button _buttonClose;
    [Field] SceneObject _buttonInfo;
    [Field] MusicPlayListDefinition? _preGameMusic;
    [Field] SharedPreGameMilestones _sharedPregameMilestones;

    bool _skipPregameOpenAnimations, _overridesMusic, _episodePuzzleComplete;
    ExchangeNode? _wantedRoom;
    VexmorMLNode? _episodeProgressML;

    /// <summary>What shows behind it, when that is the lobby.</summary>
    public IPregameStage? modalLobby { get; set; }

    /// <summary>The episode, or the event.</summary>
    public ExchangeNode bingoRoomParent { get; private set; } = null!;

    public SharedPreGameMilestones milestones => _sharedPregameMilestones;

    /// <summary>The parts that stand beside it on its object.</summary>
    internal PregameGains gains => Get<PregameGains>()!;
    internal PregameRooms Rooms => Get<PregameRooms>()!;
    internal PregameCards Cards => Get<PregameCards>()!;
    internal PregamePlay Play => Get<PregamePlay>()!;
    internal PregameRewards Rewards => Get<PregameRewards>()!;
    internal PregameEvent? Event => Get<PregameEvent>();
    PregamePuzzle Puzzle => Get<PregamePuzzle>()!;
    internal PregameLessons Lessons => Get<PregameLessons>()!;

    public ExchangeNode bingoRoom => Rooms.bingoRoom;

    /// <summary>From 1 to 4.</summary>
    public int cardCount => Cards.cardCount;

    public PregamePuzzlePiece? pregamePuzzlePiece => Puzzle.pregamePuzzlePiece;

    public void showNewRank() => Puzzle.showNewRank();

    /// <summary>After a new level or feature: what has opened is there at once.</summary>
    public void postUnlockFlow()
    {
        Rooms.updateLocks();
        Rewards.setupBingoRoomRewards();
    }

    public void playWildPuzzlePieceTutorial() => Lessons.playWildPuzzlePieceTutorial();

    public void playFourCardSettingsToolTip() => Lessons.playFourCardSettingsToolTip();

    public bool canTeachWildPieces => !IsEvent;

    internal bool IsEvent => bingoRoomParent.typeTableName == "event_bingo_groups";

    /// <summary>
    /// Opens the rooms of an episode or event, from wherever the player is: in the place of others that are open. Those that are there
    /// already stay as they are.
    /// </summary>
    /// <param name="bingoRoomsParent">An episode or event; or one of its rooms, which is chosen then.</param>
    public static Task Make(ExchangeNode bingoRoomsParent, bool skipPregameOpenAnimations = false, Action<ModalPregame1>? initialization = null, string? templateKey = null)
    {
        ExchangeNode parent = Helpers.GetBingoRoomExchangeNode(bingoRoomsParent)!;
        foreach (ModalPregame1 open in OpenModals.OfType<ModalPregame1>().ToArray())
            if (open.bingoRoomParent == parent)
                return Task.CompletedTask;
            else
                open.closeNoAnimation();
        return Make<ModalPregame1>(modal =>
        {
            modal._skipPregameOpenAnimations = skipPregameOpenAnimations;
            modal.modalLobby = OpenModals.OfType<IPregameStage>().FirstOrDefault();
            modal._wantedRoom = parent == bingoRoomsParent ? null : bingoRoomsParent;
            modal.initialize(parent);
            initialization?.Invoke(modal);
        }, templateKey ?? (parent.typeTableName == "event_bingo_groups" ? Constants.PrefabKeys.ModalPregameEvents : Constants.PrefabKeys.ModalPregameEpisodes));
    }

    /// <summary>Opens the episode that the player is in; after the last one nothing.</summary>
    public static Task MakeActive(bool afterGame, Action<ModalPregame1>? initialization = null) =>
        Helpers.GetCurrentEpisode() is { } active
            ? Make(active, afterGame, initialization)
            : Task.CompletedTask;

    public void initialize(ExchangeNode bingoRoomsParent)
    {
        bingoRoomParent = bingoRoomsParent;
        if (IsEvent)
        {
            Event?.initializeEvent();
            return;
        }
        _episodeProgressML = bingoRoomsParent.getReq();
        _episodeProgressML.activateEvents(0);
        _episodeProgressML.onProgress += handleEpisodeProgress;
    }

    public override void make()
    {
        base.make();
        _pause = interactabilityPause(0);
        OnModalOpen += CountWindow;
        gains.setUpCachedLoadData();
        _backgroundCanvas.Alpha = 0;
        showTexts();
        _buttonInfo.Active = Helpers.GetPrefabRow(Education) != null;
        _background.Show(Values.Text(Event?.Theme("background_sprite") ?? bingoRoomParent.typeRow.getRaw("background_sprite")));
        Rooms.setupBoostLevels();
        Cards.setupCards();
        updateBingoRoom(_wantedRoom ?? Rooms.LastPlayed);
        Puzzle.setupPuzzle();
        Event?.setupEvent();
        if (Helpers.settingBool("pregame_milestone_animation_lock"))
        {
            _sharedPregameMilestones.onMilestoneClaim += handlePregameMilestoneClaimStart;
            _sharedPregameMilestones.afterMilestoneClaim += handlePregameMilestoneClaimEnd;
        }
        _sharedPregameMilestones.initialize(Constants.PayoutsMilestones.PregameMilestones, Constants.ExchangeNodeIds.FeatureUnlocks.DuzAdade);
        playMusic();
    }

    public void updateLanguage()
    {
        showTexts();
        Cards.updateLanguage();
        updateBingoRoom(bingoRoom);
    }

    public void updateBingoRoom(ExchangeNode room)
    {
        Rooms.showBingoRoom(room);
        Cards.updateLock();
        Play.updateLock();
        Play.updateCost();
        updateVuzavovisOnBingoRoomChange();
        Event?.checkEventEndState();
        Event?.updateEventPromos();
    }

    internal void updateCardCountSelected()
    {
        Play.updateCost();
        Rewards.updateRewards();
        Event?.updateEventPromos();
    }

    internal void updateVuzavovisOnBingoRoomChange()
    {
        Cards.updateGains();
        Rewards.setupBingoRoomRewards(); // each level has chests of its own
    }

    void showTexts()
    {
        TypeRow place = bingoRoomParent.typeRow;
        string name = place.hasColumn("display_name") ? place.getString("display_name") : (IsEvent ? Helpers.EventTheme(place)! : place).getString("name");
        _name.Value = new StringLocalized(name).value;
    }

    void playMusic()
    {
        if ((Event?.Music ?? _preGameMusic) is not { } list || Context.Get<ContextMusic>() is not { } music)
            return;
        music.pushContextOverride(list);
        _overridesMusic = true;
    }

    /// <summary>Comes up from below while the lobby's lights go out; after a round it is just there.</summary>
    protected override Sequence intro()
    {
        var sequence = new Sequence().Owner(this);
        if (_skipPregameOpenAnimations)
            sequence.Append(() => _backgroundCanvas.Alpha = 1);
        else
        {
            float wait = modalLobby == null ? 0 : LobbyTime;
            Action? release = modalLobby?.interactabilityPause(); // while it comes in, what is behind it can still be reached
            Vector2 place = _modal!.Offset;
            _modal.Offset = place with { Y = place.Y - SlideDistance };
            sequence.AppendInterval(wait)
                .AppendSound("kit/window-in")
                .Append(_modal.OffsetTo(place, _animationInDuration).Ease(_introEase))
                .Insert(wait, _backgroundCanvas.FadeTo(1, FadeTime))
                .Insert(0, () =>
                {
                    modalLobby?.spotLightExit();
                    onIntro?.Invoke();
                })
                .Append(release);
        }
        return sequence.Append(() =>
        {
            EnterFullscreen();
            playQueue();
            afterIntroAnimation();
        });
    }

    protected override Sequence outro()
    {
        SceneObject panel = _modal!;
        _buttonClose.Interactable = false;
        _lightSequence.Kill();
        return new Sequence().Owner(this)
            .AppendSound("kit/window-out")
            .Append(panel.OffsetTo(panel.Offset with { Y = panel.Offset.Y - SlideDistance }, _animationOutDuration).Ease(_outroEase))
            .Insert(modalLobby == null ? 0 : LobbyTime, _backgroundCanvas.FadeTo(0, FadeTime))
            .Insert(0, () => { modalLobby?.spotLightExit(); })
            .Append(closeNoAnimation);
    }

    /// <summary>Back to the lobby, which is just behind this window, or another place.</summary>
    public void tapClose()
    {
        switch (Game.CurrentContext)
        {
            case Constants.Contexts.Pregame:
                interactabilityPause(0);
                Helpers.loadLobbyContext(Helpers.GetCurrentLogoScreen());
                break;
            case Constants.Contexts.Lobby:
                close();
                break;
            default:
                Log.Error($"[Pregame]: Close called on Pregame1 in unspecified context: {Game.CurrentContext}");
                break;
        }
    }

    /// <summary>The key of pictured pages about the event, or about boosts.</summary>
    internal string Education => Event?.Education ?? "modal_education_boost";

    public void tapInfo() => ModalEducationPanels.Make(pages => pages.setPanelData(Constants.EducationPanelKeys.BingoEpisode, bingoRoomParent), Education);

    /// <summary>Out of a lesson first.</summary>
    protected override void processInput()
    {
        if (!Lessons.leave())
            tapClose();
    }

    /// <summary>The last piece of the puzzle may come from anywhere. The lobby celebrates it.</summary>
    void handleEpisodeProgress(VexmorML progress)
    {
        if (_episodePuzzleComplete || bingoRoomParent.claimed || !progress.canAfford())
            return;
        _episodePuzzleComplete = true;
        interactabilityPause();
        tapClose();
    }

    protected override void OnDestroy()
    {
        OnModalOpen -= CountWindow;
        SharedTapigator.ClearInstance();
        if (_episodeProgressML != null)
        {
            _episodeProgressML.onProgress -= handleEpisodeProgress;
            _episodeProgressML.dispose();
        }
        if (_overridesMusic)
            Context.Get<ContextMusic>()?.popContextOverride();
        if (_episodePuzzleComplete)
            modalLobby?.playEpisodeCompleteAnimation();
        base.OnDestroy();
    }
}
