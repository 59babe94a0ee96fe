namespace Ridar;

/// <summary>
/// What another feature does in a round. It is told of each state that begins, and may hold it until it is done. Nobody lists
/// these: each round takes along all that there are, behind its own parts.
/// </summary>
public abstract class RoundPart : Component
{
    protected BingoState Round => Get<BingoState>()!;
    protected BingoGameInfo Info => Get<BingoGameInfo>()!;

    protected override void OnCreate() => Round.onSetStateThreads += Follow;

    void Follow() => Begins((BingoState.ParentState)Round.state!);

    protected abstract void Begins(BingoState.ParentState state);

    internal static void Join(SceneObject round)
    {
        foreach ((_, Type kind) in Classes.All(typeof(RoundPart)))
            round.Add((RoundPart)Activator.CreateInstance(kind, nonPublic: true)!);
    }
}
