/*
 * Shows what is found on the cards: chests that fly to a counter, prizes that a power-up brings,
 * and rocks that a pick-axe breaks. The chest methods append the daub to the caller's sequence,
 * while animateItemGenerated and animatePickAxe return sequences of their own. The counter is
 * built by CountChests, from Begin if the cards hold a chest, or else by the first chest that is
 * daubed; until then _chestCollectionReciever is null.
 */
using static Ridar.BingoCardItems;

namespace Ridar;

/// <summary>Chests and tools that are found, and prizes that power-ups bring.</summary>
public sealed class RoomFinds : RoomPart
{
    internal const int PickAxe = 23;
    const int RockBlocker = 25;

    /// <summary>Where chests fly to, and how many there are.</summary>
    [Field] Group _chestCollectionCanvas;
    /// <summary>
    /// Parent of the copied chest and also the target of the trails, so it must be in place before
    /// a trail is made.
    /// </summary>
    [Field] SceneObject _chestCollectionTransform;
    [Field] Text _chestCollectionText;
    [Field] Particles _chestParticles;

    /// <summary>The greatest chest has a place of its own.</summary>
    [Field] Image _superJackpotChestCollectionImage;

    /// <summary>One for each level of boost.</summary>
    [Field] List<Color> _itemGenerationBoostColors;

    AnimatedBingoCardItem? _chestCollectionReciever;
    /// <summary>
    /// Chests that have landed on the counter; the super jackpot chest is not added here.
    /// </summary>
    int _chestCount;

    /// <summary>
    /// Levels count from 1 and are held within the list: with three colours, level 0 takes the
    /// first and level 5 the third. An empty list makes Math.Clamp throw, as its upper limit falls
    /// below 1.
    /// </summary>
    internal Color ItemGenerationColour => _itemGenerationBoostColors[Math.Clamp(bingoGameInfo.boostLevel, 1, _itemGenerationBoostColors.Count) - 1];

    public static bool isChest(CardItem item) => item.id is 1 or 6 or 7 or 8 or 9 or 35;

    public override void Begin()
    {
        _chestCollectionText.Value = "0";
        // Both are hidden first, because CountChests switches the canvas on again if there is a
        // chest.
        _superJackpotChestCollectionImage.Object.Active = _chestCollectionCanvas.Object.Active = false;
        if (bingoCardItems.cardItems.FirstOrDefault(isChest) is { } chest)
            CountChests(chest);
    }

    /// <summary>The counter looks like the first chest that there is.</summary>
    void CountChests(CardItem chest)
    {
        _chestCollectionCanvas.Object.Active = true;
        _chestCollectionReciever = Helpers.CreateSceneObject(chest.prefab, _chestCollectionTransform)!.Get<AnimatedBingoCardItem>()!;
        // The picture is loaded only if the prefab has an icon without one.
        _chestCollectionReciever.icon?.Picture ??= Assets.Get<Picture>(chest.picture);
        _chestCollectionReciever.setImageOpaque();
        _chestCollectionReciever.Object.MoveToBack();
    }

    /// <summary>Prizes fly from a power-up to their cells.</summary>
    public Sequence animateItemGenerated(IReadOnlyList<CardItem> items, SceneObject origin)
    {
        Sequence sequence = new Sequence().Owner(this).AppendSound(Powerups.genericPowerUpSfx);
        foreach (CardItem item in items)
        {
            AnimatedBingoCard main = Cards.animatedBingoCardMap[item.cell.card];
            // A complete card gets neither a trail nor the prize's entrance.
            if (main.complete)
                continue;
            Sequence flight = new Sequence().Owner(this);
            // A card that is out of sight is stood for by its small copy: the trail ends there,
            // and the copy shows the prize when it lands.
            if (Cards.CopyOfHidden(item.cell.card) is not { } nav)
                flight.Append(Trails.animateTrail(origin, Cards.View(item.cell).Object, ItemGenerationColour));
            else
                flight.Append(Trails.animateTrail(origin, nav.getAnimatedCellTransform(item.cell), ItemGenerationColour)).Append(() => nav.patterns.animateCardItem(item));
            sequence.Join(flight);
            // This call is made while the sequence is built and is not a step of it, so it doesn't
            // wait for the trail.
            Cards.animateAllBingoCards(item.cell.card, view =>
            {
                // Comparing with false matters: without a wild daub the result is null, and no
                // cell is shown as locked.
                if (Powerups.wildDaubPowerup?.isCellDaubable(item.cell) == false)
                    view.animateWildLocked(item.cell);
                view.animateItemIn(item);
            });
        }
        return sequence;
    }

    /// <summary>A chest flies to where they are counted.</summary>
    internal void animateChestDaub(Daub daub, AnimatedBingoCard card, CardItem chest, Sequence sequence)
    {
        BingoCardCell cell = daub.bingoCardCell;
        if (_chestCollectionReciever == null)
        {
            CountChests(chest);
            Room.layout.Arrange();
        }
        Color colour = card.getAnimatedCellTrailColor(cell);
        sequence.Append(card.animateDaub(daub));
        Sequence flight = Trails.animateTrail(Cards.View(cell).Object, _chestCollectionTransform, colour).Append(() =>
        {
            // Counted on landing, not on daubing: with two chests in the air the text turns to 1
            // and then to 2 as each arrives.
            _chestCount++;
            _chestCollectionCanvas.Alpha = 1;
            _chestCollectionText.Value = Values.Text(_chestCount);
            _chestParticles.Restart();
            _chestCollectionReciever?.FlashWhite(1);
            _chestCollectionTransform.PunchScale(new(0.25f), 0.4f, 3);
        });
        // Inserted at 0, the flight starts with the caller's sequence instead of waiting for the
        // daub to end.
        sequence.Insert(0, flight);
    }

    internal void animateSuperJackpotChestDaub(Daub daub, AnimatedBingoCard card, Sequence sequence)
    {
        BingoCardCell cell = daub.bingoCardCell;
        Color colour = card.getAnimatedCellTrailColor(cell);
        sequence.Append(card.animateDaub(daub));
        Image receiver = _superJackpotChestCollectionImage;
        // It must be active to get its place from the layout, which the trail needs as a target;
        // alpha 0 keeps it unseen until the trail lands.
        receiver.Object.Active = true;
        Room.layout.Arrange();
        receiver.Color = Color.White.WithAlpha(0);
        // A sequence of its own, so the caller's doesn't last longer for the 1.5 seconds of
        // waiting and the flight.
        new Sequence().Owner(this).AppendInterval(1.5f)
            .Append(Trails.animateTrail(Cards.View(cell).Object, receiver.Object, colour, isSuperJackpotChest: true)).Append(receiver.FadeTo(1, 0.1f));
    }

    /// <summary>A pick-axe breaks one of the card's rocks.</summary>
    internal Sequence animatePickAxe(AnimatedBingoCard card)
    {
        List<CardItemBlockerSpecial> rocks = [.. bingoCardItems.cardItems.OfType<CardItemBlockerSpecial>()
            .Where(rock => rock.id == RockBlocker && !rock.collected && rock.cell.card == card.bingoCard)];
        Sequence sequence = new Sequence().Owner(this);
        // With no rock left the caller still gets a sequence, an empty one, that it can append.
        if (rocks.Count == 0)
            return sequence;
        CardItemBlockerSpecial broken = Rng.Pick(rocks);
        broken.collectBlocker();
        AnimatedBingoCardCell cell = card.getAnimatedCell(broken.cell);
        if (broken.cell.isBlockingBingo)
            cell.animatePreBingoHighlight();
        Sequence flight = card.patterns.animateBlockerFreeDaub(broken.cell, broken.daubs, cell.animatedCardItem?.icon, scaleUp: true);
        foreach (Daub daub in broken.daubs)
            flight.Append(() => Daubs.animateDaubEvent(daub));
        // The rock starts to go first and the flight sets in 0.2 seconds later; the last step
        // comes after both.
        return sequence.Append(card.animateItemOut(broken)).Insert(0.2f, flight).Append(() =>
        {
            // If the setting were 3, the third broken rock would make the pick-axes fade, and any
            // later one would do so again.
            if (++card.blockerDaubed >= Helpers.settingInt("vantorel_blocker_count"))
                FadePickAxes(card);
        });
    }

    /// <summary>Nothing is left for them to do.</summary>
    void FadePickAxes(AnimatedBingoCard card)
    {
        // Only pick-axes on this card that have a view are faded; their parent is switched off
        // after the fade, not before, or it would not be seen.
        foreach (CardItem item in bingoCardItems.cardItems)
            if (item.id == PickAxe && item.cell.card == card.bingoCard && card.getAnimatedCell(item.cell) is { animatedCardItem: { } view } cell)
                view.iconCanvas.FadeTo(0, 0.5f).OnComplete(() => cell.itemParent.Active = false);
    }
}
