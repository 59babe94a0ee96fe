using static Ridar.BingoGameInfo;

namespace Ridar;

/// <summary>The room: shows what the round does, and hands the player's taps to it.</summary>
public sealed class ModalBingo : MonoModal, IBingoScreen
{
    const float CardWidth = 464, CardHeight = 680, Gap = 28;

    [Field] SceneObject _cards, _powers, _banner, _count, _remainingPanel;
    [Field] Template _card, _powerSlot;
    [Field] AnimatedBingoBallCaller _caller;
    [Field] Image _backgroundImage;
    [Field] Text _remaining, _caption, _bannerText, _countText, _coins;

    readonly Dictionary<BingoCard, AnimatedBingoCard> _animatedBingoCardMap = [];
    BingoGameInfo _bingoGameInfo = null!;
    BingoCards _bingoCards = null!;
    BingoPowerups.PowerupWildDaub? _wildDaubPowerup;
    bool showsDaubs;

    public event Action? onReady;
    public event Action? onQuitRequested;

    public IReadOnlyDictionary<BingoCard, AnimatedBingoCard> animatedBingoCardMap => _animatedBingoCardMap;

    public static void Open(BingoGameInfo gameInfo, string key, Action<IBingoScreen> opened) =>
        Make<ModalBingo>(modal => modal._bingoGameInfo = gameInfo, key, opened);

    public override void make()
    {
        base.make();
        _bingoCards = _bingoGameInfo.Get<BingoCards>()!;
        _backgroundImage.Picture = Assets.Get<Picture>(_bingoGameInfo.bingoRoomExchange.typeRow.getString("sprite_room_background"));
        _coins.Value = $"{Game.Me!.getRowSet("currencies").getOrCreate(1).getInt("amount"):N0}";
        showsDaubs = _bingoGameInfo.daubHighlightActive || ShowDaubAvailableFTUE;
        BuildCards();
        foreach (BingoPowerups.PowerupSlot slot in _bingoGameInfo.Get<BingoPowerups>()!.powerupSlots)
        {
            var item = _powerSlot.Create(_powers).Get<AnimatedPowerupItem>()!;
            item.initialize(slot);
            item.onTap += tapPowerup;
        }
        _bingoGameInfo.Get<BingoBallCaller>()!.onAfterBallCalled += animateBallCallEvent;
        _bingoCards.onAfterDaub += handleDaubEvent;
        _bingoCards.onBadDaub += cell =>
        {
            View(cell).animateBadDaub();
            SoundPlayer.PlaySound("kit/error");
        };
        _bingoCards.onBingosClaimed += _ => SoundPlayer.PlaySound("bingo/bingo");
        _bingoGameInfo.bingoCardItems.onItemGenerated += ShowItem;
        _bingoGameInfo.bingoCardItems.onItemCollected += item => View(item.cell).animateItemCollected();
        foreach (BingoCardItems.CardItem item in _bingoGameInfo.bingoCardItems.cardItems)
            ShowItem(item);
        if (_bingoGameInfo.endGameCondition == EndGameCondition.BallsRemaining)
        {
            var ender = _bingoGameInfo.Get<BingoEnderBallsCalled>()!;
            ender.onBallsRemainingUpdated += animateChangeInEndAmount;
            ShowRemaining(ender.ballsRemaining, "balls left");
        }
        else
        {
            var ender = _bingoGameInfo.Get<BingoEnderBingosCalled>()!;
            ender.onBingosRemainingUpdated += (remaining, _, _) => animateChangeInEndAmount(remaining);
            ShowRemaining(ender.bingosRemaining, "bingos left");
        }
        _cards.Active = false; // until they come in
        SharedLoadingScreenController.CloseLoadingScreen(() => Game.WaitOneFrame(() => onReady?.Invoke()));
    }

    AnimatedBingoCell View(BingoCardCell cell) => _animatedBingoCardMap[cell.card][cell];

    void ShowItem(BingoCardItems.CardItem item) => View(item.cell).showItem(item);

    void ShowRemaining(int amount, string caption) => (_remaining.Value, _caption.Value) = (Values.Text(amount), new StringLocalized(caption).value);

    void BuildCards()
    {
        foreach (BingoCard card in _bingoCards.bingoCards)
        {
            var view = _card.Create(_cards).Get<AnimatedBingoCard>()!;
            view.initialize(card);
            view.onTapCell += handleTapCell;
            _animatedBingoCardMap[card] = view;
        }
        Layout.Now();
        Arrange();
    }

    /// <summary>All cards in one row, as large as it lets them be.</summary>
    void Arrange()
    {
        int count = _animatedBingoCardMap.Count;
        float scale = Math.Min(_cards.Size.X / (count * (CardWidth + Gap)), _cards.Size.Y / CardHeight);
        foreach (AnimatedBingoCard card in _animatedBingoCardMap.Values)
        {
            card.Object.Scale = new(scale);
            card.Object.Offset = new((card.card.cardNum - (count - 1) / 2f) * (CardWidth + Gap) * scale, 0);
        }
    }

    /// <summary>The window has another shape.</summary>
    protected override void OnResize() => Game.WaitOneFrame(() =>
    {
        if (!IsClosed && _animatedBingoCardMap.Count > 0)
            Arrange();
    });

    public void handleTapCell(BingoCardCell cell)
    {
        if (_wildDaubPowerup != null)
            _wildDaubPowerup.requestUseOnCell(cell);
        else
            cell.requestDaub(BingoCardCell.DaubReason.BallCalled);
    }

    void animateBallCallEvent(int ball)
    {
        _caller.animateBallCall(ball);
        SoundPlayer.PlaySound("bingo/ball");
        foreach (AnimatedBingoCard card in _animatedBingoCardMap.Values)
        {
            if (showsDaubs && card.card.cellToNumberMap.TryGetValue(ball, out BingoCardCell? cell))
                card[cell].setHint(true);
            card.showChances();
        }
    }

    void handleDaubEvent(Daub daub)
    {
        View(daub.bingoCardCell).animateDaub();
        _animatedBingoCardMap[daub.bingoCardCell.card].showChances();
        SoundPlayer.PlaySound("bingo/daub", pitch: Rng.Float(0.95f, 1.1f));
        foreach (BingoCardItems.CardItemBlockerAdjacent blocker in daub.bingoCardCell.adjacentBlockerCardItems.ToArray())
            blocker.collectBlocker();
    }

    void animateChangeInEndAmount(int amountRemaining)
    {
        _remaining.Value = Values.Text(Math.Max(0, amountRemaining));
        if (amountRemaining <= 5)
            _remainingPanel.PunchScale(new(0.2f), 0.4f, 4);
    }

    void tapPowerup(BingoPowerups.Powerup powerup)
    {
        powerup.requestUse();
        SoundPlayer.PlaySound("kit/whoosh");
        if (powerup is not BingoPowerups.PowerupWildDaub { used: true } wild)
            return;
        _wildDaubPowerup = wild;
        ShowBanner("Daub any cell!");
        wild.onDaubSelected += _ => EndWildDaub();
        wild.onTimeExpired += EndWildDaub;
    }

    void EndWildDaub()
    {
        _wildDaubPowerup = null;
        HideBanner();
    }

    void ShowBanner(string text)
    {
        _bannerText.Value = new StringLocalized(text).value;
        _banner.Active = true;
        _banner.Scale = new(0.5f);
        _banner.ScaleTo(1, 0.35f).Ease(Ease.OutBack);
    }

    void HideBanner() => _banner.Active = false;

    public void tapQuit() => ModalConfirm.Make(new("Leave the round? What you paid for it is gone."), () => onQuitRequested?.Invoke());

    protected override void processInput() => tapQuit();

    public async void animatePregame(Action complete)
    {
        ShowBanner(_bingoGameInfo.bingoRoomExchange.name);
        _cards.Active = true;
        foreach (AnimatedBingoCard card in _animatedBingoCardMap.Values)
        {
            System.Numerics.Vector2 place = card.Object.Offset;
            card.Object.Offset = place with { Y = place.Y - 1200 };
            _ = card.Object.OffsetTo(place, 0.7f).Ease(Ease.OutBack, 1.1f).Delay(0.12f * card.card.cardNum);
        }
        (Context.Get<Context>()?.contextData as ContextBingo.BingoContextData)?.transitionAudio?.Stop(fade: 0.5f);
        foreach (string word in (string[])["", "3", "2", "1", "Go!"])
        {
            _countText.Value = new StringLocalized(word).value;
            if (word.Length > 0)
                SoundPlayer.PlaySound("kit/count", pitch: word.Length > 1 ? 1.5f : 1);
            _count.Scale = new(0.3f);
            await _count.ScaleTo(1, 0.65f).Ease(Ease.OutBack);
            if (IsClosed)
                return;
        }
        _countText.Value = "";
        HideBanner();
        complete();
    }

    public async void animatePostGameBeforeAdditionalDaubs(Action complete)
    {
        EndWildDaub();
        ShowBanner(_bingoGameInfo.endGameCondition == EndGameCondition.BallsRemaining ? "That was the last ball!" : "That was the last bingo!");
        await _banner.PunchScale(new(0.12f), 1.4f, 3).Delay(0.4f);
        HideBanner();
        complete();
    }

    public void animatePostGameBeforeBingoEnd(Action complete) => complete();

    public void animatePostGameAfterbingoGameEnd(Action complete) => ModalPostGame.Make(_bingoGameInfo, complete);

    public void concealUI() => _powers.Active = false;
}
