namespace GameServer;

/// <summary>The same for event seasons.</summary>
sealed class EventSeasonsCollectionProgressSync : Command
{
    protected override void Run() => CardAlbum.EventSeason.CountStars(Call);
}
