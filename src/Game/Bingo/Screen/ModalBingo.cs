/*
 * Draws the round and passes taps on to it; whether a daub or a power-up counts is decided there.
 * Open hands over the round before make, which builds the views and subscribes to the round's
 * events, and these drive the picture from then on. A tap only makes a request, and the cell or
 * power-up is read afterwards to see if it was accepted. _animatedBingoCardMap leads from a card
 * to its view and has to be filled before View is used. The animate methods with a complete
 * callback play one phase each and call it when the next may begin.
 */
using System.Collections;
using System.Numerics;
using static Ridar.BingoGameInfo;

namespace Ridar;

/// <summary>The room: shows what the round does, and hands the player's taps to it.</summary>
public sealed class ModalBingo : MonoModal, IBingoScreen
{
    const int FewLeft = 5;
    const float CardInterval = 0.1f, CountInterval = 0.55f, FreeDaubInterval = 0.07f, LastWords = 1.6f;

    static readonly string[] _countdown = ["3", "2", "1", "Go!"];

    [Field] SceneObject _cards, _powers, _banner, _shade, _remainingPanel;
    [Field] Template _card, _powerSlot, _count;
    [Field] AnimatedBingoBallCaller _caller;
    [Field] Image _backgroundImage;
    [Field] MusicPlayListDefinition _lowBingosMusic;
    [Field] Text _remaining, _caption, _bannerText;

    readonly Dictionary<BingoCard, AnimatedBingoCard> _animatedBingoCardMap = [];
    BingoGameInfo _bingoGameInfo = null!;
    BingoState _gameState = null!;
    /// <summary>
    /// Set while a wild daub waits for its cell; taps on cells go to it for that time.
    /// </summary>
    BingoPowerups.PowerupWildDaub? _wildDaubPowerup;
    /// <summary>
    /// Ends the pause of the counters; null until the round has been played.
    /// </summary>
    Action? _resumeCounters;
    /// <summary>
    /// When the latest free daub is due, on the scale of Clock.Now.
    /// </summary>
    double _nextFreeDaub;
    bool _lowBingoMusicStarted;

    public event Action? onReady;
    public event Action? onQuitRequested;

    public IReadOnlyDictionary<BingoCard, AnimatedBingoCard> animatedBingoCardMap => _animatedBingoCardMap;

    public static void Open(BingoGameInfo gameInfo, string key, Action<IBingoScreen> opened) =>
        Make<ModalBingo>(modal => (modal._bingoGameInfo, modal._gameState) = (gameInfo, gameInfo.Get<BingoState>()!), key, opened);

    public override void make()
    {
        base.make();
        _backgroundImage.Picture = Assets.Get<Picture>(_bingoGameInfo.bingoRoomExchange.typeRow.getString("sprite_room_background"));
        _bingoGameInfo.Get<BingoBallCaller>()!.onAfterBallCalled += animateBallCallEvent;
        // Before the items, which look up their cells' views.
        ShowCards(_bingoGameInfo.Get<BingoCards>()!);
        ShowItems(_bingoGameInfo.bingoCardItems);
        ShowPowerups(_bingoGameInfo.Get<BingoPowerups>()!);
        ShowEnd();
        _cards.Active = false; // until they come in
        // Listeners hear of onReady one frame after the loading screen has closed.
        SharedLoadingScreenController.CloseLoadingScreen(() => Game.WaitOneFrame(() => onReady?.Invoke()));
    }

    void ShowCards(BingoCards cards)
    {
        foreach (BingoCard card in cards.bingoCards)
        {
            var view = _card.Create(_cards).Get<AnimatedBingoCard>()!;
            view.initialize(card);
            view.onTapCell += handleTapCell;
            _animatedBingoCardMap[card] = view;
        }
        cards.onAfterDaub += handleDaubEvent;
        cards.onBingosClaimed += static _ =>
        {
            SoundPlayer.PlaySound("bingo/bingo");
            RidarVoice.Say("bingo");
        };
    }

    void ShowItems(BingoCardItems items)
    {
        // Items that are already there get no event, so they are drawn here; later ones come
        // through onItemGenerated.
        foreach (BingoCardItems.CardItem item in items.cardItems)
            View(item.cell).animateItemIn(item);
        items.onItemGenerated += item => View(item.cell).animateItemIn(item);
        items.onItemCollected += item => View(item.cell).animateItemOut();
    }

    void ShowPowerups(BingoPowerups powerups)
    {
        foreach (BingoPowerups.PowerupSlot slot in powerups.powerupSlots)
        {
            var view = _powerSlot.Create(_powers).Get<AnimatedPowerupItem>()!;
            view.initialize(slot);
            view.onTap += tapPowerup;
        }
    }

    void ShowEnd()
    {
        // A round ends by balls or by bingos, and the panel counts down whichever it is.
        if (_bingoGameInfo.endGameCondition == EndGameCondition.BallsRemaining)
        {
            var ender = _bingoGameInfo.Get<BingoEnderBallsCalled>()!;
            ender.onBallsRemainingUpdated += animateChangeInEndAmount;
            (_remaining.Value, _caption.Value) = (Values.Text(ender.ballsRemaining), new StringLocalized("balls left").value);
        }
        else
        {
            var ender = _bingoGameInfo.Get<BingoEnderBingosCalled>()!;
            ender.onBingosRemainingUpdated += (remaining, _, _) => animateChangeInEndAmount(remaining);
            (_remaining.Value, _caption.Value) = (Values.Text(ender.bingosRemaining), new StringLocalized("bingos left").value);
        }
    }

    public AnimatedBingoCell View(BingoCardCell cell) => _animatedBingoCardMap[cell.card][cell];

    public void handleTapCell(BingoCardCell cell)
    {
        if (cell.daubed)
            return;
        if (_wildDaubPowerup != null)
            _wildDaubPowerup.requestUseOnCell(cell);
        else
            cell.requestDaub(BingoCardCell.DaubReason.BallCalled);
        // The requests give no answer here, so the cell itself tells: still not daubed means
        // refused.
        if (!cell.daubed)
            animateBadDaub(cell);
    }

    void animateBallCallEvent(int ball)
    {
        _caller.animateBallCall(ball);
        SoundPlayer.PlaySound("bingo/ball", 0.4f);
        // Each letter covers 15 balls: 15 gives 14 / 15 = 0 and "B", 16 gives 1 and "I", 75 gives
        // 4 and "O". A ball outside 1 to 75 has no letter.
        RidarVoice.Say($"{"BINGO"[(ball - 1) / 15]}", $"{ball}-1");
        bool hints = _bingoGameInfo.daubHighlightActive || ShowDaubAvailableFTUE;
        foreach (AnimatedBingoCard card in _animatedBingoCardMap.Values)
        {
            // A card needn't have the number, and then it gets no hint.
            if (hints && card.card.cellToNumberMap.TryGetValue(ball, out BingoCardCell? cell))
                card[cell].setHint(true);
            card.showChances();
        }
    }

    /// <summary>The player's own daubs are there at once, those of a power-up one after the other.</summary>
    void handleDaubEvent(Daub daub)
    {
        _animatedBingoCardMap[daub.bingoCardCell.card].showChances();
        if (daub.bingoCardCell.daubReason != BingoCardCell.DaubReason.Free)
            animateDaub(daub);
        else
        {
            // Each waits 0.07 seconds behind the one before: three at time 10 appear at 10, 10.07
            // and 10.14. After a longer pause the clock is ahead, and the next appears without
            // delay.
            _nextFreeDaub = Math.Max(_nextFreeDaub + FreeDaubInterval, Clock.Now);
            new Sequence().Owner(this).AppendInterval((float)(_nextFreeDaub - Clock.Now)).Append(() => animateDaub(daub));
        }
        // A copy, so that the loop holds even if collecting a blocker changes the list.
        foreach (BingoCardItems.CardItemBlockerAdjacent blocker in daub.bingoCardCell.adjacentBlockerCardItems.ToArray())
            blocker.collectBlocker();
    }

    void animateDaub(Daub daub)
    {
        View(daub.bingoCardCell).animateDaub();
        SoundPlayer.PlaySound("bingo/daub", pitch: Rng.Float(0.95f, 1.1f));
    }

    void animateBadDaub(BingoCardCell cell)
    {
        View(cell).animateBadDaub();
        SoundPlayer.PlaySound("bingo/daub-wrong");
    }

    void animateChangeInEndAmount(int amountRemaining)
    {
        // The count may go below zero, but the panel doesn't show that.
        _remaining.Value = Values.Text(Math.Max(0, amountRemaining));
        if (amountRemaining > FewLeft)
            return;
        _remainingPanel.PunchScale(new(0.2f), 0.4f, 4);
        // The first count of 5 or less starts the music and the announcement. Those after it play
        // the sound of their number, down to 1; 0 has none.
        if (!_lowBingoMusicStarted)
        {
            _lowBingoMusicStarted = true;
            Helpers.MusicStartNew(_lowBingosMusic);
            SoundPlayer.PlaySound("bingo/few-left");
            RidarVoice.Say(_bingoGameInfo.endGameCondition == EndGameCondition.BallsRemaining ? "last-balls" : "last-bingos");
        }
        else if (amountRemaining > 0)
            SoundPlayer.PlaySound($"bingo/left-{amountRemaining}");
    }

    void tapPowerup(BingoPowerups.Powerup powerup)
    {
        powerup.requestUse();
        SoundPlayer.PlaySound(powerup.used ? "bingo/power-used" : "kit/locked");
        // A refused request leaves used false and ends here after the locked sound. Only a wild
        // daub needs a second step, the choice of a cell.
        if (powerup is not BingoPowerups.PowerupWildDaub { used: true } wild)
            return;
        _wildDaubPowerup = wild;
        ShowBanner("Daub any cell!");
        // It ends with the cell or with the time, whichever comes first; either way taps daub
        // normally again.
        wild.onDaubSelected += _ => EndWildDaub();
        wild.onTimeExpired += EndWildDaub;
    }

    void EndWildDaub()
    {
        _wildDaubPowerup = null;
        _banner.Active = false;
    }

    void ShowBanner(string text)
    {
        _bannerText.Value = new StringLocalized(text).value;
        _banner.Active = true;
    }

    public void tapQuit()
    {
        // Once the round is over there is nothing left to quit. The request goes out only when the
        // player confirms.
        if (_gameState.state is BingoState.StatePregame or BingoState.StateGame)
            ModalConfirm.Make(new("Leave the round? What you paid for it is gone."), () => onQuitRequested?.Invoke(), initialization: CloseWithRound, prefabKey: "modal_confirm_end");
    }

    /// <summary>A round that ends takes the question along.</summary>
    void CloseWithRound(ModalConfirm question)
    {
        _gameState.onStateChanged += Follow;
        // Without this the round's state would go on calling a question that is closed.
        question.onClose += () => _gameState.onStateChanged -= Follow;

        void Follow(object? state, object? _)
        {
            // A question opened in the pregame stays when the game begins, and closes with the
            // next change.
            if (state is not BingoState.StateGame)
                question.close();
        }
    }

    protected override void processInput() => tapQuit();

    public void animatePregame(Action complete)
    {
        (Context.Get<Context>()?.contextData as ContextBingo.BingoContextData)?.endTransitionAudio(0.5f);
        ShowBanner(_bingoGameInfo.bingoRoomExchange.name);
        _cards.Active = true;
        // The cards were inactive until now, so their places are settled before they fly in.
        Layout.Now();
        // Card number 3 starts 0.3 seconds in, so they arrive one after the other.
        foreach (AnimatedBingoCard card in _animatedBingoCardMap.Values)
            card.animateIn(CardInterval * card.card.cardNum);
        Run(CountDown(complete));
    }

    IEnumerator CountDown(Action complete)
    {
        // The wait comes before each word, so "Go!" and complete follow after 4 * 0.55 = 2.2
        // seconds.
        foreach (string word in _countdown)
        {
            yield return Wait.Seconds(CountInterval);
            _count.Create(Object).Get<Text>()!.Value = new StringLocalized(word).value;
            SoundPlayer.PlaySound(word == _countdown[^1] ? "bingo/go" : "kit/tick");
        }
        RidarVoice.Say("go");
        _banner.Active = false;
        complete();
    }

    public void animatePostGameBeforeAdditionalDaubs(Action complete)
    {
        // Has to come before the new banner, because it hides the banner. It also drops a wild
        // daub that was never used.
        EndWildDaub();
        concealUI();
        ShowBanner(_bingoGameInfo.endGameCondition == EndGameCondition.BallsRemaining ? "That was the last ball!" : "That was the last bingo!");
        new Sequence().Owner(this).AppendInterval(LastWords).Append(() =>
        {
            _banner.Active = false;
            complete();
        });
    }

    /// <summary>The cards glide to where they are as large as they can be above something of that height.</summary>
    public void makeRoomBelow(float height)
    {
        (AnimatedBingoCard Card, Vector3 Place, float Scale)[] before = [.. _animatedBingoCardMap.Values.Select(static card => (card, card.Object.WorldPosition, card.Object.Scale.X))];
        // The old places and scales are stored before this, because Layout.Now moves the cards at
        // once. animateFrom then lets them glide from old to new.
        _cards.Get<FillLayout>()!.Padding = new(0, 0, 0, height);
        Layout.Now();
        foreach ((AnimatedBingoCard card, Vector3 place, float scale) in before)
            card.animateFrom(place, scale);
    }

    /// <summary>What the round pays is counted when the player sees it.</summary>
    public void animatePostGameBeforeBingoEnd(Action complete)
    {
        // The pause outlasts this phase: only OnDestroy ends it, so the counters don't move while
        // the room is still open.
        _resumeCounters = MonoShared.PauseUpdates(0);
        complete();
    }

    public async void animatePostGameAfterbingoGameEnd(Action complete)
    {
        _shade.Active = true;
        // Only a result that says it failed ends here; with no result at all the results are
        // shown.
        if (_bingoGameInfo.bingoGameEndResult is { wasSuccessful: false })
        {
            await ModalMessage.Make(new("The round could not be counted, so it brings nothing."));
            complete();
            return;
        }
        // The first feature that can show results gets the round and has to call complete. There
        // must be at least one.
        Features.Of<IShowsResults>()[0].Show(_bingoGameInfo, complete);
    }

    public void concealUI() => _powers.Active = false;

    protected override void OnDestroy()
    {
        // Null if the room closes before the round was played to its end, as then nothing was
        // paused.
        _resumeCounters?.Invoke();
        base.OnDestroy();
    }
}
