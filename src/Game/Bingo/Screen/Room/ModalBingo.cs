using static Ridar.BingoGameInfo;

namespace Ridar;

/// <summary>
/// The room: shows what the round does, and hands the player's taps to it. It holds no rules. What it shows is up to its parts, the
/// <see cref="RoomPart"/>s beside it; others find here what they need of them.
/// </summary>
public sealed class ModalBingo : MonoModal, IBingoScreen
{
    public const string Key = "modal_bingo";

    /// <summary>The templates of a card and of its small copy, in the data of the screen's row.</summary>
    public const string CardKey = "bingo_card", CardNavKey = "bingo_card_nav";

    [Field] RoomLayout _layout;
    [Field] Scenery _backgroundImage;
    [Field] Button _bingoExitButton;

    BingoGameInfo _bingoGameInfo = null!;
    BingoState _gameState = null!;

    public event Action? onReady;
    public event Action? onQuitRequested;

    static bool IsMainFtue => ZEMBTutorials.IsActive(Constants.Tutorial.MainFtue.Key);

    public static void Open(BingoGameInfo gameInfo, string key, Action<IBingoScreen> opened) => Make(gameInfo, opened, key);

    public static Task Make(BingoGameInfo gameInfo, Action<ModalBingo>? initialization = null, string key = Key) => Make<ModalBingo>(modal =>
    {
        modal._bingoGameInfo = gameInfo;
        initialization?.Invoke(modal);
    }, key, monoPool: true);

    /// <summary>What the round plays to.</summary>
    internal MusicPlayListDefinition? roomMusic { get; private set; }
    internal RoomLayout layout => _layout;
    internal Button exitButton => _bingoExitButton;

    public AnimatedPowerupSelector powerupSelector => Get<RoomPowerups>()!.powerupSelector;

    /// <summary>Where the player's coins stand.</summary>
    public SceneObject purse => Get<RoomCards>()!.purse;

    /// <summary>Where each card is seen.</summary>
    public IReadOnlyDictionary<BingoCard, AnimatedBingoCard> animatedBingoCardMap => Get<RoomCards>()!.animatedBingoCardMap;
    public IReadOnlyList<AnimatedBingoCard> animatedBingoCards => Get<RoomCards>()!.animatedBingoCards;

    /// <summary>The prizes on the cards by their kinds, in the order in which they came.</summary>
    public IReadOnlyList<IReadOnlyList<BingoCardItems.CardItem>> animatedBingoCardItems => Get<RoomIntro>()!.animatedBingoCardItems;

    public override void make()
    {
        base.make();
        _gameState = _bingoGameInfo.Get<BingoState>()!;
        _bingoExitButton.Interactable = false;
        _bingoExitButton.Object.Active = !IsMainFtue;
        ShowPlace();
        foreach (RoomPart part in Parts)
            part.Join(this, _bingoGameInfo);
        foreach (RoomPart part in Parts)
            part.Begin();
        SharedLoadingScreenController.CloseLoadingScreen(() => Game.WaitOneFrame(() => onReady?.Invoke()));
    }

    IEnumerable<RoomPart> Parts => Object.Components.OfType<RoomPart>();

    public void animatePregame(Action complete) => Get<RoomIntro>()!.animatePregame(complete);

    public void animatePostGameBeforeAdditionalDaubs(Action complete) => Get<RoomEnd>()!.animatePostGameBeforeAdditionalDaubs(complete);

    public void animatePostGameBeforeBingoEnd(Action complete) => Get<RoomEnd>()!.animatePostGameBeforeBingoEnd(complete);

    public void animatePostGameAfterbingoGameEnd(Action complete) => Get<RoomEnd>()!.animatePostGameAfterbingoGameEnd(complete);

    public void concealUI() => Get<ModalBingoAnimationHelper>()!.concealUI(null);

    public AnimatedBingoCardCell View(BingoCardCell cell) => Get<RoomCards>()!.View(cell);

    /// <summary>The small copy of a card that lies on the other page; null for one that is seen itself.</summary>
    public AnimatedBingoCard? CopyOfHidden(BingoCard card) => Get<RoomCards>()!.CopyOfHidden(card);

    public void animateAllBingoCards(BingoCard card, Action<AnimatedBingoCard> animation) => Get<RoomCards>()!.animateAllBingoCards(card, animation);

    /// <summary>A daub with all that it sets off. Whoever shows daubs of its own puts this behind its flight.</summary>
    public Sequence animateDaubEvent(Daub daub) => Get<RoomDaubs>()!.animateDaubEvent(daub);

    /// <summary>Prizes fly from a power-up, or from elsewhere, to their cells.</summary>
    public Sequence animateItemGenerated(IReadOnlyList<BingoCardItems.CardItem> items, SceneObject origin) => Get<RoomFinds>()!.animateItemGenerated(items, origin);

    /// <summary>Light flies from a place to its target, on a curve whose handles are given as shares of the way.</summary>
    public Sequence animateCustomTrail(System.Numerics.Vector3 startPos, SceneObject target, SceneObject parent, float x1, float x2, float y1, float y2,
        Color colour, float customTrailDuration = 0) =>
        Get<RoomTrails>()!.animateCustomTrail(startPos, target, parent, x1, x2, y1, y2, colour, customTrailDuration);

    /// <summary>The card that burns. The server has drawn it, and pays more for its bingos.</summary>
    public BingoCard determineFireCard() => _bingoGameInfo.Get<BingoCards>()!.bingoCards[_bingoGameInfo.fireCard];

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
            _backgroundImage.Show(picture);
        if (music != null)
            roomMusic = Helpers.Create<MusicPlayListDefinition>(music);
    }

    static string? Clean(TypeRow row, string column) => row.hasColumn(column) && row.getString(column) is var text && Helpers.IsStringClean(text) ? text : null;

    public void tapQuit()
    {
        if (BingoExiter.IsLeavable(_gameState))
            LeaveQuestion.Ask(_bingoGameInfo.bingoRoomExchange, () => onQuitRequested?.Invoke());
    }

    protected override void processInput() => tapQuit();

    public override void close()
    {
        foreach (RoomPart part in Parts)
            part.Leave();
        if (IsMainFtue)
            ZEMBTutorials.TutorialEnd(Constants.Tutorial.MainFtue.Key);
        base.close();
    }

    protected override void OnDestroy()
    {
        Tweens.Kill(this);
        base.OnDestroy();
    }
}
