/*
 * Plays a shot as one sequence for its kind of ball and calls back when its bingos are done. Swing
 * picks out the cells of this shot, balls fly to them or to the card centres, the cells are
 * daubed, and pending bingos are claimed or left to be shown first. Finish then waits for them.
 * The round must have marked the cells as additional daubs before animateShot, since nothing here
 * chooses them. _additionalDaubs holds the cells of this shot and _additionalDaubsCache those of
 * earlier ones.
 */
using System.Numerics;
using static Ridar.BingoAdditionalDaubs;

namespace Ridar;

/// <summary>The shots. The round has decided what each daubs; it counts when its ball lands.</summary>
public sealed class LuckyShotFlight : LuckyShotPart
{
    /// <summary>
    /// Times are in seconds, but CentreSize is the scale at which a ball lands. Strike is the wait
    /// between the start of the swing and the hit.
    /// </summary>
    const float Strike = 0.5f, CentreSize = 0.4f, Rest = 1, BingoRest = 2.2f, WayStep = 0.2f, LongestWay = 6;
    const int Haptic = 9, Centre = 2;

    /// <summary>How balls fly to what lies that much higher.</summary>
    public sealed class bezierCurveMapValue
    {
        /// <summary>
        /// The lowest height difference for which this curve is used.
        /// </summary>
        [Field] public float _distenceLimit { get; set; }
        [Field] public float xValue1 { get; set; }
        [Field] public float yValue1 { get; set; }
        [Field] public float xValue2 { get; set; }
        [Field] public float yValue2 { get; set; }
    }

    /// <summary>
    /// _golfBallSpeed is used as a duration, so a larger value makes a slower ball. _landingDelay
    /// runs apart from the flight: changing one doesn't move the other, and daubs may come before
    /// or after the ball arrives.
    /// </summary>
    [Field] float _golfTrailSpeed = 0.6f, _golfBallSpeed = 1, _landingDelay = 0.8f;
    [Field] int _golfSpawnRadius = 25, _golfSpawnOffset = 5;
    [Field] SceneObject _ballSpawnPoint;
    [Field] Picture _basicGolfBallSprite;
    [Field] Color _trailColor;
    [Field] List<bezierCurveMapValue> _bezierValues;
    [Field] Particles _swingParticles;

    /// <summary>What lies on the middle of each card: a magnet, or a little planet and the space around it.</summary>
    [Field] Template _magnetGBPrefab, _cosmicGBPrefab, _cosmicWooblePrefab;
    [Field] float _cosmicEffectScaleMagnitude = 10, _cosmicEffectScaleDuration = 0.7f;

    /// <summary>
    /// This list is filled by CacheCells in Swing and read by the later steps, so it must not
    /// change while a shot plays.
    /// </summary>
    readonly List<BingoCardCell> _additionalDaubs = [];
    readonly HashSet<BingoCardCell> _additionalDaubsCache = [];

    public void animateShot(GolfBalls ball, Action landed, Action complete)
    {
        // Only the magnet uses landed; for the other balls it isn't called.
        switch (ball)
        {
            case GolfBalls.Basic: animateBasicGolfBall(complete); break;
            case GolfBalls.Magnet: animateMagnetGolfBall(landed, complete); break;
            default: animateCosmicGolfBall(complete); break;
        }
    }

    /// <summary>
    /// The order matters: cells are daubed first, because setBingosFromAdditionalDaubs skips cards
    /// without pending bingos.
    /// </summary>
    public void animateBasicGolfBall(Action callback) => Swing()
        .Append(spawnBalls()).Append(daubAdditionalCells).Append(() => setBingosFromAdditionalDaubs()).Append(PulseCards)
        .Append(() => Finish(Rest, callback));

    /// <param name="collect">Everything on the cards goes to the player.</param>
    public void animateMagnetGolfBall(Action collect, Action callback)
    {
        // Filled by PutOnCards when the sequence gets there; the later steps share it through
        // their closures.
        List<RigPlayer> magnets = [];
        Swing()
            .Append(spawnBalls()).Join(spawnBallsToCenter())
            .Append(() => PutOnCards(_magnetGBPrefab, "magnet_ball_static", magnets))
            .Append(daubAdditionalCells).Append(PulseCards).AppendInterval(0.5f)
            .Append(() =>
            {
                foreach (RigPlayer magnet in magnets)
                    magnet.Play("magnet_ball_active");
                // Comes after the daubs, so items on cells that this shot daubed are left out. The
                // 0.6 seconds that follow cover the flight of 0.5 and the fade of 0.1.
                PullItems();
            })
            .AppendInterval(0.6f)
            .Append(() =>
            {
                foreach (RigPlayer magnet in magnets)
                    magnet.FadeTo(0, 0.1f).OnComplete(magnet.Object.Destroy);
                // Listed before collect() runs, as the filter takes only what isn't collected yet,
                // and collect() is to hand over everything on the cards.
                BingoCardItems.CardItemBlockerBase[] obstacles = [.. shot.bingoGameInfo.bingoCardItems.cardItems
                    .OfType<BingoCardItems.CardItemBlockerBase>().Where(static item => !item.collected)];
                collect();
                shot.Room.Get<RoomDaubs>()!.AnimateTaken(obstacles);
                // The flag makes card item bingos be claimed at once, since no item is going to
                // fill the tray.
                setBingosFromAdditionalDaubs(collected: true);
            })
            .Append(() => Finish(Rest, callback));
    }

    /// <summary>Space itself comes over the cards, and leaves none of their cells open.</summary>
    public void animateCosmicGolfBall(Action callback)
    {
        List<RigPlayer> planets = [];
        List<SceneObject> effects = [];
        Swing()
            .Append(spawnBallsToCenter())
            .Append(() =>
            {
                // The planets lie still at first and become active 0.2 seconds later.
                PutOnCards(_cosmicGBPrefab, "cosmic_ball_static", planets);
                foreach (AnimatedBingoCard card in shot.Cards)
                {
                    SceneObject effect = _cosmicWooblePrefab.Create();
                    card.setUnderMask(effect, keepPlace: false);
                    effect.Scale = default;
                    effects.Add(effect);
                }
                PulseCards();
            })
            .AppendInterval(0.2f)
            .Append(() =>
            {
                foreach (RigPlayer planet in planets)
                    planet.Play("cosmic_ball_active");
                // Cells are daubed 0.5 seconds into this growth. The rest is then waited out: with
                // 0.7 that is 0.2 seconds, and with less than 0.5 nothing.
                foreach (SceneObject effect in effects)
                    effect.ScaleTo(_cosmicEffectScaleMagnitude, _cosmicEffectScaleDuration);
            })
            .AppendInterval(0.5f).Append(daubAdditionalCells).AppendInterval(MathF.Max(0, _cosmicEffectScaleDuration - 0.5f))
            .Append(() =>
            {
                foreach (SceneObject effect in effects)
                    effect.ScaleTo(0, _cosmicEffectScaleDuration).OnComplete(effect.Destroy);
            })
            .AppendInterval(_cosmicEffectScaleDuration)
            .Append(() =>
            {
                // The planets go when the effects have had their full time to shrink.
                foreach (RigPlayer planet in planets)
                    planet.Object.Destroy();
                setBingosFromAdditionalDaubs();
            })
            .Append(() => Finish(2, callback));
    }

    /// <summary>Ridar swings, and the ball is off.</summary>
    Sequence Swing()
    {
        LuckyShotPanel panel = shot.Panel;
        // Must happen here, while the sequence is built: spawnBalls() is called after Swing() and
        // reads the number of cells at once to set its delay.
        CacheCells();
        return new Sequence().Owner(this)
            .Append(shot.Swing).AppendSound(panel.shotSfx)
            .AppendInterval(Strike).Append(() =>
            {
                _swingParticles.Restart();
                panel.Hit();
            });
    }

    /// <summary>The cells of this shot; those of earlier ones have been shown.</summary>
    void CacheCells()
    {
        // Moves the last shot's cells to the earlier ones before looking again. If shot one daubed
        // A and B, and A, B and C are now marked, only C is kept.
        _additionalDaubsCache.UnionWith(_additionalDaubs);
        _additionalDaubs.Clear();
        foreach (AnimatedBingoCard card in shot.Cards)
            foreach (BingoCardCell cell in card.bingoCard.cells)
                if (cell.daubReason == BingoCardCell.DaubReason.AdditionalDaubs && !_additionalDaubsCache.Contains(cell))
                    _additionalDaubs.Add(cell);
    }

    Sequence spawnBalls() => new Sequence().Append(() =>
    {
        // Without cells nothing flies and there is no wait.
        foreach (BingoCardCell cell in _additionalDaubs)
            Fly(shot.Room.View(cell).Object);
    }).AppendInterval(_additionalDaubs.Count > 0 ? _landingDelay : 0);

    Sequence spawnBallsToCenter() => new Sequence().Append(() =>
    {
        // One ball for each card, whether or not the shot daubs anything on it.
        foreach (AnimatedBingoCard card in shot.Cards)
            Fly(CentreOf(card));
    }).AppendInterval(_landingDelay);

    /// <summary>
    /// Index 2 counts from zero, so this is the third cell both ways.
    /// </summary>
    static SceneObject CentreOf(AnimatedBingoCard card) => card.getAnimatedCellTransform(card.bingoCard.cellMap[Centre, Centre]);

    void Fly(SceneObject target)
    {
        Haptics.Vibrate(Haptic);
        // Trail and ball take the same curve, so that they follow one path.
        bezierCurveMapValue curve = getCurveMapValue(target, _ballSpawnPoint);
        SharedParticleTrailBingoRoom.Make(_ballSpawnPoint, target, _trailColor, topMost: true)
            .animateTrailCustom(curve.xValue1, curve.yValue1, curve.xValue2, curve.yValue2, _golfTrailSpeed);
        SceneObject ball = ABAnimation.GameObjectMaker(_basicGolfBallSprite);
        ball.Size = _ballSpawnPoint.Size;
        Vector3 start = _ballSpawnPoint.WorldPosition;
        // The ball first bursts out at a random angle, then flies and shrinks to CentreSize
        // together. It owns its sequence and destroys itself at the end.
        ABAnimation.CircularBurst(new Sequence().Owner(ball), ball, 0, Rng.Int(0, 359), _golfSpawnRadius, _golfSpawnOffset, start, 1.5f)
            .Append(ABAnimation.bezierTweenTransform(ball, _golfBallSpeed, target, curve.xValue1, curve.yValue1, curve.xValue2, curve.yValue2).Ease(Ease.OutQuint))
            .Join(ball.ScaleTo(CentreSize, _golfBallSpeed).Ease(Ease.OutQuint))
            .Append(ball.Destroy);
    }

    /// <summary>The curve for a target at that height above the start.</summary>
    bezierCurveMapValue getCurveMapValue(SceneObject target, SceneObject start)
    {
        float height = target.WorldPosition.Y - start.WorldPosition.Y;
        // The first match wins, so the list must run from the highest limit to the lowest. With
        // limits 5, 2 and 0, a height of 3 takes the second; -1 matches none and takes the last.
        // An empty list throws.
        return _bezierValues.Find(curve => curve._distenceLimit <= height) ?? _bezierValues[^1];
    }

    /// <summary>The balls land: the cells are daubed, and the round counts them as any others.</summary>
    void daubAdditionalCells()
    {
        foreach (BingoCardCell cell in _additionalDaubs)
            cell.card.callDaubAction(cell);
    }

    /// <param name="collected">What lay on the cards came without daubs, and doesn't go to its tray.</param>
    void setBingosFromAdditionalDaubs(bool collected = false)
    {
        BingoGameInfo.BingoTypesAllowed bingos = shot.bingoGameInfo.bingoTypesAllowed;
        // && binds before ||: Wendrake bingos are shown first in either case, card item bingos
        // only when the items weren't collected by the magnet.
        bool isShownFirst = bingos is BingoGameInfo.BingoTypesAllowed.Wendrake || !collected && bingos is BingoGameInfo.BingoTypesAllowed.CardItem;
        foreach (AnimatedBingoCard card in shot.Cards)
        {
            if (!card.bingoCard.hasPendingBingos)
                continue;
            // Done only for cards that have a bingo pending.
            card.puzzle.killLuckyShotPostgameAnim();
            if (isShownFirst)
                card.bingoCard.onBingosClaimed += handleBingosClaimed; // claimed when its way has been shown, or its tray is full
            else
                card.bingoCard.requestClaimBingos();
        }
        // Called once after all cards, also when none has a bingo; cards that are shown first
        // bring another call from handleBingosClaimed.
        shot.progress.playAfter();
    }

    void handleBingosClaimed(IReadOnlyList<Bingo> bingos)
    {
        // Listens for one claim only. Several bingos of the same card are no problem, as removing
        // a handler that isn't there does nothing.
        foreach (Bingo bingo in bingos)
            bingo.bingoCard.onBingosClaimed -= handleBingosClaimed;
        // The claim can come after the shot has been closed.
        if (!shot.IsClosed)
            shot.progress.playAfter();
    }

    void PulseCards()
    {
        foreach (AnimatedBingoCard card in shot.Cards)
            card.animateScale(0.05f);
    }

    void PutOnCards(Template template, string animation, List<RigPlayer> made)
    {
        foreach (AnimatedBingoCard card in shot.Cards)
        {
            // Made under this object and not under the card, so it doesn't move with the card. The
            // caller must destroy it through the list.
            SceneObject ball = template.Create(Object);
            SceneObject centre = CentreOf(card);
            (ball.WorldPosition, ball.Scale) = (centre.WorldPosition, new(CentreSize * 2));
            // The template must carry a RigPlayer.
            RigPlayer figure = ball.Get<RigPlayer>()!;
            figure.Play(animation, loop: true);
            made.Add(figure);
        }
    }

    /// <summary>What lies on open cells flies into the magnet of its card.</summary>
    void PullItems()
    {
        foreach (AnimatedBingoCard card in shot.Cards)
            foreach (BingoCardCell cell in card.bingoCard.cells)
                if (!cell.daubed && card.getAnimatedCell(cell).animatedCardItem is { } item)
                {
                    SceneObject thing = item.Object;
                    // Taken out of its card but kept where it is on the screen, so that the flight
                    // starts from its cell.
                    thing.SetParent(Object, keepPlace: true);
                    item.iconCanvas.Alpha = 1;
                    new Sequence().Owner(thing).Append(thing.FlyTo(CentreOf(card).WorldPosition, 0.5f).Ease(Ease.InCubic))
                        .Append(item.iconCanvas.FadeTo(0, 0.1f)).Append(thing.Destroy);
                }
    }

    /// <summary>Bingos are seen to their end, also those that come when what makes them has been shown.</summary>
    void Finish(float seconds, Action callback, float waited = 0)
    {
        // Looks again every 0.2 seconds while a card can still claim a pending bingo, for about
        // six seconds at most, so a bingo that is never claimed can't hold up the callback for
        // ever.
        if (waited < LongestWay && shot.Cards.Any(static card => card.bingoCard is { canClaimBingos: true, hasPendingBingos: true }))
        {
            new Sequence().Owner(this).AppendInterval(WayStep).Append(() => Finish(seconds, callback, waited + WayStep));
            return;
        }
        // Also reaches bingos that were left to be shown and haven't been claimed by now.
        foreach (AnimatedBingoCard card in shot.Cards)
            card.bingoCard.requestClaimBingos();
        // A claimed bingo with one of this shot's cells in it gets longer to be seen: a rest of 1
        // or 2 becomes 2.2 seconds. Bingos without such a cell don't count.
        if (_additionalDaubs.Exists(static cell => cell.card.listOfBingosClaimed.Any(bingo => bingo.containsCell(cell))))
            seconds = MathF.Max(seconds, BingoRest);
        new Sequence().Owner(this).AppendInterval(seconds).Append(callback);
    }
}
