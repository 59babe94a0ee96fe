namespace GameServer;

/// <summary>
/// What a feature does when a player has their account deleted: it takes out what lies with others. The player's own rows go by themselves.
/// </summary>
abstract class Farewell : Work
{
    public abstract void Part();
}
