namespace Ridar;

/// <summary>
/// One of several things that happen in their turn, such as those that wait for the player in the lobby. Each is a small class
/// in the folder of its feature, found by itself; whoever runs them says in one list who comes when.
/// </summary>
public abstract class Step : IInTurn
{
    public abstract string Name { get; }
    public virtual string? After => null;

    /// <summary>Asked when its turn has come.</summary>
    public virtual bool IsDue => true;

    /// <summary>
    /// It can wait for another time when the player has enough to look at: news, offers and questions can. What has opened, what was won
    /// and the rules of what comes next can't.
    /// </summary>
    public virtual bool CanWait => false;

    /// <summary>What it gives is still there another time, so that it can be put off once when the player has seen enough.</summary>
    public virtual bool Keeps => false;

    /// <summary>
    /// Tells apart what it shows, where players may close that and leave the thing undone: the design may say that the same stays away for some
    /// time then. Null where it comes whenever it is due.
    /// </summary>
    public virtual string? News => Amount > 0 ? "" : null;

    /// <summary>How much of that there is. When rounds change it, it is news; what players have left of it isn't.</summary>
    public virtual int Amount => 0;

    /// <summary>How many windows it opens at most.</summary>
    public virtual int Windows => 1;

    /// <summary>Windows that it opens this time, whatever else there is: others leave room for them.</summary>
    public virtual int Reserved => 0;

    /// <summary>
    /// Called for each step of the lobby while the loading screen is still there: what a step has to ask the server for before it knows
    /// whether it shows anything, it asks for here. Once the lobby is seen, only what is shown may take time.
    /// </summary>
    public virtual void Prepare() { }

    /// <summary>Ends when the next step may begin.</summary>
    public abstract Task Run();

    /// <summary>Steps as the list has them, the others behind those that they follow.</summary>
    public static IReadOnlyList<T> InOrder<T>(IEnumerable<T> all, string[] order) where T : class, IInTurn
    {
        List<T> steps = [.. all.Where(step => order.Contains(step.Name)).OrderBy(step => Array.IndexOf(order, step.Name))];
        if (Array.Find(order, name => !steps.Exists(step => step.Name == name)) is { } unknown)
            throw new InvalidOperationException($"There is no step '{unknown}', which the list has.");
        List<T> others = [.. all.Except(steps)];
        while (others.Find(step => Place(step) > 0) is { } next)
        {
            others.Remove(next);
            steps.Insert(Place(next), next);
        }
        return others.Count == 0 ? steps : throw new InvalidOperationException(
            $"The step '{others[0].Name}' stands in no list, and there is no '{others[0].After}' that it could follow.");

        int Place(T step) => steps.FindIndex(other => other.Name == step.After) + 1;
    }
}
