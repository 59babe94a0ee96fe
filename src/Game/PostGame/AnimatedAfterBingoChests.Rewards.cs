/*
 * Sorts what the round pays, shows puzzle pieces and brings the sums to their counters. FillQueue
 * creates _elsewhere and then calls Count for each thing before anything opens, so the totals are
 * complete early. AddPieces runs within Open, after the chest's other things have popped. FlyOut
 * comes last, sends off the views that Land has collected in _mlTokensPopped and updates the
 * counters.
 */
namespace Ridar;

public sealed partial class AnimatedAfterBingoChests
{
    const string Coins = "currencies:1", PowerUps = "power_ups";
    const int MostIcons = 10;
    const float FlightTime = 0.5f, FlightInterval = 0.1f, FlightOffset = 20, BarTime = 0.5f;

    [Field] Group _puzzlesCanvas;
    [Field] MonoTray2 _puzzlesTray;
    [Field] PolishingTextTween _puzzlesText;
    [Field] Sound? _chestRewardTween;
    [Field] float _radiusBurst = 25, _currenciesUpdatedInterval = 0.1f;

    VexmorMLNode _elsewhere = null!;
    int _totalTokensGained, _totalPowerupsGained;

    /// <summary>Pieces come out on a panel of their own, and fly on.</summary>
    async Task AddPieces(IReadOnlyList<PuzzlePiece> pieces)
    {
        PuzzleBalances balances = _modalPostGame.playerBalance.Of<PuzzleBalances>();
        balances.addAqcuiredPuzzlePieces(pieces);
        _ = _puzzlesText.setValue(pieces.Count, PolishingTextTween.AnimationMode.Never);
        _puzzlesCanvas.Object.Active = true;
        bool isNew = false;
        List<VuzavoviPuzzlePiece> views = _puzzlesTray.refillWith<VuzavoviPuzzlePiece, PuzzlePiece>(pieces, (view, piece) =>
        {
            view.initialize(piece);
            // A piece is new when the display counts exactly one with its id.
            isNew = _modalPostGame.puzzleDisplay.getNumPieces(piece.id) == 1;
            if (piece.isFullPuzzleComplete)
                view.setLastFlag(true);
            else
                view.setNewFlag(isNew);
        });
        SceneObject panel = _puzzlesCanvas.Object;
        // At scale zero the panel stays out of sight though its alpha is full; the sequence given
        // to Opening then lets it grow at the moment of the pop.
        panel.Scale = default;
        _puzzlesCanvas.Alpha = 1;
        await Seen(Opening(null, isNew, new Sequence().AppendSound(_chestItemPop).Append(panel.ScaleTo(1, 0.5f).Ease(_scaleEase)).Insert(0, () => Celebrate(null))));
        // The panel has to stay active until done is called, since the views on it are what the
        // puzzle display animates.
        await Await.Callback(done => _modalPostGame.animateAddPiecesToPuzzle(views, done));
        // A complete puzzle has its own animation instead of the fade; the panel is then just
        // switched off below, and the next call sets its alpha again.
        if (balances.isPuzzleComplete())
            await Seen(_modalPostGame.puzzleDisplay.animateCompleted(null));
        else
            await Seen(new Sequence().Owner(this).Append(_puzzlesCanvas.FadeTo(0, 0.5f)));
        panel.Active = false;
    }

    /// <summary>The window counts coins and power-ups itself.</summary>
    void Count(VexmorMLLeaf item)
    {
        switch (Helpers.GetReceiver(item))
        {
            case Coins: _totalTokensGained += (int)item.target(); break;
            case PowerUps: _totalPowerupsGained += (int)item.target(); break;
            default: _elsewhere.merge(item); break;
        }
    }

    /// <summary>Everything flies to where it is counted.</summary>
    async Task FlyOut()
    {
        InventoryBar bar = InventoryBar.GetInstance();
        InventoryBarUpdateRequest counters = bar.initialize(_elsewhere);
        // With nothing but coins and power-ups _elsewhere is empty, and the slide of the bar is
        // left out.
        if (_elsewhere.tokens.Count > 0)
            await Seen(new Sequence().Owner(this).Append(bar.animateOnScreen(BarTime)));
        SoundPlayer.PlaySoundClip(_chestRewardTween);
        // The flights start together and aren't awaited. The sequence below keeps time for them:
        // 1.5 × 0.5 puts the counting 0.75 seconds after their start.
        foreach (VuzavoviMLToken item in _mlTokensPopped)
            _ = new Sequence().Owner(this).Append(item.atob(duration: FlightTime, maxIcons: MostIcons, radius: _radiusBurst, offset: FlightOffset, interval: FlightInterval));
        await Seen(new Sequence().Owner(this).AppendInterval(1.5f * FlightTime).Append(() => // the first have landed
        {
            _modalPostGame.addTokensEarned(_totalTokensGained);
            _modalPostGame.addPowerupsEarned(_totalPowerupsGained);
            counters.updateSlots(FlightInterval);
        }).AppendInterval(_currenciesUpdatedInterval));
    }
}
