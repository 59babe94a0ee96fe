/*
 * Follows the board's reset with newly shuffled tags and a known price of zeros.
 */
namespace GameServer;

sealed class EventRoomsLunnetReset() : BoardReset(PrizeBoard.Tags)
{
    protected override void Run()
    {
        base.Run();
        new PriceTags(Mine, Design[Board.Cells]).Write(Random);
    }
}
