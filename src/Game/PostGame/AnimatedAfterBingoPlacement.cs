/*
 * Fills a tray with one display for each claimed bingo and plays them as a step of the results
 * window. init gathers the pieces and their displays, and Show works from those lists, so init has
 * to run first. Show brings the displays in, then runs the flight of the pieces and the count of
 * the coins side by side, and ends when both have. In the first-round tutorial nothing is counted
 * here; the window does that when Ridar says goodbye.
 */
namespace Ridar;

/// <summary>
/// Honours each bingo of the round: when it came, and what it paid. Then the pieces that they won fly into the puzzle, and
/// the coins to where they are counted.
/// </summary>
public sealed class AnimatedAfterBingoPlacement : AnimatedAfterBingo
{
    const float Interval = 0.08f, ReadingTime = 0.4f, BurstTime = 0.5f, BurstInterval = 0.1f, BurstRadius = 5, BurstOffset = 15;

    [Field] MonoTray2 _bingoPayoutTray;

    /// <summary>No bingo lets more coins fly.</summary>
    [Field] int _minBurstAmount = 5;
    [Field] Sound? _rankingPopSfx, _puzzlePiecePopSfx, _rewardTweenSfx;

    readonly List<PuzzlePiece> _puzzlePieces = [];
    readonly List<VuzavoviPuzzlePiece> _puzzleVuzavovis = [];
    List<VuzavoviBingoSummaryDisplay> _bingoVuzavovis = [];

    static bool IsMainFtue => ZEMBTutorials.IsActive(Constants.Tutorial.MainFtue.Key);

    public override bool IsDue(BingoGameInfo round) => round.bingosClaimed.Count > 0;

    public override void init(ModalPostGame modalPostGame, BingoGameInfo bingoGameInfo)
    {
        base.init(modalPostGame, bingoGameInfo);
        int raceLeft = modalPostGame.raceLeft;
        _bingoVuzavovis = _bingoPayoutTray.fillWith<VuzavoviBingoSummaryDisplay, Bingo>(bingoGameInfo.bingosClaimed, (item, bingo) =>
        {
            item.initialize(bingo, bingoGameInfo.endGameCondition, raceLeft);
            // Read only after initialize has been given what was left before this bingo. With 10
            // left and 4 taken by the first, the second starts from 6.
            raceLeft -= item.skelpin;
            if (bingo.puzzlePieces is not { Count: > 0 } pieces)
                return;
            _puzzlePieces.AddRange(pieces);
            _puzzleVuzavovis.AddRange(item.puzzlePiecesDisplay.puzzleVuzavovis);
        });
        // The cached balances learn of the pieces now, because playPuzzleAnimation asks them later
        // whether the puzzle is complete.
        modalPostGame.playerBalance.Of<PuzzleBalances>().addAqcuiredPuzzlePieces(_puzzlePieces);
    }

    protected override async Task Show()
    {
        // In the tutorial the window queues this step without asking IsDue, so there may be no
        // bingo at all.
        if (_bingoVuzavovis.Count == 0)
            return;
        if (_puzzleVuzavovis.Count > 0)
            showPuzzlePieces();
        await Seen(AnimateIn());
        await Task.WhenAll(playPuzzleAnimation(), CountCoins());
    }

    Sequence AnimateIn()
    {
        Sequence sequence = new Sequence().Owner(this);
        if (IsMainFtue)
            return sequence.AppendInterval(ReadingTime);
        sequence.InsertSound(0, _rankingPopSfx);
        for (int i = 0; i < _bingoVuzavovis.Count; i++)
            sequence.Insert(i * Interval, _bingoVuzavovis[i].animateIn());
        return sequence.AppendInterval(ReadingTime);
    }

    async Task CountCoins()
    {
        // Settle, called from SayGoodbye, adds these coins to the counters instead.
        if (IsMainFtue)
            return;
        Sequence bonuses = new Sequence().Owner(this);
        foreach (VuzavoviBingoSummaryDisplay item in _bingoVuzavovis)
            _ = bonuses.Join(item.animateFireCardBonus());
        await Seen(bonuses);
        await animateTokensEarned();
    }

    void showPuzzlePieces()
    {
        // A piece is new when the puzzle's number for its id equals what these bingos won: 2 won
        // and 2 reported sets the flag, 2 won and 3 reported doesn't.
        foreach (VuzavoviPuzzlePiece piece in _puzzleVuzavovis)
            piece.setNewFlag(_puzzlePieces.Count(other => other.id == piece.puzzlePiece.id) == _modalPostGame.puzzleDisplay.getNumPieces(piece.puzzlePiece.id));
        SoundPlayer.PlaySoundClip(_puzzlePiecePopSfx);
        foreach (VuzavoviBingoSummaryDisplay item in _bingoVuzavovis)
            if (item.bingo.puzzlePieces is { Count: > 0 })
                _ = item.animatePuzzlePieceIn();
    }

    async Task playPuzzleAnimation()
    {
        if (_puzzleVuzavovis.Count == 0)
            return;
        // The window calls done even when it has no puzzle to fly to, so this wait ends then too.
        await Await.Callback(done => _modalPostGame.animateAddPiecesToPuzzle(_puzzleVuzavovis, done));
        if (_modalPostGame.playerBalance.Of<PuzzleBalances>().isPuzzleComplete())
            await Seen(_modalPostGame.puzzleDisplay.animateCompleted(null));
    }

    /// <summary>What was won is counted when the first coin gets there. Nobody has to wait for the others.</summary>
    Task animateTokensEarned()
    {
        int coins = _bingoVuzavovis.Sum(static item => item.coins), race = _bingoVuzavovis.Sum(static item => item.skelpin);
        return Await.Callback(done =>
        {
            // Each burst gets this same action and the sequence runs it once more at its end.
            // Without Release.Once the sums would be added again and again.
            Action count = Release.Once(() =>
            {
                // The window cuts this to its own raceLeft: with 6 left, a sum of 9 adds 6.
                _modalPostGame.addSkelpinCurrencyEarned(race);
                _modalPostGame.addTokensEarned(coins);
                done();
            });
            Sequence sequence = new Sequence().Owner(this).AppendSound(_rewardTweenSfx);
            foreach (VuzavoviBingoSummaryDisplay item in _bingoVuzavovis)
            {
                sequence.Insert(0, Burst(item.tokenIcon, _modalPostGame.tokenTweenTarget, item.coins, count));
                if (item.skelpin > 0)
                    sequence.Insert(0, Burst(item.skelpinTokenIcon, _modalPostGame.skelpinTweenTarget, item.skelpin, count));
                sequence.Insert(0, item.animatePayout());
            }
            sequence.Append(count); // also when none flies
        });

        // The smaller number wins, so _minBurstAmount is an upper limit here: 3 coins let 3 fly,
        // 20 let 5 fly.
        Sequence Burst(Image icon, SceneObject target, int amount, Action landed) => ABAnimation.BurstArc(new(), icon.Picture, icon, target,
            Math.Min(amount, _minBurstAmount), BurstTime, BurstInterval, 1, BurstRadius, BurstOffset,
            onDestroy: ABAnimation.Ringing(), onFirst: landed);
    }
}
