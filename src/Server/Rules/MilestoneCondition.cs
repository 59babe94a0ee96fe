namespace GameServer;

/// <summary>A feature whose tracks are a player's own for a time only. What others collect for, with the same points, is not theirs to claim.</summary>
abstract class MilestoneCondition : Work
{
    public abstract bool Allows(int track);
}
