namespace GameServer;

/// <summary>Its time is over. What was earned is paid, and stays until the next one begins.</summary>
sealed class EventSeasonsEnd() : OccasionEnd("event_season")
{
    protected override void Settle(Occasion occasion) => HyperCollection.End(Call);
}
