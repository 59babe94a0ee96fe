/*
 * Shows what power-ups do when the round reports them as used. animatePowerupEvent asks the
 * selector where the power-up sits and starts its effect from there: trails for free daubs and
 * double XP, while items are handed to Finds. A wild daub lasts longer: StartWildDaub keeps it in
 * wildDaubPowerup and mutes the music, and handleWildDaubOver undoes both after a choice or when
 * time is up. Begin subscribes to the round's events, and Leave stops listening for used
 * power-ups.
 */
using static Ridar.BingoPowerups;

namespace Ridar;

/// <summary>Power-ups do their work where the player sees it: what they bring flies from their slot.</summary>
public sealed class RoomPowerups : RoomPart
{
    /// <summary>Between the daubs that one power-up gives to a card.</summary>
    const float FreeDaubInterval = 0.45f;

    const float Silence = 0.5f, MusicReturn = 1;

    [Field] AnimatedPowerupSelector _powerupSelector;
    [Field] public AnimatedWildDaub wildDaub { get; private set; }
    [Field] AnimatedDoubleXp _doubleXp;

    /// <summary>One for each tier.</summary>
    [Field] List<Color> _freeDaubTrailColors;
    [Field] Template? _diamondDaubTrailPrefab;
    [Field] Color _doubleXPTrailColour;
    [Field] public Sound? genericPowerUpSfx { get; private set; }
    [Field] Sound? _wildDaubSfx, _doubleXpSfx, _freeDaubSfx, _doubleDaubSfx, _tripleDaubSfx, _diamondDaubSfx;

    /// <summary>The player may daub any cell now.</summary>
    public PowerupWildDaub? wildDaubPowerup { get; private set; }

    public AnimatedPowerupSelector powerupSelector => _powerupSelector;

    public override void Begin()
    {
        _powerupSelector.initialize(bingoPowerups.powerupSlots, bingoGameInfo);
        wildDaub.Object.Active = _doubleXp.Object.Active = false;
        bingoPowerups.onPowerUpUsed += animatePowerupEvent;
        bingoPowerups.onPowerupsAvailable += handlePowerupAvailable;
    }

    void handlePowerupAvailable(Powerup powerup) => _powerupSelector.animatePowerupAvailable(powerup);

    void animatePowerupEvent(Powerup powerup)
    {
        SceneObject origin = _powerupSelector.animatePowerupUsed(powerup);
        switch (powerup)
        {
            case PowerupFreeDaubs free: animatePowerupFreeDaubs(free, origin); break;
            case PowerupGenerateItems placed: Finds.animateItemGenerated(placed.items, origin); break;
            // Matches only when there is an item; otherwise, as with a kind not listed here, just
            // the selector's own animations run.
            case PowerupGenerateSingleItem { item: { } item }: Finds.animateItemGenerated([item], origin); break;
            case PowerupWildDaub wild: StartWildDaub(wild); break;
            case PowerupDoubleXP:
                _doubleXp.Object.Active = true;
                new Sequence().Owner(this).AppendSound(_doubleXpSfx)
                    .Append(Trails.animateTrail(origin, _doubleXp.trailTarget, _doubleXPTrailColour)).Append(_doubleXp.AnimateDoubleXp());
                break;
        }
        _powerupSelector.animatePowerupProgress();
    }

    void animatePowerupFreeDaubs(PowerupFreeDaubs powerup, SceneObject origin)
    {
        bool diamonds = DiamondDaubs.AreOn(bingoGameInfo.rules);
        Sequence all = new Sequence().Owner(this).AppendSound(diamonds ? _diamondDaubSfx : DaubSound(powerup.numDaubs));
        BingoCard? card = null;
        int wave = 0;
        foreach (Daub daub in powerup.daubs)
        {
            daub.setDaubType(diamonds ? Daub.DaubType.ProgressStreakBonus : Daub.DaubType.FreeDaub);
            // Counts daubs in a row on one card: for cards A, A, B the waves are 0, 1, 0, and the
            // trails start at 0, 0.45 and 0. Cards thus run side by side, as long as the daubs of
            // one card follow each other in the list.
            wave = daub.bingoCardCell.card == card ? wave + 1 : 0;
            card = daub.bingoCardCell.card;
            SceneObject target = Cards.CopyOfHidden(card)?.Object ?? Cards.View(daub.bingoCardCell).Object;
            // Tiers count from 1: with three colours, tier 1 takes the first and tier 5 the last.
            // The daub is shown only when its trail has arrived.
            all.Insert(wave * FreeDaubInterval, (diamonds ? Trails.animateTrailRenederTrail(origin, target, _diamondDaubTrailPrefab)
                : Trails.animateTrail(origin, target, _freeDaubTrailColors[Math.Min(powerup.tier, _freeDaubTrailColors.Count) - 1])).Append(() => Daubs.animateDaubEvent(daub)));
        }
    }

    /// <summary>
    /// A number other than 1, 2 or 3 is logged and sounds like a single daub.
    /// </summary>
    Sound? DaubSound(int daubs)
    {
        if (daubs is < 1 or > 3)
            Log.Error("Invalid number of daubs for streak powerup");
        return daubs switch { 3 => _tripleDaubSfx, 2 => _doubleDaubSfx, _ => _freeDaubSfx };
    }

    /// <summary>The music falls silent, and the player chooses a cell.</summary>
    void StartWildDaub(PowerupWildDaub wild)
    {
        wildDaubPowerup = wild;
        wild.onDaubSelected += handleWildDaubSelected;
        wild.onTimeExpired += handleWildDaubOver;
        SoundPlayer.PlaySoundClip(_wildDaubSfx);
        MusicPlayer.Singleton.adjustMusicVolume(0, Silence);
        wildDaub.Object.Active = true;
        // The lesson holds the power-up back and starts its duration only when the explanation is
        // over.
        if (ZEMBTutorials.TutorialAvailable(Constants.Tutorial.WildDaub.Key))
            Lessons.wildDaubFtue(wild);
        else
            wildDaub.animateWildDaubStart(wild.duration);
        foreach (AnimatedBingoCard card in Cards.animatedBingoCards)
            Cards.animateAllBingoCards(card.bingoCard, view => view.animateWildDaub(wild));
    }

    void handleWildDaubSelected(Daub daub)
    {
        daub.setDaubType(Daub.DaubType.WildDaub);
        Daubs.animateDaubEvent(daub);
        // The power-up stays set until the next frame. Should its time run out in between, that
        // call clears wildDaubPowerup and this one returns at once.
        Game.WaitOneFrame(handleWildDaubOver);
    }

    void handleWildDaubOver()
    {
        // The delayed call may also come when this component is already gone.
        if (wildDaubPowerup == null || !Exists(this))
            return;
        wildDaubPowerup.onDaubSelected -= handleWildDaubSelected;
        wildDaubPowerup.onTimeExpired -= handleWildDaubOver;
        wildDaubPowerup = null;
        MusicPlayer.Singleton.adjustMusicVolume(1, MusicReturn);
        wildDaub.animateWildDaubEnd();
        foreach (AnimatedBingoCard card in Cards.animatedBingoCards)
            Cards.animateAllBingoCards(card.bingoCard, static view => view.animateWildDaubOver());
    }

    public override void Leave() => bingoPowerups.onPowerUpUsed -= animatePowerupEvent;

    protected override void OnDestroy()
    {
        // Once this is destroyed, handleWildDaubOver returns before it turns the music up, so a
        // wild daub that is still open must give it back here.
        if (wildDaubPowerup != null)
            MusicPlayer.Singleton.adjustMusicVolume(1, MusicReturn);
        base.OnDestroy();
    }
}
