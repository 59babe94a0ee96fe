using static Ridar.BingoGameInfo;

namespace Ridar;

/// <summary>
/// The room: shows what the round does, and hands the player's taps to it. It holds no rules. Each theme has a file of its own;
/// what an event of the round looks like is built as a sequence, and ends with the room.
/// </summary>
public sealed partial class ModalBingo : MonoModal, IBingoScreen
{
    public const string Key = "modal_bingo";

    /// <summary>The templates of a card and of its small copy, in the data of the screen's row.</summary>
    public const string CardKey = "bingo_card", CardNavKey = "bingo_card_nav";

    /// <summary>Highlights end that long after the last shot was offered.</summary>
    const float CalmDown = 0.5f;

    [Field] RoomLayout _layout;
    [Field] Image _backgroundImage;
    [Field] RigPlayer _backgroundLife;
    [Field] Button _bingoExitButton;

    BingoGameInfo _bingoGameInfo = null!;
    BingoState _gameState = null!;
    BingoCards _bingoCards = null!;
    BingoCardItems _bingoCardItems = null!;
    BingoPowerups _bingoPowerups = null!;
    BingoBallCaller _bingoBallCaller = null!;
    MusicPlayListDefinition? _roomMusic;

    public event Action? onReady;
    public event Action? onQuitRequested;

    static bool IsMainFtue => ZEMBTutorials.IsActive(Constants.Tutorial.MainFtue.Key);

    public static void Open(BingoGameInfo gameInfo, string key, Action<IBingoScreen> opened) => Make(gameInfo, opened, key);

    public static Task Make(BingoGameInfo gameInfo, Action<ModalBingo>? initialization = null, string key = Key) => Make<ModalBingo>(modal =>
    {
        modal._bingoGameInfo = gameInfo;
        initialization?.Invoke(modal);
    }, key, monoPool: true);

    public override void make()
    {
        base.make();
        (_gameState, _bingoCards, _bingoCardItems) = (_bingoGameInfo.Get<BingoState>()!, _bingoGameInfo.Get<BingoCards>()!, _bingoGameInfo.bingoCardItems);
        (_bingoPowerups, _bingoBallCaller) = (_bingoGameInfo.Get<BingoPowerups>()!, _bingoGameInfo.Get<BingoBallCaller>()!);
        _bingoExitButton.Interactable = false;
        _bingoExitButton.Object.Active = !IsMainFtue;
        _bingoCards.onAfterDaub += handleDaubEvent;
        _bingoBallCaller.onAfterBallCalled += animateBallCallEvent;
        if (_bingoGameInfo.Get<BingoAdditionalDaubs>() is { } shots)
            shots.onAddtionalDaubPrompted += () => Helpers.DelayedCallback(this, stopAllHighlighters, CalmDown);
        ShowPlace();
        InitializeItems();
        InitializeProgress();
        InitializePowerups();
        InitializePages();
        InitializeGuide();
        InitializeEnd();
        InitializeDeveloper();
        completeBingoRoomSetup();
    }

    void completeBingoRoomSetup()
    {
        MakeCards();
        foreach (BingoCardItems.CardItem item in _bingoCardItems.cardItems)
            animateAllBingoCards(item.cell.card, card => card.animateItemIn(item, itemActive: false));
        _room.Alpha = _purse.Alpha = 0; // until everything comes in
        SharedLoadingScreenController.CloseLoadingScreen(() => Game.WaitOneFrame(() => onReady?.Invoke()));
    }

    /// <summary>The place of the episode or event, and its music.</summary>
    void ShowPlace()
    {
        ExchangeNode room = _bingoGameInfo.bingoRoomExchange;
        TypeRow place = room.parent?.typeRow ?? room.typeRow;
        if (place.hasColumn("theme_table") && _bingoGameInfo.themeTRow is { } theme)
            place = theme;
        string picture = Clean(place, "background_sprite") ?? Clean(place, "sprite_room_background") ?? Clean(room.typeRow, "sprite_room_background") ?? "";
        string? music = Clean(place, "room_music");
        if (_bingoGameInfo.isFTUEVantorelGame)
            (picture, music) = (Helpers.settingString("ftue_vantorels_background", picture)!, Helpers.settingString("ftue_vantorels_music", music));
        if (picture.Length > 0)
            Helpers.SetContent(_backgroundImage, picture);
        _backgroundLife.Rig = Assets.Has<Rig>(picture) ? Assets.Get<Rig>(picture) : null;
        if (music != null)
            _roomMusic = Helpers.Create<MusicPlayListDefinition>(music);
    }

    static string? Clean(TypeRow row, string column) => row.hasColumn(column) && row.getString(column) is var text && Helpers.IsStringClean(text) ? text : null;

    /// <summary>A round that is left counts as one without a bingo.</summary>
    bool EndsStreak => StreakBonuses.Earned(RuleWorld.Instance, _bingoGameInfo.boostLevel).Count > 0 || DiamondDaubs.AreOn(RuleWorld.Instance) ||
        PrizeRoad.Running(RuleWorld.Instance, skipCompleted: true) is { } road && road.Int("current_streak") > 0 && PrizeRoad.Counts(RuleWorld.Instance, road, _bingoGameInfo.boostLevel);

    public void tapQuit()
    {
        if (_gameState.state is BingoState.StatePregame or BingoState.StateGame)
            ModalConfirm.Make(new(EndsStreak ? "Leave the round? What you paid for it is gone, and your streak ends." : "Leave the round? What you paid for it is gone."), () => onQuitRequested?.Invoke(), initialization: CloseWithRound, prefabKey: "modal_confirm_end");
    }

    /// <summary>A round that goes on to something else takes the question along.</summary>
    void CloseWithRound(ModalConfirm question)
    {
        _gameState.onStateChanged += Close;
        question.onClose += () => _gameState.onStateChanged -= Close;

        void Close(object? state, object? _) => question.close();
    }

    protected override void processInput() => tapQuit();

    public override void close()
    {
        _bingoCards.onAfterDaub -= handleDaubEvent;
        _bingoPowerups.onPowerUpUsed -= animatePowerupEvent;
        _bingoBallCaller.onAfterBallCalled -= animateBallCallEvent;
        if (IsMainFtue)
            ZEMBTutorials.TutorialEnd(Constants.Tutorial.MainFtue.Key);
        base.close();
    }

    protected override void OnDestroy()
    {
        _resumeCounters?.Invoke();
        if (_wildDaubPowerup != null)
            MusicPlayer.Singleton.adjustMusicVolume(1, MusicReturn);
        Tweens.Kill(this);
        base.OnDestroy();
    }
}
