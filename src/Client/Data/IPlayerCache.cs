namespace Ridar;

/// <summary>Keeps something that was built from the player's rows, and forgets it when another player's take their place.</summary>
public interface IPlayerCache
{
    void Clear();
}
