/*
 * Works out what a round costs for the chosen number of cards, and starts it.
 * updateCardCountSelected keeps cost and its display together; tapPlay goes through Play, which
 * checks room and level, may show an advertisement, checks the price again and then starts the
 * round or offers help with paying.
 */
namespace Ridar;

// What a round costs, and how it begins.
public sealed partial class ModalPregame1
{
    [Field] MLDisplay _cardsSelectVxmDisplay;
    [Field] SceneObject _cardSelectFreeDisplay;
    [Field] Button _buttonPlay;

    /// <summary>What the button says that the round costs.</summary>
    internal VexmorMLNode cost { get; private set; } = null!;

    VexmorMLNode getRoomCost() => RoundCost.Of(RuleWorld.Instance, bingoRoom.typeTableName, bingoRoom.typeId, cardCount, RoundBoost.Of(bingoRoom.typeRow));

    public void updateCardCountSelected(int count)
    {
        if (ZEMBTutorials.IsActive(Constants.Tutorial.FourCardUnlock.Key))
            SharedTapigator.ClearInstance();
        // Set before getRoomCost, which reads it.
        cardCount = count;
        cost = getRoomCost();
        bool free = cost.target() <= 0;
        _cardSelectFreeDisplay.Active = free;
        _cardsSelectVxmDisplay.Object.Active = !free;
        if (free)
            _cardsSelectVxmDisplay.clear();
        else
            _cardsSelectVxmDisplay.fillDisplay(cost);
    }

    public void tapPlay() => Play(mayAdvertise: true);

    /// <summary>
    /// Calls itself again after an advertisement and after help with paying, with mayAdvertise
    /// false, so that all checks are repeated but no second advertisement comes.
    /// </summary>
    void Play(bool mayAdvertise)
    {
        if (!bingoRoom.getReq().canAfford() || !IsLevelOpen)
        {
            SoundPlayer.PlaySound("kit/locked");
            return;
        }
        if (mayAdvertise && AdPlayer.GetPlacement(Constants.AdPlacements.PreGameInterstital) is { } placement && placement.isAvailable())
        {
            Action resume = interactabilityPause(0);
            placement.play(_ =>
            {
                resume();
                Play(mayAdvertise: false);
            });
            return;
        }
        // The price may have moved since it was drawn, for example with a boost. If the button
        // said 10 and the new price is 20, the player is told and has to tap again.
        double shown = cost.target();
        updateCardCountSelected(cardCount);
        if (cost.target() != shown)
        {
            ModalMessage.Make(new("The price of this room has changed. Have another look!"));
            return;
        }
        if (cost.canAfford())
            startGame();
        else
            IHelpsToPay.For(cost, () => Play(mayAdvertise: false), null);
    }

    void startGame()
    {
        SoundPlayer.ClearAllPlayingSounds();
        _sharedPregameMilestones.playSoundEffects = false;
        SoundPlayer.PlaySoundFromKey("play");
        // Held while the round starts, so a second tap cannot start another; released here if the
        // start is refused, along with the sounds.
        Action release = interactabilityPause(0);
        Helpers.StartBingoGame(bingoRoom.exchange.exchangesId, bingoRoom.typeId, cardCount, refused: () =>
        {
            _sharedPregameMilestones.playSoundEffects = true;
            release();
        });
    }
}
