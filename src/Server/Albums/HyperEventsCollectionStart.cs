/*
 * Converts spare event cards to stars and then clears the collection through HyperCollection.Begin
 * when a "hyper_event" begins.
 */
namespace GameServer;

sealed class HyperEventsCollectionStart() : OccasionStart("hyper_event")
{
    protected override void Begin(Occasion occasion) => HyperCollection.Begin(Call);
}
