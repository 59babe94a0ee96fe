/*
 * Turns taps, called balls and daubs into what the cards show. handleDaubEvent collects the
 * blockers next to a daubed cell at once, but keeps them in _cleared until animateDaubEvent plays
 * that daub, which may be later, behind a trail. animateDaubEvent then shows the daub, its expired
 * items and cleared blockers, and calls itself for daubs that these set off.
 */
namespace Ridar;

public sealed partial class ModalBingo
{
    [Field] AnimatedBingoBallCaller _animatedBingoBallCaller;

    /// <summary>Blockers that a daub has cleared, until that daub is shown.</summary>
    readonly Dictionary<BingoCardCell, List<BingoCardItems.CardItemBlockerAdjacent>> _cleared = [];
    /// <summary>
    /// Items in expiredItems before this index have had their exit started. It is shared by all
    /// cards and only moves forward.
    /// </summary>
    int _expiredItemsAnimatedIndex;

    /// <summary>
    /// While a wild daub is active, a tap picks its cell; otherwise it is a claim that the number
    /// was called.
    /// </summary>
    public void handleTapCell(BingoCardCell cell)
    {
        if (_wildDaubPowerup != null)
            _wildDaubPowerup.requestUseOnCell(cell);
        else
            cell.requestDaub(BingoCardCell.DaubReason.BallCalled);
    }

    void animateBallCallEvent(int ball)
    {
        _animatedBingoBallCaller.animateBallCallEvent(ball);
        foreach (AnimatedBingoCard card in _animatedBingoCardMap.Values)
        {
            card.animateBallCallEvent(ball);
            card.ShowChances();
        }
    }

    /// <summary>What a power-up or an item daubs is shown when that one gets there; everything else at once.</summary>
    void handleDaubEvent(Daub daub)
    {
        // Walks a copy, so that collectBlocker may change the cell's list during the loop.
        foreach (BingoCardItems.CardItemBlockerAdjacent blocker in daub.bingoCardCell.adjacentBlockerCardItems.ToArray())
            if (!blocker.collected)
            {
                // The key is the daubed cell, not the blocker's own, because animateDaubEvent
                // looks blockers up by the daub it shows.
                if (!_cleared.TryGetValue(daub.bingoCardCell, out List<BingoCardItems.CardItemBlockerAdjacent>? cleared))
                    _cleared[daub.bingoCardCell] = cleared = [];
                cleared.Add(blocker);
                blocker.collectBlocker();
            }
        // Free daubs wait here: animatePowerupFreeDaubs shows them when their trails arrive.
        if (daub.bingoCardCell.daubReason != BingoCardCell.DaubReason.Free)
            doAnimateDaubEvent(daub);
    }

    void doAnimateDaubEvent(Daub daub)
    {
        animateDaubEvent(daub);
        // Additional daubs are shown on the cards but not passed on to the power-up selector.
        if (daub.bingoCardCell.daubReason != BingoCardCell.DaubReason.AdditionalDaubs)
            _powerupSelector.animateDaubEvent(daub);
    }

    /// <summary>A daub with all that it sets off. Whoever shows daubs of its own puts this behind its flight.</summary>
    public Sequence animateDaubEvent(Daub daub)
    {
        BingoCardCell cell = daub.bingoCardCell;
        Sequence all = new Sequence().Owner(this).Join(checkForExpiredItems())
            .Join(animateAllBingoCards(cell.card, card => card.animateDaub(daub)))
            .InsertSound(0, "bingo/daub", pitch: Rng.Float(0.95f, 1.1f));
        foreach (BingoCardItems.CardItem item in _bingoCardItems.collectedItemMap.GetValueOrDefault(cell) ?? [])
            if (item is BingoCardItems.CardItemDaubPattern pattern)
                foreach (Daub other in pattern.daubs)
                    all.Append(() => animateDaubEvent(other));
        // Takes the blockers out of the map as it reads them, so showing the same cell again
        // doesn't play their exit twice.
        if (_cleared.Remove(cell, out List<BingoCardItems.CardItemBlockerAdjacent>? blockers))
            foreach (BingoCardItems.CardItemBlockerAdjacent blocker in blockers)
            {
                all.Join(animateAllBingoCards(blocker.cell.card, card => card.animateItemOut(blocker)));
                foreach (Daub other in blocker.daubs)
                    all.Append(() => animateDaubEvent(other));
            }
        return all;
    }

    Sequence checkForExpiredItems()
    {
        Sequence sequence = new Sequence().Owner(this);
        // With 2 of 5 items done, this starts items 2 to 4 and leaves the index at 5, so the next
        // call finds nothing to do.
        for (; _expiredItemsAnimatedIndex < _bingoCardItems.expiredItems.Count; _expiredItemsAnimatedIndex++)
        {
            BingoCardItems.CardItem item = _bingoCardItems.expiredItems[_expiredItemsAnimatedIndex];
            sequence.Join(animateAllBingoCards(item.cell.card, card => card.animateItemOut(item)));
        }
        return sequence;
    }

    void animateBadDaub(BingoCardCell cell)
    {
        animateAllBingoCards(cell.card, card => card.animateBadDaub(cell));
        SoundPlayer.PlaySound("bingo/daub-wrong");
    }
}
