/*
 * Shows one claimed bingo on the results screen and builds the animations that reveal it.
 * initialize must come first: it works out the coins and race points, fills the displays, picks
 * the state for first place or not, and shrinks everything to nothing. The animate methods then
 * return sequences that bring the parts up from zero, so the caller decides their order and
 * timing. The split between the coins before and after the fire card bonus, set in initialize, is
 * what animateFireCardBonus later plays out.
 */
using static Ridar.BingoGameInfo;

namespace Ridar;

/// <summary>One bingo of the round: when it came, what it paid, and the pieces that it won.</summary>
public sealed class VuzavoviBingoSummaryDisplay : MonoVuzavovi
{
    const float PopTime = 0.5f, PayTime = 0.25f, GlowTime = 0.75f, TagTime = 0.35f;
    /// <summary>
    /// Scale of the payout area when race points stand beside the coins; with coins alone the scale
    /// is left as it is.
    /// </summary>
    const float SizeOfTwo = 0.7f;
    const int LastFeltPlace = 10, PlaceHaptic = 6;

    [Field] SceneObject _iconContent;
    [Field] Text _textAmount;

    /// <summary>Where coins and race points fly from.</summary>
    [Field] Image _tokenParent, _skelpinTokenParent;
    [Field] SceneObject _payouts;
    [Field] MLDisplay _payoutDisplay, _payoutDisplaySkelpin;
    [Field] SceneObject _puzzlePieceParent;
    [Field] Image _holder;
    [Field] PuzzlePiecesBingoDisplay _puzzlePiecesDisplay;
    [Field] Particles _firstPlaceAnimParticleBurst, _payoutAnimParticleBurst, _puzzleAnimParticleBurst;

    /// <summary>Behind the first bingo of the room, and behind a piece that the player lacked.</summary>
    [Field] Group _firstPlacePayoutGodRaysCanvas;
    [Field] SceneObject _glowAnimation;
    [Field] float _puzzleInSpeed = 0.7f, _glowAnimationScaleUpSize = 1.35f;
    [Field] SceneObject _fireCardBonusIcon;
    [Field] Particles _fireCardBonusPfx;
    [Field] Color _fireCardTextColor;
    [Field] Sound? _tokenSfx, _fireCardBonusSfx;

    /// <summary>
    /// Coins before the fire card multiplied them. Zero means that there is no bonus to show, which
    /// animateFireCardBonus takes as its sign to do nothing.
    /// </summary>
    int _preFireCardPayout;

    public Bingo bingo { get; private set; } = null!;
    public PuzzlePiecesBingoDisplay puzzlePiecesDisplay => _puzzlePiecesDisplay;

    /// <summary>What it paid in coins and in points for the race.</summary>
    public int coins { get; private set; }
    public int skelpin { get; private set; }

    /// <summary>
    /// Falls back to the parent image when the display is empty, as it is after a payout of zero,
    /// so callers still get a place to fly from.
    /// </summary>
    public Image tokenIcon => Token(_payoutDisplay)?.icon ?? _tokenParent;
    public Image skelpinTokenIcon => Token(_payoutDisplaySkelpin)?.icon ?? _skelpinTokenParent;

    static bool IsMainFtue => ZEMBTutorials.IsActive(Constants.Tutorial.MainFtue.Key);

    static VuzavoviMLToken? Token(MLDisplay display) => display.chicklets is [var first, ..] ? first.Get<VuzavoviMLToken>() : null;

    /// <param name="raceLeft">What the player's racer has got on by this bingo and later ones.</param>
    public void initialize(Bingo claimed, EndGameCondition endCondition, int raceLeft)
    {
        // The sums below are added to what the fields already hold, so this is meant to run once
        // for each instance.
        bingo = claimed;
        BingoGameInfo round = bingo.bingoCard.bingoGameInfo;
        _textAmount.Value = addOrdinalToNumber(bingo.endConditionProgress, endCondition);
        // The state set here is read again in animateIn, which adds the burst and the rays for
        // first place.
        if (Placement(bingo.endConditionProgress, endCondition) == 1)
            toState<StateFirst>();
        else
            toState<StateNotFirst>();
        foreach (BingoPayoutResult result in round.bingoPayouts)
            if (result.cardNum == bingo.bingoCard.cardNum)
            {
                // With the doubled payout claimed, the amount before doubling is used, so coins
                // here leaves the doubling out.
                coins += Share(round, round.doubleCoinPayoutClaimed ? result.preDoublePayout : result.payout);
                _preFireCardPayout += bingo.bingoCard.isFireCard ? Share(round, result.preFireCardPayout) : 0;
            }
        // A fire card starts with its smaller amount on display, while coins already holds the
        // full one. animateFireCardBonus swaps the two later.
        Show(_payoutDisplay, "currencies", Constants.Currencies.BingoToken, _preFireCardPayout > 0 ? _preFireCardPayout : coins);
        // Points cannot exceed what the racer still has to gain from this bingo on: a bingo worth
        // 5 with raceLeft 3 gives 3.
        skelpin = Math.Min(Skelpin.WorthOfBingo(round.raceMultiplier()), raceLeft);
        Show(_payoutDisplaySkelpin, "currencies", Skelpin.Cup?.getInt("tournament_currency_id") ?? 0, skelpin);
        _payoutDisplaySkelpin.Object.Active = skelpin > 0;
        if (skelpin > 0)
            _payouts.Scale = new(SizeOfTwo);
        if (bingo.puzzlePieces is { Count: > 0 } pieces)
        {
            _puzzlePiecesDisplay.initialize(pieces);
            // Each piece is listened to because whichever starts first must clear the
            // surroundings.
            foreach (VuzavoviPuzzlePiece piece in _puzzlePiecesDisplay.puzzleVuzavovis)
                piece.OnAnimateStart += fadeOutAdditionalPuzzleElements;
        }
        // Leaves all parts hidden, so nothing is seen until the sequences run.
        resetAnimationVariables();
    }

    /// <summary>The server pays a card for all its bingos together. Later ones are worth more.</summary>
    int Share(BingoGameInfo round, VexmorMLNode ofCard)
    {
        // Takes the difference of two rounded running totals instead of rounding each share, so
        // the shares add up to the card's payout. With 100 coins and bingos worth 10 and 20, the
        // first gets round(33.3) - 0 = 33 and the second 100 - 33 = 67. This needs bingosEarned to
        // differ between the bingos of one card.
        double all = 0, before = 0;
        foreach (Bingo other in round.bingosClaimed)
            if (other.bingoCard == bingo.bingoCard)
            {
                int worth = round.getCoinsOfBingo(other);
                all += worth;
                // Only bingos earned earlier on the same card go into the running total before
                // this one.
                before += other.bingosEarned < bingo.bingosEarned ? worth : 0;
            }
        // Without any worth on the card there is nothing to divide by, so the share is zero.
        return all == 0 ? 0 : Part(before + round.getCoinsOfBingo(bingo)) - Part(before);

        int Part(double worth) => (int)Math.Round(ofCard.target() * worth / all);
    }

    static void Show(MLDisplay display, string rowSet, int key, int amount)
    {
        // The display is cleared even when the amount is zero, so an old payout cannot stay
        // behind.
        display.clear(immediate: true);
        if (amount > 0)
            display.show(Helpers.CreatePayoutVXM(rowSet, key, "+=", amount), clearChildren: false);
    }

    /// <summary>
    /// When the round ends by bingos remaining, progress counts from zero, so 0 is first place;
    /// otherwise progress is the place itself.
    /// </summary>
    static int Placement(int progress, EndGameCondition endCondition) => endCondition == EndGameCondition.BingosRemaining ? progress + 1 : progress;

    public static string addOrdinalToNumber(int number, EndGameCondition endCondition)
    {
        // A progress of 2 gives the ordinal of 3 when bingos remaining ends the round, and of 2
        // otherwise. Only balls remaining adds a second line with the localized word.
        string ordinal = Helpers.Ordinal(Placement(number, endCondition));
        return endCondition == EndGameCondition.BallsRemaining ? $"{ordinal}\n {new StringLocalized("Ball").value}" : ordinal;
    }

    void resetAnimationVariables()
    {
        // The rays are hidden by opacity because animateIn fades them; the other parts are hidden
        // by scale because they pop up from zero.
        _firstPlacePayoutGodRaysCanvas.Alpha = 0;
        foreach (SceneObject o in (ReadOnlySpan<SceneObject>)
                 [_glowAnimation, _puzzlePieceParent, _iconContent, _payoutDisplay.Object, _payoutDisplaySkelpin.Object, _fireCardBonusIcon])
            o.Scale = default;
    }

    public Sequence animateIn()
    {
        // The payout starts 0.15 seconds in, while the icon is still growing, so the two overlap.
        Sequence sequence = new Sequence().Owner(this).Append(_iconContent.ScaleTo(1, PopTime).Ease(Ease.OutBack)).Insert(0.15f, animatePayoutIn());
        if (state is StateFirst)
            sequence.Insert(0.1f, _firstPlaceAnimParticleBurst.Restart)
                .Insert(0, new Sequence().Append(_firstPlacePayoutGodRaysCanvas.FadeTo(1, 0.1f)).AppendInterval(0.75f).Append(_firstPlacePayoutGodRaysCanvas.FadeTo(0, 0.5f)));
        // This compares the raw progress, not the place that Placement derives from it.
        if (bingo.endConditionProgress <= LastFeltPlace)
            sequence.Append(static () => Haptics.Vibrate(PlaceHaptic));
        return sequence;
    }

    Sequence animatePayoutIn()
    {
        Sequence sequence = new Sequence().Owner(this).AppendSound(_tokenSfx, 0.35f, 0.75f).Append(_payoutDisplay.Object.ScaleTo(1, PopTime).Ease(Ease.OutBack));
        // Race points grow together with the coins, and are left out when there are none.
        return skelpin > 0 ? sequence.Join(_payoutDisplaySkelpin.Object.ScaleTo(1, PopTime).Ease(Ease.OutBack)) : sequence;
    }

    public Sequence animatePayout() => new Sequence().Owner(this).Append(_payoutAnimParticleBurst.Restart).Append(_payoutDisplay.Object.PunchScale(new(0.2f), PayTime));

    /// <summary>The card burned: its coins grow before the player's eyes.</summary>
    public Sequence animateFireCardBonus()
    {
        Sequence sequence = new Sequence().Owner(this);
        // An empty sequence lets the caller chain this for any card without checking whether it
        // burned.
        if (_preFireCardPayout == 0)
            return sequence;
        SceneObject payout = _payoutDisplay.Object;
        return sequence.Append(_fireCardBonusPfx.Restart).AppendSound(_fireCardBonusSfx).Append(_fireCardBonusIcon.ScaleTo(1, 0.1f).Ease(Ease.InOutSine))
            .Append(_fireCardBonusIcon.PunchAngles(new(0, 0, 12), 0.4f, 3)).AppendInterval(0.4f)
            .Append(_fireCardBonusIcon.ScaleTo(0, 0.17f).Ease(Ease.OutQuad)).Append(payout.ScaleTo(1.3f, 0.2f).Ease(Ease.InOutSine)).Append(() =>
            {
                // The new amount goes in while the payout is enlarged. The colour has to be set
                // after Show, because Show clears the display and the token that was there before.
                Show(_payoutDisplay, "currencies", Constants.Currencies.BingoToken, coins);
                Token(_payoutDisplay)?.amountText.Color = _fireCardTextColor;
            }).AppendInterval(0.3f).Append(payout.ScaleTo(1, 0.1f).Ease(Ease.InOutSine));
    }

    public Sequence animatePuzzlePieceIn()
    {
        // The tag is put up as soon as this method is called, not when the returned sequence
        // starts to play.
        _puzzlePiecesDisplay.displayNewTag();
        Sequence sequence = new Sequence().Owner(this).Append(_puzzleAnimParticleBurst.Restart).Append(_puzzlePieceParent.ScaleTo(1, _puzzleInSpeed).Ease(Ease.OutBack));
        // The glow grows alongside the piece, and only if at least one piece is new.
        return _puzzlePiecesDisplay.puzzlePiecesHasNew() ? sequence.Insert(0, _glowAnimation.ScaleTo(_glowAnimationScaleUpSize, GlowTime)) : sequence;
    }

    /// <summary>The first piece flies off, and what was around them goes.</summary>
    void fadeOutAdditionalPuzzleElements()
    {
        // Unsubscribes from all pieces, so the fade runs once although several pieces may fly off
        // one after another.
        foreach (VuzavoviPuzzlePiece piece in _puzzlePiecesDisplay.puzzleVuzavovis)
            piece.OnAnimateStart -= fadeOutAdditionalPuzzleElements;
        _puzzlePiecesDisplay.hideTags();
        // These two fades run on their own, outside any sequence that the caller holds.
        _ = _holder.FadeTo(0, TagTime);
        _ = _glowAnimation.ScaleTo(0, TagTime);
    }

    protected override void OnDestroy()
    {
        // Ends the sequences owned by this component, so that none goes on changing objects that
        // are being destroyed.
        Tweens.Kill(this);
        base.OnDestroy();
    }

    public sealed class StateFirst : MonoState;
    public sealed class StateNotFirst : MonoState;
}
