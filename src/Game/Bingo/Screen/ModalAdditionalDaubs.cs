/*
 * Shows the offer, hands the player's choice to two callbacks and plays the shot. Open sets the
 * round and both callbacks before make needs them. A choice locks the panel, and it stays locked
 * until resetButtons or a new Offer. animateShot and animateDone report through complete when they
 * have played.
 */
using static Ridar.BingoAdditionalDaubs;

namespace Ridar;

/// <summary>Offers the lucky shot and shows where it lands.</summary>
public sealed class ModalAdditionalDaubs : MonoModal, IAdditionalDaubsScreen
{
    [Field] SceneObject _panel, _flyer;
    [Field] Text _text, _basicPrice, _magnetCount;
    [Field] Button _basic, _magnet;

    /// <summary>
    /// Cells that the ball has visited, so that a further shot flies only to new ones.
    /// </summary>
    readonly HashSet<BingoCardCell> shown = [];
    BingoAdditionalDaubs _round = null!;
    Action<GolfBalls> _fire = null!;
    Action _skip = null!;

    public int retryCount { get; private set; }

    public static void Open(BingoAdditionalDaubs round, Action<GolfBalls> fire, Action skip, Action<IAdditionalDaubsScreen> opened) =>
        Make<ModalAdditionalDaubs>(modal => (modal._round, modal._fire, modal._skip) = (round, fire, skip), "modal_additional_daubs", opened);

    public override void make()
    {
        base.make();
        Offer();
    }

    void Offer()
    {
        var info = _round.Get<BingoGameInfo>()!;
        // The last number of the range is the most that can be hit: [2, 5] gives 5, as does a room
        // without a range.
        int daubs = Values.Int((info.bingoRoomRules.getJsonList("additional_daub_range") ?? [5])[^1]);
        _text.Value = new StringLocalized("One more ball could do it! It daubs up to {0} cells on each card without a bingo.", daubs).value;
        _basicPrice.Value = IsFree ? new StringLocalized("Free!").value : $"<sprite=kit/coin> {info.additionalDaubsCost(retryCount).target():N0}";
        _magnetCount.Value = $"<sprite=bingo/power-magnet> {Balance(GolfBalls.Magnet)}";
        _magnet.Object.Active = Balance(GolfBalls.Magnet) > 0;
        resetButtons();
        _panel.Active = true;
    }

    public void tapBasic() => Fire(GolfBalls.Basic);
    public void tapMagnet() => Fire(GolfBalls.Magnet);

    void Fire(GolfBalls ball)
    {
        // Keeps a second tap on the panel from firing or skipping while the first is being
        // handled.
        _panel.Get<Group>()!.TakesTaps = false;
        _fire(ball);
    }

    public void tapSkip()
    {
        _panel.Get<Group>()!.TakesTaps = false;
        _skip();
    }

    protected override void processInput() => tapSkip();

    public void resetButtons() => _panel.Get<Group>()!.TakesTaps = true;

    public void resetBasicGolfBall()
    {
        // Raised before Offer, which asks for the price by this count.
        retryCount++;
        Offer();
    }

    /// <summary>The ball flies from cell to cell; each counts when it is hit.</summary>
    public async void animateShot(GolfBalls ball, Action complete)
    {
        _panel.Active = false;
        _flyer.Active = true;
        _flyer.Offset = new(0, -700);
        IReadOnlyDictionary<BingoCard, AnimatedBingoCard>? views = _round.Get<BingoAnimator>()!.getAnimatedBingoCards();
        foreach (BingoCard card in _round.Get<BingoCards>()!.bingoCards)
        {
            // The reason is tested before Add, so that other cells don't enter the set. The array
            // fixes the choice before the first flight, as daubing and waiting could change what
            // the filter sees.
            foreach (BingoCardCell cell in card.cells.Where(cell => cell.daubReason == BingoCardCell.DaubReason.AdditionalDaubs && shown.Add(cell)).ToArray())
            {
                // Without views the cells are daubed at once, with no flight.
                if (views != null)
                    await _flyer.LeapTo(views[card][cell].Object.WorldPosition, 160, 0.3f);
                // The screen may close during a flight; the remaining cells and complete are then
                // left out.
                if (IsClosed)
                    return;
                card.callDaubAction(cell);
            }
            // After the card's last cell, so that the claim covers everything the shot hit on it.
            card.requestClaimBingos();
        }
        await _flyer.OffsetTo(new(0, 900), 0.4f);
        _flyer.Active = false;
        complete();
    }

    public void animateDone(Action complete)
    {
        close();
        complete();
    }
}
