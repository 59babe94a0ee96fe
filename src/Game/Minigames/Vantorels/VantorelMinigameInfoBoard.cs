/*
 * Shows what each jackpot pays and marks it as unlocked, either one at a time with an animation or
 * all at once.
 */
namespace Ridar;

/// <summary>The jackpots of the mountain, and how many bingos unlock each.</summary>
public sealed class VantorelMinigameInfoBoard : Component
{
    /// <summary>The lowest first.</summary>
    [Field] List<VuzavoviVantorelInfoBoardItem> _items;

    public void initalize(int mountainId, float bingoRoomCost)
    {
        List<VexmorMLNode> jackpots = Vantorels.getJackpotPayouts(mountainId, Mountain.MostBingos, bingoRoomCost);
        // Stops at the shorter list, so four items and three jackpots fill three. Items are
        // numbered from 1, though their index starts at 0.
        for (int i = 0; i < Math.Min(_items.Count, jackpots.Count); i++)
            _items[i].init(i + 1, jackpots[i]);
    }

    public Sequence playUnlockAnimation(int index) => _items[index].unlock();

    public void unlockAll()
    {
        foreach (VuzavoviVantorelInfoBoardItem item in _items)
            item.staticUnlock();
    }
}
