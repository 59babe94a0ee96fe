/*
 * When the pick leaves a prize waiting, the digit of that tag enters the known price.
 */
namespace GameServer;

sealed class EventRoomsLunnetReveal() : BoardPick(PrizeBoard.Tags, "tagId")
{
    protected override void Run()
    {
        base.Run();
        if (IsPrizeWaiting)
            new PriceTags(Mine, Design[Board.Cells]).Know(Int("tagId"));
    }
}
