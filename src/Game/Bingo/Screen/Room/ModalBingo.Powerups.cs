namespace Ridar;

public sealed partial class ModalBingo
{
    const float FreeDaubInterval = 0.07f;

    [Field] AnimatedPowerupSelector _powerupSelector;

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
        _powerupSelector.animatePowerupUsed(powerup);
        SoundPlayer.PlaySound("bingo/power-used");
        switch (powerup)
        {
            case BingoPowerups.PowerupFreeDaubs free: animatePowerupFreeDaubs(free); break;
            case BingoPowerups.PowerupGenerateItems placed: animateItemGenerated(placed.items); break;
            case BingoPowerups.PowerupGenerateSingleItem { item: { } item }: animateItemGenerated([item]); break;
            case BingoPowerups.PowerupWildDaub wild:
                _wildDaubPowerup = wild;
                ShowBanner("Daub any cell!");
                wild.onDaubSelected += handleWildDaubSelected;
                wild.onTimeExpired += handleWildDaubOver;
                break;
        }
    }

    void animatePowerupFreeDaubs(BingoPowerups.PowerupFreeDaubs powerup)
    {
        for (int i = 0; i < powerup.daubs.Count; i++)
        {
            Daub daub = powerup.daubs[i];
            new Sequence().Owner(this).AppendInterval(i * FreeDaubInterval).Append(() => animateDaubEvent(daub));
        }
    }

    void animateItemGenerated(IReadOnlyList<BingoCardItems.CardItem> items)
    {
        foreach (BingoCardItems.CardItem item in items)
            animateAllBingoCards(item.cell.card, card => card.animateItemIn(item));
    }

    void handleWildDaubSelected(Daub daub)
    {
        animateDaubEvent(daub);
        handleWildDaubOver();
    }

    void handleWildDaubOver()
    {
        _wildDaubPowerup = null;
        _banner.Active = false;
    }
}
