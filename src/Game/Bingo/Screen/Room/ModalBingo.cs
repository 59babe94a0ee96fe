using static Ridar.BingoGameInfo;

namespace Ridar;

/// <summary>
/// The room: shows what the round does, and hands the player's taps to it. It holds no rules. Each theme has a file of its own;
/// what an event of the round looks like is built as a sequence, and ends with the room.
/// </summary>
public sealed partial class ModalBingo : MonoModal, IBingoScreen
{
    [Field] Image _backgroundImage;
    [Field] SceneObject _banner, _shade;
    [Field] Text _bannerText;

    BingoGameInfo _bingoGameInfo = null!;
    BingoState _gameState = null!;
    BingoCards _bingoCards = null!;
    BingoCardItems _bingoCardItems = null!;
    BingoPowerups _bingoPowerups = null!;
    BingoBallCaller _bingoBallCaller = null!;
    BingoEnderBallsCalled? _ballsCalledEnder;
    BingoEnderBingosCalled? _bingosCalledEnder;

    public event Action? onReady;
    public event Action? onQuitRequested;

    bool EndsByBalls => _bingoGameInfo.endGameCondition == EndGameCondition.BallsRemaining;

    public static void Open(BingoGameInfo gameInfo, string key, Action<IBingoScreen> opened) => Make(gameInfo, opened, key);

    public static Task Make(BingoGameInfo gameInfo, Action<ModalBingo>? initialization = null, string key = "modal_bingo") => Make<ModalBingo>(modal =>
    {
        modal._bingoGameInfo = gameInfo;
        initialization?.Invoke(modal);
    }, key);

    public override void make()
    {
        base.make();
        (_gameState, _bingoCards, _bingoCardItems) = (_bingoGameInfo.Get<BingoState>()!, _bingoGameInfo.Get<BingoCards>()!, _bingoGameInfo.bingoCardItems);
        (_bingoPowerups, _bingoBallCaller) = (_bingoGameInfo.Get<BingoPowerups>()!, _bingoGameInfo.Get<BingoBallCaller>()!);
        _backgroundImage.Picture = Assets.Get<Picture>(_bingoGameInfo.bingoRoomExchange.typeRow.getString("sprite_room_background"));
        _bingoCards.onAfterDaub += handleDaubEvent;
        _bingoBallCaller.onAfterBallCalled += animateBallCallEvent;
        InitializePowerups();
        InitializeEnd();
        completeBingoRoomSetup();
    }

    void completeBingoRoomSetup()
    {
        MakeCards();
        foreach (BingoCardItems.CardItem item in _bingoCardItems.cardItems)
            animateAllBingoCards(item.cell.card, card => card.animateItemIn(item));
        _cards.Active = false; // until they come in
        SharedLoadingScreenController.CloseLoadingScreen(() => Game.WaitOneFrame(() => onReady?.Invoke()));
    }

    void ShowBanner(string text)
    {
        _bannerText.Value = new StringLocalized(text).value;
        _banner.Active = true;
    }

    public void tapQuit()
    {
        if (_gameState.state is BingoState.StatePregame or BingoState.StateGame)
            ModalConfirm.Make(new("Leave the round? What you paid for it is gone."), () => onQuitRequested?.Invoke(), initialization: CloseWithRound, prefabKey: "modal_confirm_end");
    }

    /// <summary>A round that ends takes the question along.</summary>
    void CloseWithRound(ModalConfirm question)
    {
        _gameState.onStateChanged += Follow;
        question.onClose += () => _gameState.onStateChanged -= Follow;

        void Follow(object? state, object? _)
        {
            if (state is not BingoState.StateGame)
                question.close();
        }
    }

    protected override void processInput() => tapQuit();

    protected override void OnDestroy()
    {
        _resumeCounters?.Invoke();
        base.OnDestroy();
    }
}
