/*
 * Pays earned but unclaimed collection rewards through HyperCollection.End when a "hyper_event"
 * occasion is settled.
 */
namespace GameServer;

sealed class HyperEventsCollectionEnd() : OccasionEnd("hyper_event")
{
    protected override void Settle(Occasion occasion) => HyperCollection.End(Call);
}
