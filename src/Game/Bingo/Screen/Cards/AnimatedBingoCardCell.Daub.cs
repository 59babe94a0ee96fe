/*
 * Stamps the daub on a cell, and shows the faint one that fades after a tap in vain. handleDaub
 * starts the sound, then either turns the tile over or has animateDaubber stamp the mark, and lets
 * the item leave meanwhile. animateDaubedFailed keeps its sequences in _badDaubSequences, where
 * animateDaubber finds and kills them. Both work on the one AnimatedBingoDaub, made on first use.
 */
namespace Ridar;

public sealed partial class AnimatedBingoCardCell
{
    const float NumberOut = 0.15f, ItemDelay = 0.3f, BadTime = 0.5f;

    [Field] Template _animatedBingoDaubPrefab, _xp;

    /// <summary>How fast daubs are stamped.</summary>
    [Field] float _daubAnimationSpeed = 1;
    [Field] Sound? _goodDaub, _badDaub, _chestDaub, _extraBallDaub;

    readonly List<Sequence> _badDaubSequences = [];
    AnimatedBingoDaub? _animatedDaub;

    AnimatedBingoDaub Daub => _animatedDaub ??= _animatedBingoDaubPrefab.Create(Object).Get<AnimatedBingoDaub>()!;

    /// <summary>A good daub, and what happens to that which lies on the cell.</summary>
    public Sequence handleDaub(Daub daub, bool skipItemOut)
    {
        isDaubShown = true;
        // An item with a collectSfx is heard in place of the daub; ShowCollected plays it.
        if (animatedCardItem?.collectSfx == null)
            SoundPlayer.PlayPrioritySoundClip(chooseDaubSfx(daub.daubType), pitch: Rng.Float(0.95f, 1.1f)); // people daub while the ball is called
        Sequence sequence = Exists(backGroundSkeleton) ? TurnTile() : animateDaubber(daub);
        // Inserted at a fixed 0.3 s, so the item leaves while the stamp or the tile still plays.
        return skipItemOut ? sequence : sequence.Insert(ItemDelay, animateItemOut());
    }

    public Sequence animateDaubber(Daub daub)
    {
        isDaubShown = true;
        Sequence sequence = new Sequence().Owner(this).Append(() =>
        {
            // Left alive, a failed daub would fade the number back in and end with
            // ShowFaint(false), which hides the picture.
            foreach (Sequence bad in _badDaubSequences)
                bad.Kill();
            _badDaubSequences.Clear();
            stopHighlight();
            stopPreBingoHighlight();
        });
        sequence.Append(() =>
        {
            Daub.setTimeScale(_daubAnimationSpeed);
            Daub.Object.Scale = new(1);
        });
        string animation = chooseDaubAnimation(daub.daubType);
        // The bonus ball is asked first, so a ProgressStreakBonus daub on such a ball gets the
        // cheese and not the diamond.
        sequence.Append(Skelpin.countsRound && Skelpin.checkBonusBalls(cell.number) ? Daub.animateSkelpinDaub(animation, _bingoGameInfo.raceMultiplier())
            : daub.daubType == Ridar.Daub.DaubType.ProgressStreakBonus ? Daub.animateDiamondDaub()
            : Daub.animateDaub(animation));
        sequence.Join(_text.FadeTo(0, NumberOut));
        if (animatedCard.isNavigationCard)
            sequence.Append(Object.ScaleTo(_daubNavCardScale, 0.25f));
        else if (Helpers.settingBool("show_daub_xp_animation", true))
            sequence.Insert(0, RaiseXp);
        return sequence;
    }

    /// <summary>What the daub earned rises from the cell.</summary>
    void RaiseXp()
    {
        SceneObject label = _xp.Create(animatedCard.animationLayer);
        // The label hangs on the card's animation layer and not on the cell, so it has to be given
        // the cell's place.
        label.WorldPosition = Object.WorldPosition;
        label.GetBelow<Text>()!.Value = new StringLocalized("+{0}xp", _bingoGameInfo.getPayoutXpSingleDaub()).value;
    }

    Sound? chooseDaubSfx(Daub.DaubType type) => type switch
    {
        Ridar.Daub.DaubType.FreeDaub => null,
        Ridar.Daub.DaubType.Chest => _chestDaub,
        Ridar.Daub.DaubType.ExtraBall => _extraBallDaub,
        _ => _goodDaub,
    };

    static string chooseDaubAnimation(Daub.DaubType type) => type is Ridar.Daub.DaubType.FreeDaub or Ridar.Daub.DaubType.WildDaub ? "daub_special" : "daub";

    /// <summary>The cell's ball was not called: a daub tries to show, and fades.</summary>
    public Sequence animateDaubedFailed()
    {
        Sequence sequence = new Sequence().Owner(this);
        if (!animatedCard.isNavigationCard)
        {
            Object.ShakePosition(new(7, 0, 0), 0.35f);
            // Takes a second: the picture grows from 0 as the number fades, then shrinks as the
            // number returns. ShowFaint(false) then hides it and restores its alpha and scale.
            sequence.AppendSound(_badDaub).Append(() => Daub.ShowFaint(true))
                .Append(Daub.Object.ScaleTo(0, BadTime).From()).Join(_text.FadeTo(0, BadTime))
                .Append(Daub.Object.ScaleTo(0, BadTime)).Join(_text.FadeTo(1, BadTime))
                .Append(() => Daub.ShowFaint(false));
        }
        if (_animatedCardItem != null)
            sequence.Insert(0, _animatedCardItem.animateCollectFailed());
        _badDaubSequences.Add(sequence);
        return sequence;
    }
}
