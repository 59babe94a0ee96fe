/*
 * Counts down to the end of the round and leads from the last ball or bingo to the results.
 * InitializeEnd listens to one of two enders, chosen by EndsByBalls, and both feed
 * animateChangeInEndAmount. The post-game methods each take a callback that lets the game go on,
 * so each has to see that it is called.
 */
namespace Ridar;

public sealed partial class ModalBingo
{
    const int FewLeft = 5;
    const float LastWords = 1.6f;

    [Field] SceneObject _endGameTransform;
    [Field] Text _endGameRemainingText, _caption;
    [Field] MusicPlayListDefinition _lowBingosMusic;

    Action? _resumeCounters;
    bool _lowBingoMusicStarted;

    void InitializeEnd()
    {
        if (EndsByBalls)
        {
            _ballsCalledEnder = _bingoGameInfo.Get<BingoEnderBallsCalled>()!;
            _ballsCalledEnder.onBallsRemainingUpdated += animateChangeInEndAmount;
            (_endGameRemainingText.Value, _caption.Value) = (Values.Text(_ballsCalledEnder.ballsRemaining), new StringLocalized("balls left").value);
        }
        else
        {
            _bingosCalledEnder = _bingoGameInfo.Get<BingoEnderBingosCalled>()!;
            _bingosCalledEnder.onBingosRemainingUpdated += animateChangeInEndAmountBingos;
            (_endGameRemainingText.Value, _caption.Value) = (Values.Text(_bingosCalledEnder.bingosRemaining), new StringLocalized("bingos left").value);
        }
    }

    void animateBingos(IReadOnlyList<Bingo> bingos)
    {
        SoundPlayer.PlaySound("bingo/bingo");
        RidarVoice.Say("bingo");
        // The first bingo stands for the card of all, so the list must not be empty and must
        // belong to a single card.
        animateAllBingoCards(bingos[0].bingoCard, card => card.animateBingo(bingos));
        checkForExpiredItems();
    }

    /// <summary>
    /// Fits the bingo ender's event to the shared counter; who made the bingos makes no difference
    /// here.
    /// </summary>
    void animateChangeInEndAmountBingos(int bingosRemaining, bool areBingosFromActiveUser, bool fireBingo) => animateChangeInEndAmount(bingosRemaining);

    /// <summary>
    /// The first amount of 5 or less starts the music and the voice; later ones play their own
    /// number. A drop from 6 to 3 therefore plays "few-left", and a following 2 plays "left-2". At
    /// 0 the counter still punches, but no number is played.
    /// </summary>
    void animateChangeInEndAmount(int amountRemaining)
    {
        _endGameRemainingText.Value = Values.Text(Math.Max(0, amountRemaining));
        if (amountRemaining > FewLeft)
            return;
        _endGameTransform.PunchScale(new(0.2f), 0.4f, 4);
        if (!_lowBingoMusicStarted)
        {
            _lowBingoMusicStarted = true;
            Helpers.MusicStartNew(_lowBingosMusic);
            SoundPlayer.PlaySound("bingo/few-left");
            RidarVoice.Say(EndsByBalls ? "last-balls" : "last-bingos");
        }
        else if (amountRemaining > 0)
            SoundPlayer.PlaySound($"bingo/left-{amountRemaining}");
    }

    public void animatePostGameBeforeAdditionalDaubs(Action complete)
    {
        // A wild daub may still be running when the round ends; its marks are taken off the cards
        // before the banner shows.
        handleWildDaubOver();
        concealUI();
        ShowBanner(EndsByBalls ? "That was the last ball!" : "That was the last bingo!");
        new Sequence().Owner(this).AppendInterval(LastWords).Append(() =>
        {
            _banner.Active = false;
            complete();
        });
    }

    /// <summary>What the round pays is counted when the player sees it.</summary>
    public void animatePostGameBeforeBingoEnd(Action complete)
    {
        // The pause has to start before complete, or counters would already move with what
        // complete pays out.
        _resumeCounters = MonoShared.PauseUpdates(0);
        complete();
    }

    public async void animatePostGameAfterbingoGameEnd(Action complete)
    {
        _shade.Active = true;
        // Only a result that reports failure stops here; a missing result goes on to the results
        // like a success.
        if (_bingoGameInfo.bingoGameEndResult is { wasSuccessful: false })
        {
            await ModalMessage.Make(new("The round could not be counted, so it brings nothing."));
            complete();
            return;
        }
        // The first feature that shows results takes over the callback, so at least one must be
        // registered.
        Features.Of<IShowsResults>()[0].Show(_bingoGameInfo, complete);
    }

    public void concealUI() => _powerupSelector.Object.Active = false;
}
