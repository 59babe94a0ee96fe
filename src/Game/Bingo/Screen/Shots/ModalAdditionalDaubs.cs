/*
 * Runs the window that offers one more shot after a round, from offer to landing. Open stores the
 * round and its two actions; make hides the panel, and after a pause Offer fills in prices and
 * cell ranges. A tap goes to _fire, and the window is then driven from outside through
 * animateShot, resetBasicGolfBall, resetButtons or animateDone. Firing blocks the buttons until
 * resetButtons frees them.
 */
using System.Collections;
using static Ridar.BingoAdditionalDaubs;

namespace Ridar;

/// <summary>Offers the lucky shot below the cards and shows where it lands.</summary>
public sealed class ModalAdditionalDaubs : MonoModal, IAdditionalDaubsScreen
{
    /// <summary>The player first hears that the round is over, and in the end sees what the shot has brought.</summary>
    const float Pause = 1.5f;
    const float LongestHop = 0.3f, Flight = 2.2f, HopHeight = 130;

    [Field] SceneObject _panel, _magnet;
    [Field] Group _buttons;
    [Field] Text _basicPrice, _basicCells, _magnetPrice, _magnetCells;

    /// <summary>The balls that fly, by the player's choice.</summary>
    [Field] List<SceneObject> _balls;

    BingoAdditionalDaubs _round = null!;
    Action<GolfBalls> _fire = null!;
    Action _skip = null!;

    public int retryCount { get; private set; }

    ModalBingo Room => (ModalBingo)_round.Get<BingoAnimator>()!.modal!;

    public static void Open(BingoAdditionalDaubs round, Action<GolfBalls> fire, Action skip, Action<IAdditionalDaubsScreen> opened) =>
        Make<ModalAdditionalDaubs>(modal => (modal._round, modal._fire, modal._skip) = (round, fire, skip), "modal_additional_daubs", opened);

    public override void make()
    {
        base.make();
        _panel.Active = false;
        Game.DelayedCallback(Offer, Pause);
    }

    void Offer()
    {
        // The delay can outlast the window, so a late call must not touch it.
        if (IsClosed)
            return;
        var info = _round.Get<BingoGameInfo>()!;
        VexmorMLNode cost = info.additionalDaubsCost(retryCount);
        int magnets = Balance(GolfBalls.Magnet);
        _basicPrice.Value = IsFree ? new StringLocalized("Free!").value : $"<sprite=kit/coin> {Helpers.Number(cost.target())}";
        _basicCells.Value = Cells(info.bingoRoomRules, "additional_daub_range");
        _magnetPrice.Value = new StringLocalized("You have {0}", magnets).value;
        _magnetCells.Value = Cells(info.bingoRoomRules, "magnet_daub_range");
        _magnet.Active = magnets > 0;
        _panel.Active = true;
        // The panel's own height tells the cards how much room to make.
        Room.GatherCards(_panel.Size.Y);
        resetButtons();
    }

    static string Cells(TypeRow rules, string range) => new StringLocalized("{0} to {1} cells", [.. rules.getJsonList(range)!]).value;

    public void tapBasic() => Fire(GolfBalls.Basic);
    public void tapMagnet() => Fire(GolfBalls.Magnet);

    void Fire(GolfBalls ball)
    {
        _buttons.TakesTaps = false;
        _fire(ball);
    }

    public void tapSkip() => _skip();

    protected override void processInput() => tapSkip();

    public void resetButtons() => _buttons.TakesTaps = true;

    public void resetBasicGolfBall()
    {
        // retryCount feeds the price, so it has to grow before Offer asks for the cost again.
        retryCount++;
        Offer();
    }

    public void animateShot(GolfBalls ball, Action landed, Action complete)
    {
        _panel.Active = false;
        // The enum's number is the index, so _balls has to follow the order of GolfBalls.
        Run(Fly(_balls[(int)ball], landed, complete));
    }

    /// <summary>The ball flies from cell to cell; each counts when it is hit.</summary>
    IEnumerator Fly(SceneObject ball, Action landed, Action complete)
    {
        IReadOnlyList<BingoCard> cards = _round.Get<BingoCards>()!.bingoCards;
        // Taken as an array before the flight: the filter leaves out cells whose daub is shown,
        // which may change as daub actions are called, and the length sets the pace.
        BingoCardCell[] hit = [.. cards.SelectMany(static card => card.cells).Where(cell => cell.daubReason == BingoCardCell.DaubReason.AdditionalDaubs && !Room.View(cell).isDaubShown)];
        ball.Active = true;
        foreach (BingoCardCell cell in hit)
        {
            // Up to 7 cells take 0.3 seconds each; with 11 it is 2.2 / 11 = 0.2, so the hops
            // together stay within about 2.2 seconds.
            yield return ball.LeapTo(Room.View(cell).Object.WorldPosition, HopHeight, Math.Min(LongestHop, Flight / hit.Length));
            cell.card.callDaubAction(cell);
        }
        ball.Active = false;
        // Comes after the last hop, or at once if no cell was hit; bingos are claimed when the
        // daubs have been called.
        landed();
        foreach (BingoCard card in cards)
            card.requestClaimBingos();
        yield return Wait.Seconds(Pause);
        complete();
    }

    public void animateDone(Action complete)
    {
        close();
        complete();
    }
}
