namespace GameServer;

/// <summary>What a feature has to tell in the profile of a player, beside the rows that everybody may see.</summary>
abstract class ProfileFact : Work
{
    public abstract void Tell(GameObject player);
}
