namespace GameServer;

/// <summary>What the prizes of a track do for a feature, beside what stands in their rows. Each such class hears of every one that is claimed.</summary>
abstract class MilestoneEffect : Work
{
    /// <param name="milestone">The row that was paid.</param>
    public abstract void Apply(int track, int milestone);
}
