/*
 * Puts the server's items on concrete cells, card by card, after the layout is final. Items with
 * given places (listed positions, start cells, collection positions) go first; the others wait in
 * a list and draw from what is left. The local functions share one shuffled pool of available
 * cells, which shrinks with each item that fills its cell, so the fixed items have to come before
 * the drawn ones.
 */
namespace Ridar;

public sealed partial class BingoGameGenerator
{
    const int DiceItem = 37;

    /// <summary>Puts the items that the server listed on their cells; where an item lies decides whether it can be collected.</summary>
    void PlaceItems()
    {
        foreach ((BingoCard card, BingoCardData data) in Get<BingoCards>()!.bingoCards.Zip(_bingoCardData))
        {
            List<BingoCardCell> called = Shuffled(card.cellsBallWillBeCalled), daubable = Shuffled(card.cellsCanBeDaubed);
            List<BingoCardCell> available = Shuffled(card.freeCellsCopy), uncalled = Shuffled(card.cellsBallWontBeCalled);
            List<BingoCardCell> barred = [.. card.cellsCantBeDaubbed];
            List<(int Id, Map Item)> rest = [];

            foreach ((string key, object? value) in data.itemsGenerated)
            {
                int id = Values.Int(key);
                var item = (Map)value!;
                bool collection = id is 26 or 28 or 33;
                if (!item.ContainsKey("cell_positions") && id != DiceItem && !collection)
                {
                    rest.Add((id, item));
                    continue;
                }
                // Positions are pairs of column and row. Where the amount exceeds the places, the
                // surplus takes the first available cell: an amount of 3 with two places sends the
                // third item to the pool.
                IReadOnlyList<BingoCardCell> places = id == DiceItem ? card.startCells :
                    collection ? [.. data.bingoCollectionItemPositions.Select(at => card.cellMap[at.Column, at.Row])] :
                    [.. (item["cell_positions"] as List<object?> ?? []).OfType<List<object?>>().Select(at => card.cellMap[Values.Int(at[0]), Values.Int(at[1])])];
                for (int i = 0; i < Amount(item); i++)
                    Place(i < places.Count ? places[i] : available.FirstOrDefault(), id, !collection);
            }
            foreach ((int id, Map item) in rest.OrderByDescending(static item => item.Id is 14 or 18)) // few cells are fit for what daubs others
            {
                // Capped by the amount: 3 items with 5 forced give three forced and none by type,
                // while 1 forced leaves two for the loop by type.
                int left = Amount(item), forced = Math.Min(left, Values.IntOrZero(item.GetValueOrDefault("forced")));
                for (int i = 0; i < forced; i++)
                    Place(Next(called, id) ?? Next(daubable, id) ?? First(id), id, true);
                List<BingoCardCell> kind = item.GetValueOrDefault("type") switch { "target" => uncalled, "maximum" => barred, _ => [] };
                for (left -= forced; left > 0; left--)
                    Place(Next(kind, id) ?? First(id), id, true);
            }

            BingoCardCell? Next(List<BingoCardCell> cells, int id)
            {
                // A cell that would break the plan for this item stays in the list, since another
                // item may still fit there.
                BingoCardCell? cell = cells.Find(cell => available.Contains(cell) && card.KeepsPlan(id, cell));
                if (cell != null)
                    cells.Remove(cell);
                return cell;
            }

            // The plan gives way only when no available cell keeps it; then a cell that can't be
            // daubed is preferred over any other.
            BingoCardCell? First(int id) => available.Find(cell => card.KeepsPlan(id, cell)) ?? barred.Find(available.Contains) ?? available.FirstOrDefault();

            void Place(BingoCardCell? cell, int id, bool fills)
            {
                if (cell == null)
                {
                    Log.Error($"There is no cell left on a card for item {id}.");
                    return;
                }
                Get<BingoCardItems>()!.addCardItem(cell, id);
                if (fills)
                    available.Remove(cell);
            }
        }

        static int Amount(Map item) => Values.IntOrZero(item.GetValueOrDefault("amount"));
    }

    static List<BingoCardCell> Shuffled(IEnumerable<BingoCardCell> cells)
    {
        List<BingoCardCell> shuffled = [.. cells];
        Rng.Shuffle(shuffled);
        return shuffled;
    }
}
