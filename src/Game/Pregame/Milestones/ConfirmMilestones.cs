namespace Ridar;

/// <summary>What was collected in the last rounds arrives, and pays.</summary>
sealed class ConfirmMilestones : PregameStep
{
    public override string Name => "openQueueDuzAdade";

    public override bool IsDue => Pregame.milestones.isDue;

    public override Task Run() => Await.Callback(static done => Pregame.milestones.startConfirmAnimation(done));
}
