namespace GameServer;

/// <summary>Counts the cards of the player's sets again.</summary>
sealed class SeasonsCollectionProgressSync : Command
{
    protected override void Run() => CardAlbum.Season.CountStars(Call);
}
