/*
 * Shows the streak's bonuses at the start of a round and puts them into effect.
 * playBingoStreakAnimations makes a token for each bonus, opens the box, and then calls Play for
 * one token after another. Play uses the matching power-up or request first and then animates its
 * result, so the game's state is ahead of the picture. Send carries a token to a target and runs
 * the rest on arrival, while Leave lets it vanish on the spot. The room, the power-ups and the
 * round are fetched at the start and shared by the other methods.
 */
using System.Numerics;
using static Ridar.BingoPowerups;

namespace Ridar;

/// <summary>The streak's box opens over the room, and each bonus that comes out of it flies to where it acts.</summary>
public sealed class BingoStreakShow : Component
{
    /// <summary>
    /// Ids of rows in the table of streak bonuses, beside those that StreakBonuses names itself;
    /// Play chooses by them.
    /// </summary>
    const int ExtraDaub = 1, Bombs = 2, FastCharge = 3, DoubleDaub = 5, JackpotChest = 6;
    const float TokensAt = 1, HopIn = 0.5f, DimTime = 0.15f, Flight = 0.5f, ChestFlight = 0.4f, Between = 0.45f, Rest = 0.5f,
        SparkAt = 0.2f, ChargeAt = 0.22f, ChargeInterval = 0.1f;

    [Field] Group _puzzleDim;
    [Field] AnimationSequenceSkeleton _bingoStreakBox;
    [Field] RowLayout _bingoStreakLayoutGroup;
    [Field] Template _bonusToken, _superCharger, _coinDoubler;
    [Field] SuperchargerShockPop _superChargeSpark;
    [Field] Sound _bingoStreakSFX, _superJackpotChestSFX, _fireCardSFX, _superChargeSFX, _freeDaubSfx, _doubleDaubSfx, _tripleDaubSfx;

    /// <summary>The way of a daub, which begins so far from the middle of its bonus.</summary>
    [Field] float _bufferFromCentreForBingoStreakDaubTrails = 20;
    [Field] Vector2 _curveXPoints = new(0.07f, 0.93f), _curveYPoints = new(0.96f, 1.38f);
    [Field] Color _bingoStreakDaubTrailColor;

    /// <summary>Between the bonuses, by how many there are.</summary>
    [Field] List<float> _spacings = [0, 192, 24, 16];

    /// <summary>
    /// In the order of the bonuses, so that one index finds both a bonus and its token. This holds
    /// for one show per component, as the list is only added to.
    /// </summary>
    readonly List<Image> _tokens = [];
    ModalBingo _room = null!;
    BingoPowerups _powerups = null!;
    BingoGameInfo _info = null!;

    /// <summary>
    /// Needs at least one bonus, and the power-ups and the round present in the Context.
    /// </summary>
    public async Task playBingoStreakAnimations(ModalBingo room, IReadOnlyList<int> bonuses)
    {
        (_room, _powerups, _info) = (room, Context.Get<BingoPowerups>()!, Context.Get<BingoGameInfo>()!);
        // Asked for before the box opens, whereas double coins are asked for when their token's
        // turn comes.
        if (bonuses.Contains(StreakBonuses.DoubleItems))
            _info.requestDoubleCardItemsPayout();
        // Two bonuses take index 1, a spacing of 192. Longer lists than the table keep its last
        // value: six take index 3, which is 16.
        _bingoStreakLayoutGroup.Spacing = _spacings[Math.Min(bonuses.Count, _spacings.Count) - 1];
        foreach (int id in bonuses)
        {
            // The theme is read from the round's own rules, as in BoxAnimation, so box and token
            // match.
            bool ofTheme = id == StreakBonuses.DoubleItems && BingoStreaks.UsesAltPowerUps(_info.rules);
            Image token = (ofTheme ? _superCharger : _bonusToken).Create(_bingoStreakLayoutGroup.Object).Get<Image>()!;
            if (!ofTheme)
                Helpers.SetContent(token, TypeSelect.Select(StreakBonuses.Table, id)!.getRaw("sprite"));
            // Invisible until the box has opened far enough; the tokens grow at TokensAt.
            token.Object.Scale = default;
            _tokens.Add(token);
        }
        Sequence opening = new Sequence().Owner(this).AppendSound(_bingoStreakSFX).Append(_bingoStreakBox.play(BoxAnimation(bonuses.Count)))
            .Append(() => _bingoStreakBox.Object.Active = false);
        // Inserted at a fixed time, so the tokens come out together while the box still plays; the
        // dim fades after that.
        foreach (Image token in _tokens)
            _ = opening.Insert(TokensAt, token.Object.ScaleTo(1, HopIn).Ease(AnimationEase.EaseOut));
        await opening.Append(_puzzleDim.FadeTo(0, DimTime));
        // The component may be destroyed during a wait. The wait is a setting and not the length
        // of a flight, so several tokens can be under way at once.
        for (int i = 0; i < bonuses.Count && Exists(this); i++)
        {
            // From right to left, three bonuses are played as 2, 1, 0.
            int next = Helpers.settingBool("bingo_streaks_right_to_left") ? bonuses.Count - 1 - i : i;
            Play(bonuses[next], _tokens[next]);
            await new Sequence().Owner(this).AppendInterval(Helpers.settingFloat("delay_timing_bingo_streaks"));
        }
        if (Exists(this))
            await new Sequence().Owner(this).AppendInterval(Rest);
    }

    string BoxAnimation(int streak)
    {
        bool other = BingoStreaks.UsesAltPowerUps(_info.rules);
        switch (streak)
        {
            case 1: return other ? BingoStreaks.AnimKeys.StreakOfOneAlt : BingoStreaks.AnimKeys.StreakOfOne;
            case 2: return other ? BingoStreaks.AnimKeys.StreakOfTwoAlt : BingoStreaks.AnimKeys.StreakOfTwo;
            case 3: return other ? BingoStreaks.AnimKeys.StreakOfThreeAlt : BingoStreaks.AnimKeys.StreakOfThree;
            case 4 when !other: return BingoStreaks.AnimKeys.StreakOfFour;
            case 4:
                // A fourth step in the other look depends on the theme; an unknown or missing one
                // gets the bee.
                return BingoStreaks.AlternativeTheme switch
                {
                    "flower" => BingoStreaks.AnimKeys.FlowerTindrelGameIntroAnim,
                    "honey" => BingoStreaks.AnimKeys.HoneyTindrelGameIntroAnim,
                    _ => BingoStreaks.AnimKeys.BeeTindrelGameIntroAnim,
                };
            default:
                // A length outside 1 to 4 still returns an animation, so the show goes on and its
                // bonuses are played.
                Log.Error($"Bingo Streaks: Streak of {streak} not supported.");
                return BingoStreaks.AnimKeys.StreakOfOne;
        }
    }

    void Play(int bonus, Image token)
    {
        // Null when the bonus has no power-up. The cases for daubs, bombs, fast charge and the
        // chest need a row; the coins, the fire card and the doubled items do without.
        TypeRow? row = TypeSelect.Select(StreakBonuses.Table, bonus)!.getInt("powerup_id") is > 0 and var id ? TypeSelect.Select("power_ups", id) : null;
        PowerupSlot? slot = _powerups.powerupSlots.FirstOrDefault();
        switch (bonus)
        {
            case ExtraDaub or DoubleDaub: GiveDaubs(new(_powerups, slot, row!, force: true, applyDiamondDaub: false), token); break;
            case Bombs:
                // An amount of 0 still gives one round of bombs. Each pass has a power-up of its
                // own, so its items are animated apart from the others.
                for (int left = Math.Max(1, TypeSelect.Select(StreakBonuses.Table, bonus)!.getInt("amount")); left > 0; left--)
                {
                    PowerupStreakBomb bombs = new(_powerups, slot, row!);
                    bombs.forceUse();
                    _room.animateItemGenerated(bombs.items, token.Object);
                }
                Leave(token);
                break;
            case FastCharge:
                PowerupFastCharge charge = new(_powerups, slot, row!);
                charge.forceUse();
                Send(token, _room.powerupSelector.primarySlot, Flight, () => _room.powerupSelector.animateFastChargeOn(charge));
                break;
            case StreakBonuses.DoubleCoins:
                _info.requestDoubleCoinPayout();
                SceneObject doubler = _coinDoubler.Create(_room.purse);
                // Made at once but transparent, because the flight needs a target; it fades in
                // when the token arrives.
                doubler.GetOrAdd<Group>().Alpha = 0;
                Send(token, doubler, Flight, () => doubler.GetOrAdd<Group>().FadeTo(1, ChestFlight));
                break;
            case JackpotChest: PlaceChest(new(_powerups, slot, row!), token); break;
            case StreakBonuses.FireCard: LightCard(token); break;
            case StreakBonuses.DoubleItems: ChargePrizes(token); break;
            default: Log.Error($"Bingo Streaks: Streak bonus of {bonus} not supported."); break;
        }
    }

    /// <summary>Lets it fly over everything, and go when it is there.</summary>
    void Send(Image token, SceneObject target, float seconds, Action then)
    {
        // Changing the layer keeps the place on the screen, so the flight starts where the token
        // was. The target's position is read once, at the start.
        token.Object.SetCanvasLayer(CanvasManager.Layer.TopMost, worldPositionStays: true);
        new Sequence().Append(token.Object.FlyTo(target.WorldPosition, seconds).Ease(Ease.InOutCubic)).Append(() =>
        {
            token.Object.Destroy();
            // The room can close during the flight, and the follow-up works on it.
            if (Exists(_room))
                then();
        });
    }

    void Leave(Image token) => new Sequence().Owner(this).Append(token.DOFadeToWhite(1, 0.1f)).Join(token.Object.ScaleTo(0, 0.25f).Ease(Ease.InCubic));

    void GiveDaubs(PowerupFreeDaubs powerup, Image token)
    {
        // Must come before the animation, which reads the daubs that the power-up has made.
        powerup.forceUse();
        animateBingoStreakDaubs(powerup, token.Object);
        Leave(token);
    }

    public void animateBingoStreakDaubs(PowerupFreeDaubs powerup, SceneObject origin)
    {
        if (powerup.numDaubs is < 1 or > 3)
            Log.Error("Invalid number of daubs for streak powerup");
        // Owned by the room, so the trails don't hang on this component. Counts other than 2 and 3
        // get the sound of a single daub.
        Sequence all = new Sequence().Owner(_room).AppendSound(powerup.numDaubs switch { 3 => _tripleDaubSfx, 2 => _doubleDaubSfx, _ => _freeDaubSfx });
        Vector3 middle = origin.WorldPosition;
        for (int i = 0; i < powerup.daubs.Count; i++)
        {
            Daub daub = powerup.daubs[i];
            daub.setDaubType(Daub.DaubType.FreeDaub);
            BingoCard card = daub.bingoCardCell.card;
            AnimatedBingoCard? copy = _room.CopyOfHidden(card);
            // With a copy of the card, the trail runs from the middle to the copy. Without one it
            // starts at the side that belongs to the card and ends at the cell itself.
            Vector3 from = copy == null ? middle + Beside(card.cardNum) : middle;
            SceneObject target = copy?.Object ?? _room.View(daub.bingoCardCell).Object;
            // Daubs fly in waves by their index: with two per card, indices 0, 2 and 4 start at 0
            // and indices 1, 3 and 5 at 0.45, each after a further 0.1. The daub is shown when its
            // trail ends. The lower bound of 1 keeps the remainder from dividing by zero.
            all.Insert(i % Math.Max(1, powerup.numDaubs) * Between, new Sequence().AppendInterval(0.1f)
                .Append(_room.animateCustomTrail(from, target, _room.Object, _curveXPoints.X, _curveXPoints.Y, _curveYPoints.X, _curveYPoints.Y,
                    _bingoStreakDaubTrailColor)).Append(() => _room.animateDaubEvent(daub)));
        }
    }

    /// <summary>Each card has a side of its own.</summary>
    Vector3 Beside(int card) => _bufferFromCentreForBingoStreakDaubTrails *
        (card switch { 0 => -Vector3.UnitX, 1 => Vector3.UnitY, 2 => Vector3.UnitX, 3 => -Vector3.UnitY, _ => default });

    void PlaceChest(PowerupGenerateSuperJackpotChest powerup, Image token)
    {
        powerup.forceUse();
        // The item is known after forceUse; when there is none, the token leaves without a flight.
        if (powerup.item is not { } chest)
        {
            Leave(token);
            return;
        }
        Send(token, _room.View(chest.cell).Object, ChestFlight, () =>
        {
            SoundPlayer.PlaySoundClip(_superJackpotChestSFX);
            _room.animateAllBingoCards(chest.cell.card, card => card.animateItemIn(chest));
        });
    }

    void LightCard(Image token)
    {
        BingoCard card = _room.determineFireCard();
        // Set before the flight, so the card counts as the fire card at once; its border waits for
        // the token.
        card.isFireCard = true;
        Send(token, (_room.CopyOfHidden(card) ?? _room.animatedBingoCardMap[card]).Object, ChestFlight, () =>
        {
            SoundPlayer.PlaySoundClip(_fireCardSFX);
            _room.animateAllBingoCards(card, static each =>
            {
                each.showFireCardBorder();
                each.fireCardScaleReaction();
            });
        });
    }

    void ChargePrizes(Image token)
    {
        // The spark takes the token's place before the token shrinks away.
        _superChargeSpark.Object.WorldPosition = token.Object.WorldPosition;
        Leave(token);
        Sequence all = new Sequence().Owner(_room).InsertSound(SparkAt, _superChargeSFX).Insert(SparkAt, _superChargeSpark.playAnimation());
        float at = ChargeAt;
        foreach (IReadOnlyList<BingoCardItems.CardItem> kind in _room.animatedBingoCardItems)
        {
            // Prizes of one kind light up together, and each kind 0.1 after the one before: at
            // 0.22, 0.32, 0.42.
            foreach (BingoCardItems.CardItem item in kind)
                all.Insert(at, _room.View(item.cell).animateSuperChargeIntro());
            at += ChargeInterval;
        }
    }
}
