namespace GameServer;

/// <summary>Pays stars for the cards that the player has more than once.</summary>
abstract class ConvertCards(CardAlbum album) : Command
{
    protected override void Run()
    {
        Map totals = album.ConvertDuplicates(Call);
        (Reply["paid"], Reply["duplicateTotals"]) = (Albums.Paid(totals), totals);
    }
}
