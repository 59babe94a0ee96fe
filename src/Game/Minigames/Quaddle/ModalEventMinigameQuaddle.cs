/*
 * Plays the bowling game: a tap claims one pull from the server, the pins it paid fall on screen,
 * and milestones reached by them turn up digits. `initialize` lays out the board and first settles
 * prizes still waiting from before; `tapPull` then repeats the cycle of claim, show and
 * `TakePrizes`. The milestones decide which digit is next and how full the bar is, so they must be
 * up to date before `ShowBoard` or `Fill` reads them. The window may close during an await, hence
 * the checks after them.
 */
namespace Ridar;

/// <summary>
/// Bowling night: every ball knocks down some pins, and enough of them turn up the next digit of the player's number. The last digit
/// brings the great prize, and a new number.
/// </summary>
public sealed class ModalEventMinigameQuaddle : ModalEventMinigameBase
{
    const int ExchangeNodeId = 1;
    const float FillTime = 0.5f, ShowTime = 0.25f, CloseDelay = 1.5f;

    [Field] List<VuzavoviQuaddleBoardCard> _vuzavoviQuaddleBoardCards;
    [Field] Image _progressBarFill;
    [Field] Text _currentText, _pinsText, _ballsText;
    [Field] Group _pinsGroup;
    [Field] AnimButton _pullButton;
    [Field] BowlingPins _pins;
    [Field] Picture _pin;
    [Field] SceneObject _progressIcon, _confetti;
    [Field] Sound _payoutSfx, _numberRevealSfx, _jackpotSfx;

    static ExchangeNode Pull => Exchanges.Get(Constants.ExchangeIds.EventQuaddlePulls).getNode(ExchangeNodeId)!;

    static int Balls => EventPlays.Pulls(Pull);

    /// <summary>
    /// Read afresh at each use, so that `ShowBoard` gets the new digits once a reset has gone
    /// through.
    /// </summary>
    static string Number => Game.Me!.personal.getString("event_quaddle_number");

    public override async void initialize(bool canUserClose)
    {
        base.initialize(canUserClose);
        _pinsGroup.Alpha = 0;
        _pullButton.invite(false);
        using Held taps = Hold();
        _milestones!.updatePayoutMilestoneProgress();
        if (!await ShowBoard() || !await TakePrizes())
            return;
        ShowBalls();
    }

    void ShowBalls()
    {
        _ballsText.Value = Helpers.Number(Balls);
        _pullButton.invite(Balls > 0);
    }

    /// <summary>Lays out the player's number. False when the window is closed.</summary>
    async Task<bool> ShowBoard()
    {
        // A new number is needed when no prize is left to claim, or when the number has another
        // count of digits than there are cards. Passing here also gives `Fill` an unclaimed
        // milestone to show.
        if (_milestones!.nextUnclaimedMilestone == null || Number.Length != _vuzavoviQuaddleBoardCards.Count)
        {
            if (await Ask(static () => new Server.EventRoomsQuaddleReset()) == null)
                return false;
            _milestones.updatePayoutMilestoneProgress();
        }
        _confetti.Active = false;
        for (int i = 0; i < _vuzavoviQuaddleBoardCards.Count; i++)
        {
            PayoutsMilestones.PayoutsMilestone milestone = _milestones.milestones[i];
            // Card, digit and milestone share one index: with "4711" the card at 1 gets "7" and
            // the prize of the second milestone.
            _vuzavoviQuaddleBoardCards[i].initialize(Number[i..(i + 1)], milestone.claimed, milestone.typeRow.getVXM("payout_ml", prizeMultiplier));
        }
        _ = Fill(0);
        return true;
    }

    Tween Fill(float duration)
    {
        PayoutsMilestones.PayoutsMilestone next = _milestones!.nextUnclaimedMilestone!;
        // Pins beyond the target wait for the next digit. With 55 of 40 the bar stays full at
        // 40/40 until `TakePrizes` has claimed the milestone; then it shows the next one.
        int pins = Math.Clamp(next.progressRelative, 0, next.targetRelative);
        _currentText.Value = $"{Helpers.Number(pins)}/{Helpers.Number(next.targetRelative)}";
        // Without the cast this would divide integers, and 30 of 40 would give 0 instead of 0.75.
        return _progressBarFill.FillTo(pins / (float)next.targetRelative, duration);
    }

    public async void tapPull()
    {
        if (!isInteractable || Balls < 1)
            return;
        using Held taps = Hold();
        if (await Ask(static () => Pull.claim()) is not { } reply)
            return;
        ShowBalls();
        // `ShowBalls` has just invited another tap if balls are left, so this has to come after it
        // while the pins fall.
        _pullButton.invite(false);
        await PlayPull((int)Helpers.ServerRequestPayout(reply).target());
        if (IsClosed || !await TakePrizes())
            return;
        ShowBalls();
        if (Balls < 1)
            CloseAfter(CloseDelay);
    }

    /// <summary>The ball rolls, and the pins that fall are counted while the next ones are set up.</summary>
    async Task PlayPull(int pins)
    {
        // A strike is a throw that fells as many pins as the lane holds.
        bool isStrike = pins == _pins.count;
        SceneObject count = _pinsGroup.Object;
        _pinsText.Value = isStrike ? new StringLocalized("Strike!").value : $"+{Helpers.Number(pins)}";
        count.Scale = new(1); // what flies is as large as it
        // The shrinking to 0 waits until the sequence plays, so the text still has its full size
        // when `BurstArc` is called below.
        Sequence show = new Sequence()
            .Append(() => count.Scale = new(0))
            .Append(_pinsGroup.FadeTo(1, ShowTime)).Join(count.ScaleTo(1, 2 * ShowTime).Ease(Ease.OutBack));
        if (isStrike)
            _ = show.Insert(0, () => _confetti.Active = true).Insert(0, _pins.Object.ShakePosition(new(14, 10, 0), 2 * ShowTime)).AppendInterval(ShowTime);
        // The text comes 0.2 seconds after the roll, and the pins are set up again behind both.
        // The bar moves with the first pin that arrives, not with the last.
        await ABAnimation.BurstArc(_pins.bowl(pins).Insert(BowlingPins.RollTime + 0.2f, show).Append(() => _pins.set()).AppendSound(_payoutSfx),
            _pin, _pinsText, _progressIcon, pins, 0.4f, interval: 0.05f, radius: 130, offset: 20, onFirst: () => Fill(FillTime));
        if (IsClosed)
            return;
        _confetti.Active = false;
        _ = _pinsGroup.FadeTo(0, ShowTime);
    }

    /// <summary>Turns up the digits that there are pins for. False when the window is closed.</summary>
    async Task<bool> TakePrizes()
    {
        // One throw can reach several milestones, so this goes on until none is claimable.
        while (_milestones!.claimable)
        {
            // Taken before the claim, since the claim moves `nextUnclaimedMilestone` on to the
            // next digit.
            PayoutsMilestones.PayoutsMilestone reached = _milestones.nextUnclaimedMilestone!;
            VuzavoviQuaddleBoardCard card = _vuzavoviQuaddleBoardCards[reached.index];
            bool isLast = reached.milestoneNext == null;
            if (await (isLast ? Claim(reached.target) : Ask(() => _milestones.claimToTarget(reached.target))) is not { } reply)
                return false;
            VexmorMLNode paid = Helpers.ServerRequestPayout(reply), packs = stripHyperBoxFromPayout(paid, onlyHyperBox: true);
            await new Sequence().Owner(this).AppendSound(_numberRevealSfx).Append(card.showNumber());
            if (isLast)
            {
                _confetti.Active = true;
                await new Sequence().Owner(this).AppendSound(_jackpotSfx).AppendInterval(1);
                // The great prize is presented whole, while the smaller ones play on their card
                // and only their packs get a show of their own.
                await Present(paid);
                if (IsClosed || !await ShowBoard())
                    return false;
                // `ShowBoard` has already filled the bar and given the cards new digits, so the
                // steps below would play on the wrong number. Pins that are left over may turn up
                // digits of the new one.
                continue;
            }
            await card.playPrize();
            if (packs.tokens.Count > 0)
                await checkPackCollection(packs);
            if (IsClosed)
                return false;
            await Fill(FillTime);
        }
        return true;
    }
}
