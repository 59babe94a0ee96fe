namespace Ridar;

/// <summary>Has something to show when players come to a place of the game, such as offers (see <see cref="Constants.RollCallLocations"/>).</summary>
public interface IPlaceReached
{
    /// <summary>Ends when the player has seen it.</summary>
    Task Reached(int place);

    static async Task Tell(int place)
    {
        foreach (IPlaceReached feature in Features.Of<IPlaceReached>())
            await feature.Reached(place);
    }
}
