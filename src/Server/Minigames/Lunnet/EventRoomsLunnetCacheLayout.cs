namespace GameServer;

/// <summary>Writes the tags of the flea market, once.</summary>
sealed class EventRoomsLunnetCacheLayout() : BoardCommand(PrizeBoard.Tags)
{
    protected override void Run()
    {
        var tags = new PriceTags(Mine, Design[Board.Cells]);
        if (!tags.AreWritten)
            tags.Write(Random);
    }
}
