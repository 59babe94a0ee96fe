namespace Ridar;

sealed class EventGameBeforeRound : IShowsEventGame
{
    public void Show(string key, PayoutsMilestones? track, ExchangeNode group) =>
        ModalEventMinigameBase.Make(key, track, group, BingoEventMinigames.Waiting(group, track), static () => { });
}
