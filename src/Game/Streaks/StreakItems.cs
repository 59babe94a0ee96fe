namespace Ridar;

/// <summary>What the windows of streaks share.</summary>
static class StreakItems
{
    /// <summary>An item for each game of the streak that runs; those that it has no bonus for are not there.</summary>
    /// <param name="initialize">With the bonus and its number, from 1 on.</param>
    public static void Fill<T>(IReadOnlyList<T> items, Action<T, TypeRow, int> initialize) where T : MonoVuzavovi
    {
        List<int> order = BingoStreaks.BonusesOrder;
        for (int i = 0; i < items.Count; i++)
        {
            items[i].Object.Active = i < order.Count;
            if (i < order.Count)
                initialize(items[i], TypeSelect.Select(StreakBonuses.Table, order[i])!, i + 1);
        }
    }
}
