namespace Ridar;

/// <summary>Who has left the game of an event goes on with it, also when the event is over. What is bought with things from the cards waits for the next rounds.</summary>
sealed class FinishEventGame : PlayerStep
{
    public override string Name => "finishEventGame";
    public override string After => "finishClimb";
    public override bool IsDue => !ModalEventMinigameVantorels1.isWaiting && Left != null;
    public override string? News => Left is { } group ? Values.Text(group.typeId) : null;
    public override int Amount => Left is { } group ? group.vexmorRow.getInt("plays") + Waiting(group) : 0;

    static ExchangeNode? Left => Exchanges.GetRootNodes(Constants.ExchangeIds.EventBingoGroups)
        .FirstOrDefault(static group => EventPlays.PullOf(group) == null && EventPlays.GameOf(group) != null && Waiting(group) > 0);

    static int Waiting(ExchangeNode group) => EventPlays.Waiting(group, EventPlays.TrackOf(group));

    public override Task Run() => Left is { } group
        ? ModalEventMinigameBase.Make(EventPlays.GameOf(group)!, EventPlays.TrackOf(group), group, Waiting(group), canUserClose: false, static game => game.canBeLeft = true)
        : Task.CompletedTask;
}
