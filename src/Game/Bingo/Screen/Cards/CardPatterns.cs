using System.Numerics;
using static Ridar.BingoCard;
using static Ridar.BingoCardItems;

namespace Ridar;

/// <summary>Items that daub several cells, and what moves over the card on the way there.</summary>
public sealed class CardPatterns : CardPart
{
    const string Sail = "sail", Tire = "tire";
    const int _lunnetRange = 2, Bomb = 14, StreakBomb = 34, BoatsForAll = 8;
    const float HopTime = 0.2f, SailTime = 0.5f, BoatInterval = 0.25f, FlightTime = 0.5f;

    /// <summary>Holds an item that is shown large on the card.</summary>
    [Field] Group? _itemParent;

    /// <summary>The tyre that the car loses, once for each way.</summary>
    [Field] Template? _animatedTire;

    readonly List<DaubPattern> _boatPatternList = [DaubPattern.Column, DaubPattern.RightDiagonal, DaubPattern.Row, DaubPattern.LeftDiagonal];
    DaubPattern _previousBoatPattern;
    bool _hasFirstBoatPatternSet;
    int _boatCounter, _pathsRunning;

    public event Action? onPathAnimationComplete;

    /// <summary>An item has reached a cell that it daubs: the room shows the daub.</summary>
    public event Action<Daub>? onTriggerDaubAnimation;

    /// <summary>The daubs of an item, one after the other.</summary>
    public Sequence animateDaubPattern(IReadOnlyList<Daub> daubs, float startDelay, float interval)
    {
        Sequence sequence = new Sequence().Owner(this).AppendInterval(startDelay);
        for (int i = 0; i < daubs.Count; i++)
            sequence.Insert(i * interval, triggerDaubAnimation(daubs[i]));
        return sequence;
    }

    /// <summary>Lets the room show a daub that an item has made.</summary>
    public Sequence triggerDaubAnimation(Daub daub) => new Sequence().Owner(this).Append(() => onTriggerDaubAnimation?.Invoke(daub));

    /// <summary>The die hops along the path that it was waiting for. After the last one of several, the bingo is called.</summary>
    public void handlePathComplete(IReadOnlyList<BingoCardCell> path)
    {
        _pathsRunning++;
        Sequence hops = new Sequence().Owner(this);
        if (card.getAnimatedCell(path[0]).animatedCardItem is { } die)
        {
            if (!card.isNavigationCard)
                die.animateDiceRoll();
            die.Object.SetParent(card.animationLayer, keepPlace: true);
            for (int i = 1; i < path.Count; i++)
                hops.Append(die.Object.FlyTo(card.getAnimatedCellTransform(path[i]).WorldPosition, HopTime));
            hops.Append(die.Object.Destroy);
        }
        else
            hops.AppendInterval((path.Count - 1) * HopTime);
        hops.Append(() =>
        {
            onPathAnimationComplete?.Invoke();
            if (--_pathsRunning == 0)
                bingoCard.requestClaimBingos();
        });
    }

    /// <summary>Two boats sail from the middle to both ends of a line, and daub it. Each call takes another line, until one is left.</summary>
    public Sequence animateLunnetShip(IReadOnlyList<AnimationSequenceSkeleton> boats)
    {
        if (boats.Count < BoatsForAll)
            Log.Error("Invalid list length.");
        while (true)
        {
            if (_hasFirstBoatPatternSet)
            {
                if (_boatPatternList.Count <= 1)
                    return new();
                _boatPatternList.Remove(_previousBoatPattern);
            }
            _hasFirstBoatPatternSet = true;
            _previousBoatPattern = pickNextBoatPattern();
            Sequence line = SailLine(boats);
            if (line.Length > 0)
                return line;
        }
    }

    /// <summary>Rather a line that may be daubed than one that would spoil what the server has planned.</summary>
    DaubPattern pickNextBoatPattern()
    {
        List<DaubPattern> open = _boatPatternList.FindAll(pattern => !Line(pattern).Any(bingoCard.isCellBlacklisted));
        if (open.Count == 0)
            open = _boatPatternList;
        if (open.Count > 0)
            return Rng.Pick(open);
        Log.Error("Error: No patterns left to pick");
        return DaubPattern.Row;
    }

    IEnumerable<BingoCardCell> Line(DaubPattern pattern)
    {
        for (int i = 0; i < 5; i++)
            yield return pattern switch
            {
                DaubPattern.Row => bingoCard.cellMap[i, 2],
                DaubPattern.Column => bingoCard.cellMap[2, i],
                DaubPattern.LeftDiagonal => bingoCard.cellMap[i, i],
                _ => bingoCard.cellMap[i, 4 - i],
            };
    }

    /// <summary>Only what would win a bingo that isn't planned stays open.</summary>
    Sequence SailLine(IReadOnlyList<AnimationSequenceSkeleton> boats)
    {
        bool down = _previousBoatPattern == DaubPattern.Column;
        List<Daub> first = [], second = [];
        foreach (BingoCardCell cell in Line(_previousBoatPattern))
            if (!(cell.isBlockingBingo && bingoCard.isCellBlacklisted(cell)) && cell.requestDaub(BingoCardCell.DaubReason.Free) is { } daub)
                ((down ? cell.row : cell.column) < _lunnetRange ? first : second).Add(daub);
        first.Reverse(); // both from the middle outwards
        return first.Count + second.Count == 0 ? new() : fullBoatAnimation(first, second, boats);
    }

    Sequence fullBoatAnimation(IReadOnlyList<Daub> first, IReadOnlyList<Daub> second, IReadOnlyList<AnimationSequenceSkeleton> boats)
    {
        Sequence sequence = new Sequence().Owner(this).Append(animateDaubPattern(first, 0, BoatInterval)).Join(animateDaubPattern(second, 0, BoatInterval));
        if (_boatCounter + 1 < boats.Count)
            sequence.Join(SailTo(boats[_boatCounter], first)).Join(SailTo(boats[_boatCounter + 1], second));
        _boatCounter += 2;
        return sequence;
    }

    Sequence SailTo(AnimationSequenceSkeleton boat, IReadOnlyList<Daub> daubs)
    {
        if (daubs.Count == 0)
            return new();
        SceneObject holder = boat.Object.Parent!;
        return new Sequence().Owner(this).Append(() =>
        {
            holder.SetParent(card.animationLayer, keepPlace: true);
            holder.Active = true;
        }).Append(boat.play(Sail)).Insert(0, holder.FlyTo(card.getAnimatedCellTransform(daubs[^1].bingoCardCell).WorldPosition, SailTime)).Append(holder.Destroy);
    }

    /// <summary>Two tyres roll along the row and the column, there and back, and daub them.</summary>
    public Sequence animatePelmarCar(BingoCardCell origin, IReadOnlyList<Daub> rowDaubs, IReadOnlyList<Daub> columnDaubs, float startDelay, float interval)
    {
        Sequence sequence = new Sequence().Owner(this);
        List<SceneObject> tyres = [];
        Roll(bingoCard.cellMap[4, origin.row], bingoCard.cellMap[0, origin.row]);
        Roll(bingoCard.cellMap[origin.column, 0], bingoCard.cellMap[origin.column, 4]);
        return sequence.Insert(SailTime, animateDaubPattern([.. rowDaubs.Reverse()], startDelay, interval)).Insert(SailTime, animateDaubPattern(columnDaubs, startDelay, interval))
            .Append(() => tyres.ForEach(static tyre => tyre.Destroy()));

        void Roll(BingoCardCell there, BingoCardCell back)
        {
            if (_animatedTire?.Create(card.animationLayer) is not { } tyre)
                return;
            tyres.Add(tyre);
            tyre.WorldPosition = card.getAnimatedCellTransform(origin).WorldPosition;
            sequence.Insert(0, tyre.Get<AnimationSequenceSkeleton>()!.play(Tire))
                .Insert(0, tyre.FlyTo(card.getAnimatedCellTransform(there).WorldPosition, SailTime).Ease(Ease.Linear))
                .Insert(SailTime, tyre.FlyTo(card.getAnimatedCellTransform(back).WorldPosition, SailTime).Ease(Ease.Linear));
        }
    }

    /// <summary>The bomb goes off, and daubs all cells around it at once.</summary>
    public Sequence animateBombCardItem(Daub start, IReadOnlyList<Daub> daubs, float startDelay, int itemId)
    {
        AnimatedBingoCardCell bomb = card.getAnimatedCell(start.bingoCardCell);
        Sequence sequence = new Sequence().Owner(this).Append(() => bomb.animateItemOut());
        string? helper = itemId switch { StreakBomb => "bingo_streaks_bomb_helper", Bomb => "thimsel_helper", _ => null };
        foreach (Daub daub in daubs)
        {
            if (helper != null)
                sequence.Insert(startDelay, () =>
                {
                    if (Helpers.CreatePrefab<AnimationSequenceSkeleton>(helper, card.animationLayer) is not { } spark)
                        return;
                    spark.Object.WorldPosition = card.getAnimatedCellTransform(daub.bingoCardCell).WorldPosition;
                    spark.play("secondary").OnComplete(spark.Object.Destroy);
                });
            sequence.Insert(startDelay, triggerDaubAnimation(daub));
        }
        return sequence.Insert(startDelay, () => bomb.handleDaub(start, skipItemOut: true));
    }

    /// <summary>Pieces fly from an obstacle that was cleared to the cells that it daubs.</summary>
    public Sequence animateBlockerFreeDaub(BingoCardCell start, IReadOnlyList<Daub> daubs, Image? icon, bool scaleUp)
    {
        Sequence sequence = new Sequence().Owner(this);
        foreach (Daub daub in daubs)
            sequence.Join(new Sequence().Owner(this).Append(() =>
            {
                if (!scaleUp || icon?.Picture == null)
                    return;
                SceneObject copy = new("piece", CanvasManager.GetLayer(CanvasManager.Layer.TopMost)) { Size = card.getAnimatedCellTransform(start).WorldRect.Size };
                copy.Add<Image>(image => (image.Picture, image.Fit, image.CatchesPointer) = (icon.Picture, ImageFit.Inside, false));
                copy.WorldPosition = card.getAnimatedCellTransform(start).WorldPosition;
                copy.LeapTo(card.getAnimatedCellTransform(daub.bingoCardCell).WorldPosition, copy.Size.Y * 1.5f, FlightTime);
                new Sequence().Owner(copy).Append(copy.ScaleTo(0, 0.2f).From()).AppendInterval(0.2f).Append(copy.ScaleTo(0, 0.15f)).Append(copy.Destroy);
            }).AppendInterval(FlightTime));
        return sequence;
    }

    /// <summary>An item that has come to the card is shown large on it, for a small copy of a card.</summary>
    public Sequence animateCardItem(CardItem item)
    {
        if (_itemParent == null || Helpers.CreateSceneObject(item.prefab, _itemParent.Object)?.Get<AnimatedBingoCardItem>() is not { } view)
            return new();
        view.initialize(null, item);
        view.setImageOpaque();
        SceneObject holder = _itemParent.Object;
        (_itemParent.Alpha, holder.Scale) = (1, default);
        return new Sequence().Owner(this).Append(holder.ScaleTo(1, 1.5f).Ease(Ease.InOutElastic)).AppendInterval(0.15f)
            .Insert(0.75f, view.FlashWhite(1)).Append(_itemParent.FadeTo(0, 0.5f)).Append(view.Object.Destroy);
    }
}
