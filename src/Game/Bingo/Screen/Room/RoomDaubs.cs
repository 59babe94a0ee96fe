/*
 * Plays what the rules do to the cells of the cards: called balls, daubs, refused taps and
 * obstacles that break. Taps only ask; an accepted daub returns through onAfterDaub to
 * handleDaubEvent, and from there animateDaubEvent builds one sequence out of item, progress and
 * card animations, with AnimateOn adding the part of each view. Patterns and broken obstacles daub
 * further cells, whose daubs come back into doAnimateDaubEvent when their flight ends, so one daub
 * can set off a chain. ClearAdjacent must run before its daub is shown, because it leaves the
 * obstacles in _cleared, where AnimateOn picks them up.
 */
using static Ridar.BingoCardItems;

namespace Ridar;

/// <summary>Called balls and daubs, with all that a daub sets off.</summary>
public sealed class RoomDaubs : RoomPart
{
    /// <summary>Highlights end that long after the last shot was offered.</summary>
    const float CalmDown = 0.5f;

    const float ExplainTime = 2;
    /// <summary>
    /// Compared with item.id to choose an animation of its own; an id that doesn't match gets the
    /// plain daub or the plain pattern.
    /// </summary>
    const int Car = 18, Bomb = 14, StreakBomb = 34, SuperJackpotChest = 39;

    [Field] AnimatedBingoBallsCalled _animatedBingoBallCaller;
    [Field] Color _moreBallsTrailColour;

    /// <summary>Obstacles that a daub has cleared, until that daub is shown.</summary>
    readonly Dictionary<BingoCardCell, List<CardItemBlockerBase>> _cleared = [];
    /// <summary>
    /// First entry of expiredItems that hasn't been animated out yet. It only rises, which relies
    /// on new entries being added at the end of that list.
    /// </summary>
    int _expiredItemsAnimatedIndex;

    /// <summary>Newcomers are told once a round.</summary>
    bool _hasExplainedBalls;

    public override void Begin()
    {
        bingoCards.onAfterDaub += handleDaubEvent;
        bingoBallCaller.onAfterBallCalled += animateBallCallEvent;
        if (bingoGameInfo.Get<BingoAdditionalDaubs>() is { } shots)
            shots.onAddtionalDaubPrompted += () => Helpers.DelayedCallback(this, Cards.stopAllHighlighters, CalmDown);
    }

    public override void Leave()
    {
        bingoCards.onAfterDaub -= handleDaubEvent;
        bingoBallCaller.onAfterBallCalled -= animateBallCallEvent;
    }

    /// <summary>A tap on a cell: what the round makes of it comes back as an event, in this frame.</summary>
    public void handleTapCell(BingoCardCell cell)
    {
        // While a wild daub waits for its cell, the tap belongs to it alone and no ordinary daub
        // is requested. Otherwise requestDaub runs first, so the checks behind it see the cell as
        // the request has left it.
        if (Powerups.wildDaubPowerup != null)
            Powerups.wildDaubPowerup.requestUseOnCell(cell);
        else if (cell.requestDaub(BingoCardCell.DaubReason.BallCalled) == null && !cell.daubed && bingoCardItems.isBlockingCell(cell))
        {
            // Without an obstacle on the view nothing shakes, and the advice about a neighbouring
            // number is given.
            AnimatedBingoCardItem? obstacle = Cards.View(cell).animatedCardItem;
            obstacle?.animateCollectFailed();
            Explain(cell, obstacle?.item is CardItemBlockerSpecial ? "A tool on this card will break it!" : "Daub a number next to it!");
        }
    }

    /// <summary>A bubble at a cell that was tapped in vain.</summary>
    void Explain(BingoCardCell cell, string text)
    {
        if (TooltipFactory.CreateTooltipText(new StringLocalized(text).value, Cards.View(cell).Object, TooltipBase.Orientation.North, duration: ExplainTime) is { } bubble)
            bubble.Object.Get<Group>()!.TakesTaps = false; // the round goes on below it
    }

    internal void animateBallCallEvent(int ball)
    {
        _animatedBingoBallCaller.animateBallCallEvent(ball);
        Intro.host.Call();
        // The loop takes the main views only, since animateAllBingoCards adds the small copy of
        // each card; looping over both would play the ball twice.
        foreach (AnimatedBingoCard card in Cards.animatedBingoCards)
            Cards.animateAllBingoCards(card.bingoCard, view => view.animateBallCallEvent(ball));
        Guide.GuideBall(ball);
        // The first card answers for all, as RoomCards sets up each view with the same highlight
        // setting. This needs at least one card in the room.
        if (Cards.animatedBingoCards[0].highlightsActive)
            Pages.updateDaubHighlightAnimation();
    }

    /// <summary>What a power-up or an item daubs is shown when that one gets there; everything else at once.</summary>
    internal void handleDaubEvent(Daub daub)
    {
        Guide.GuideDaub(daub);
        ClearAdjacent(daub);
        // A daub with the reason Free stops here, and its cleared obstacles wait in _cleared until
        // whatever carries it calls doAnimateDaubEvent.
        if (daub.bingoCardCell.daubReason != BingoCardCell.DaubReason.Free)
            doAnimateDaubEvent(daub);
    }

    /// <summary>Obstacles next to a daub break now, whenever that is seen.</summary>
    void ClearAdjacent(Daub daub)
    {
        // Runs over a copy, so that the cell's list may change while collectBlocker is at work.
        foreach (CardItemBlockerAdjacent blocker in daub.bingoCardCell.adjacentBlockerCardItems.ToArray())
        {
            // An obstacle between two daubed cells goes to the first daub only and breaks once.
            if (blocker.collected)
                continue;
            if (!_cleared.TryGetValue(daub.bingoCardCell, out List<CardItemBlockerBase>? cleared))
                _cleared[daub.bingoCardCell] = cleared = [];
            // Noted before it is collected, so that anything collectBlocker sets off in the same
            // call already finds it in _cleared.
            cleared.Add(blocker);
            blocker.collectBlocker();
        }
    }

    /// <summary>
    /// The way in for daubs that the power-up selector should hear of; those of the additional
    /// shots are kept from it.
    /// </summary>
    internal void doAnimateDaubEvent(Daub daub)
    {
        animateDaubEvent(daub);
        if (daub.bingoCardCell.daubReason != BingoCardCell.DaubReason.AdditionalDaubs)
            Powerups.powerupSelector.animateDaubEvent(daub);
    }

    /// <summary>A daub with all that it sets off. Whoever shows daubs of its own puts this behind its flight.</summary>
    public Sequence animateDaubEvent(Daub daub)
    {
        BingoCardCell cell = daub.bingoCardCell;
        Sequence all = new Sequence().Owner(this).Join(checkForExpiredItems());
        // The first collected item of the cell that isn't a CardItemCollectionBingo, or null; then
        // only the daub itself and expired items are animated.
        CardItem? item = bingoCardItems.collectedItemMap.GetValueOrDefault(cell)?.Find(static item => item is not CardItemCollectionBingo);
        if (item != null)
        {
            foreach (CardItem related in item.relatedItems)
                all.Join(Cards.animateAllBingoCards(related.cell.card, card => card.animateItemOut(related)));
            if (item is CardItemMoreBalls)
            {
                // The type has to be set before AnimateOn hands the daub to the views at the end.
                // A chest gets its type the same way, unless the daub is already a
                // ProgressStreakBonus, which it keeps.
                daub.setDaubType(Daub.DaubType.ExtraBall);
                // The new number of balls is written when the trail has arrived, not when the cell
                // is daubed.
                all.Join(Trails.animateTrail(Cards.View(cell).Object, _animatedBingoBallCaller.Object, _moreBallsTrailColour)
                    .Append(End.ShowBallsRemaining));
            }
            else if (RoomFinds.isChest(item) && daub.daubType != Daub.DaubType.ProgressStreakBonus)
                daub.setDaubType(Daub.DaubType.Chest);
            all.Join(Progress.animateToProgress(item));
        }
        return all.Join(Cards.animateAllBingoCards(cell.card, card => AnimateOn(card, daub, item)));
    }

    /// <summary>The daub on one view of its card. Small copies show the daub alone.</summary>
    Sequence AnimateOn(AnimatedBingoCard card, Daub daub, CardItem? item)
    {
        Sequence sequence = new Sequence().Owner(this);
        AnimatedBingoCardItem? view = card.getAnimatedCell(daub.bingoCardCell).animatedCardItem;
        (float delay, float interval) = (view?.patternAnimationStartDelay ?? 0, view?.patternAnimationInterval ?? 0);
        // A small copy takes this branch even for a pattern item, so the pattern is started once,
        // from the main view.
        if (card.isNavigationCard || item is not CardItemDaubPattern pattern)
        {
            if (!card.isNavigationCard && item != null && RoomFinds.isChest(item))
                Finds.animateChestDaub(daub, card, item, sequence);
            else if (!card.isNavigationCard && item?.id == SuperJackpotChest)
                Finds.animateSuperJackpotChestDaub(daub, card, sequence);
            else
                sequence.Append(card.animateDaub(daub));
            if (!card.isNavigationCard && item?.id == RoomFinds.PickAxe)
                sequence.Append(Finds.animatePickAxe(card));
        }
        else
            animateDaubPattern(daub, card, pattern, sequence, delay, interval);
        // Remove reads and deletes in one step, so showing the daub again breaks nothing twice.
        // Only the main view takes the list; AnimateCleared reaches the copy by itself. These
        // flights aren't part of the returned sequence, which may end before them.
        if (!card.isNavigationCard && _cleared.Remove(daub.bingoCardCell, out List<CardItemBlockerBase>? blockers))
            foreach (CardItemBlockerBase blocker in blockers)
                AnimateCleared(card, blocker);
        return sequence;
    }

    void animateDaubPattern(Daub daub, AnimatedBingoCard card, CardItemDaubPattern item, Sequence sequence, float delay, float interval)
    {
        // Bombs get the daub of their own cell handed over with the rest, so nothing is appended
        // here and the sequence gains no length from them.
        if (item.id is Bomb or StreakBomb)
        {
            card.patterns.animateBombCardItem(daub, item.daubs, delay, item.id);
            return;
        }
        sequence.Append(card.animateDaub(daub));
        if (item.id != Car)
        {
            // The pattern runs on its own delay and interval beside the sequence, which lasts only
            // as long as the daub in the middle.
            card.patterns.animateDaubPattern(item.daubs, delay, interval);
            return;
        }
        BingoCardCell origin = daub.bingoCardCell;
        List<Daub> row = [], column = [];
        // With the origin in row 2, a daub in row 2 goes to the row list and one in row 4 to the
        // column list; whatever is outside the origin's row counts as column.
        foreach (Daub other in item.daubs)
            (other.bingoCardCell.row == origin.row ? row : column).Add(other);
        card.patterns.animatePelmarCar(origin, row, column, delay, interval);
    }

    /// <summary>Obstacles that were taken from the cards break like those that a daub has cleared.</summary>
    internal void AnimateTaken(IEnumerable<CardItemBlockerBase> blockers)
    {
        // One that still waits in _cleared is left out, because AnimateOn will break it with its
        // daub.
        foreach (CardItemBlockerBase blocker in blockers)
            if (!_cleared.Values.Any(cleared => cleared.Contains(blocker)))
                AnimateCleared(Cards.animatedBingoCardMap[blocker.cell.card], blocker);
    }

    /// <summary>An obstacle breaks, and its pieces fly to what they daub.</summary>
    void AnimateCleared(AnimatedBingoCard card, CardItemBlockerBase blocker)
    {
        // Fetched before animateItemOut, so the flight doesn't depend on what that leaves in the
        // cell; null if the view has no item.
        Image? icon = card.getAnimatedCell(blocker.cell).animatedCardItem?.icon;
        Cards.animateAllBingoCards(blocker.cell.card, view => view.animateItemOut(blocker));
        if (blocker.cell.isBlockingBingo)
            card.getAnimatedCell(blocker.cell).animatePreBingoHighlight();
        Sequence flight = card.patterns.animateBlockerFreeDaub(blocker.cell, blocker.daubs, icon, scaleUp: true);
        // Each daub follows the flight as a callback, in list order, and may break obstacles of
        // its own through _cleared.
        foreach (Daub other in blocker.daubs)
            flight.Append(() => doAnimateDaubEvent(other));
    }

    /// <summary>
    /// Called with each daub and each claim, but an item goes out once: with the index at 1 and
    /// three expired items, entries 1 and 2 are animated and the index ends at 3. The next call
    /// returns an empty sequence.
    /// </summary>
    internal Sequence checkForExpiredItems()
    {
        Sequence sequence = new Sequence().Owner(this);
        for (; _expiredItemsAnimatedIndex < bingoCardItems.expiredItems.Count; _expiredItemsAnimatedIndex++)
        {
            CardItem item = bingoCardItems.expiredItems[_expiredItemsAnimatedIndex];
            sequence.Join(Cards.animateAllBingoCards(item.cell.card, card => card.animateItemOut(item)));
        }
        return sequence;
    }

    internal void animateBadDaub(BingoCardCell cell)
    {
        Cards.animateAllBingoCards(cell.card, card => card.animateBadDaub(cell));
        if (!BingoGameInfo.ShowDaubAvailableFTUE || _hasExplainedBalls)
            return;
        // Set only when the bubble is due, so refused daubs outside the newcomers' help don't use
        // it up.
        _hasExplainedBalls = true;
        Explain(cell, "That number hasn't been called yet!");
    }
}
