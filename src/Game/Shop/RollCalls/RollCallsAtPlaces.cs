/*
 * Fires the roll call location whose id is the place reached, and ends when that calls back.
 */
namespace Ridar;

sealed class RollCallsAtPlaces : IPlaceReached
{
    public Task Reached(int place) => RollCallLocation.Fire(place);
}
