/*
 * Opens the event's game as a window the player can close, set up for the chosen room and cards.
 */
namespace Ridar;

sealed class EventGameBeforeRound : IShowsEventGame
{
    public void Show(string key, PayoutsMilestones? track, ExchangeNode room, int cards) =>
        _ = ModalEventMinigameBase.Make(key, track, room.parent, EventPlays.Waiting(room.parent!, track), canUserClose: true,
            game => game.setUpPregameVariables(room.sequenceNumber, cards));
}
