/*
 * Shows power-ups from being ready to having their effect. animatePowerupEvent gets the place of
 * the used power-up from the selector, and effects fly from there to their cells. A wild daub
 * works differently: it stays in _wildDaubPowerup, where handleTapCell finds it, until a cell is
 * chosen, its time runs out or the round ends.
 */
namespace Ridar;

public sealed partial class ModalBingo
{
    const float FreeDaubInterval = 0.07f;

    [Field] AnimatedPowerupSelector _powerupSelector;
    [Field] List<Color> _freeDaubTrailColors;
    [Field] Sound? _genericPowerUpSfx;

    BingoPowerups.PowerupWildDaub? _wildDaubPowerup;

    void InitializePowerups()
    {
        _powerupSelector.initialize(_bingoPowerups.powerupSlots, _bingoGameInfo);
        _bingoPowerups.onPowerUpUsed += animatePowerupEvent;
        _bingoPowerups.onPowerupsAvailable += handlePowerupAvailable;
    }

    void handlePowerupAvailable(BingoPowerups.Powerup powerup) => _powerupSelector.animatePowerupAvailable(powerup);

    void animatePowerupEvent(BingoPowerups.Powerup powerup)
    {
        SceneObject origin = _powerupSelector.animatePowerupUsed(powerup);
        switch (powerup)
        {
            case BingoPowerups.PowerupFreeDaubs free: animatePowerupFreeDaubs(free, origin); break;
            case BingoPowerups.PowerupGenerateItems placed: animateItemGenerated(placed.items, origin); break;
            // Matches only if an item was really made; otherwise nothing flies.
            case BingoPowerups.PowerupGenerateSingleItem { item: { } item }: animateItemGenerated([item], origin); break;
            case BingoPowerups.PowerupWildDaub wild:
                _wildDaubPowerup = wild;
                wild.onDaubSelected += handleWildDaubSelected;
                wild.onTimeExpired += handleWildDaubOver;
                foreach (AnimatedBingoCard card in _animatedBingoCards)
                    animateAllBingoCards(card.bingoCard, view => view.animateWildDaub(wild));
                break;
        }
    }

    void animatePowerupFreeDaubs(BingoPowerups.PowerupFreeDaubs powerup, SceneObject origin)
    {
        for (int i = 0; i < powerup.daubs.Count; i++)
        {
            Daub daub = powerup.daubs[i];
            // Set before the sequence is built, so the daub has its type by the time it is shown.
            daub.setDaubType(Daub.DaubType.FreeDaub);
            // Each trail starts 0.07 after the one before. Tiers count from 1 and stop at the last
            // colour: with 3 colours, tier 1 takes index 0 and tier 5 takes index 2. The list
            // needs at least one colour.
            new Sequence().Owner(this).AppendInterval(i * FreeDaubInterval)
                .Append(animateTrail(origin, View(daub.bingoCardCell).Object, _freeDaubTrailColors[Math.Min(powerup.tier, _freeDaubTrailColors.Count) - 1]))
                .Append(() => animateDaubEvent(daub));
        }
    }

    void handleWildDaubSelected(Daub daub)
    {
        daub.setDaubType(Daub.DaubType.WildDaub);
        animateDaubEvent(daub);
        handleWildDaubOver();
    }

    void handleWildDaubOver()
    {
        foreach (AnimatedBingoCard card in _animatedBingoCards)
            animateAllBingoCards(card.bingoCard, static view => view.animateWildDaubOver());
        // From here on, taps count as ordinary daubs again. It also runs at the end of each round,
        // when there may be no wild daub at all.
        _wildDaubPowerup = null;
    }
}
