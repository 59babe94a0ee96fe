/*
 * Power-ups that lay items on free cells of the cards. PowerupGenerateItems chooses cells on all
 * cards for all its items and only then places them; its subclasses change just which cells are
 * preferred. PowerupGenerateSingleItem does the same for one item on one card. Both call
 * base.use() only after placing, so a power-up that finds no cell isn't marked as used. Cells are
 * shuffled before the choice, so equally good ones are picked at random.
 */
namespace Ridar;

public sealed partial class BingoPowerups
{
    /// <summary>Puts items on every card.</summary>
    public class PowerupGenerateItems : Powerup
    {
        const int StreakBomb = 34;

        readonly List<int> _itemIds;
        readonly List<BingoCardItems.CardItem> _items = [];

        /// <summary>
        /// A list is cut down to the items available in this round: [3, 8] with only 8 available
        /// becomes [8]. A single id is taken without that check.
        /// </summary>
        public PowerupGenerateItems(BingoPowerups owner, PowerupSlot? slot, TypeRow row) : base(owner, slot, row) =>
            _itemIds = data.GetValueOrDefault("item") is List<object?> several ? several.ConvertAll(Values.Int).FindAll(Info.availableCardItems.Contains) : [Int("item")];

        public IReadOnlyList<BingoCardItems.CardItem> items => _items;

        /// <summary>The cells that the kind would rather use: those where the player gets what lies there.</summary>
        protected virtual IEnumerable<BingoCardCell> getCells(BingoCard card) => card.cellsBallWillBeCalled;

        /// <summary>
        /// A quick count over all cards together: three items need three cells with room, wherever
        /// they are. use still looks for cells for each item.
        /// </summary>
        protected override bool HasPlace => Cards.Sum(card => card.freeCellsCopy.Count(Info.bingoCardItems.hasRoom)) >= _itemIds.Count;

        /// <summary>All cells are chosen before anything is placed, so that a power-up either works or stays.</summary>
        protected override void use()
        {
            List<(int Id, List<BingoCardCell> Cells)> choice = [];
            foreach (int id in _itemIds)
            {
                List<BingoCardCell> cells = [];
                // Cells chosen for earlier items are passed along as taken, since nothing has been
                // placed yet that would show them as occupied.
                foreach (BingoCard card in Cards)
                    cells.AddRange(Choose(card, id, [.. choice.SelectMany(static other => other.Cells)]));
                // Fails only if no card at all has a cell for the item; a single full card is
                // simply passed over.
                if (cells.Count == 0)
                    return;
                choice.Add((id, cells));
            }
            if (choice.Count == 0)
                return;
            // Single-use items are handed over as one group per id, the others cell by cell, where
            // a cell that yields no item is dropped.
            foreach ((int id, List<BingoCardCell> cells) in choice)
                if (Int("single_use") == 1)
                    _items.AddRange(Info.bingoCardItems.addCardItemSingleUse(cells, id));
                else
                    _items.AddRange(cells.Select(cell => Info.bingoCardItems.addCardItem(cell, id)).OfType<BingoCardItems.CardItem>());
            base.use();
        }

        IEnumerable<BingoCardCell> Choose(BingoCard card, int id, HashSet<BingoCardCell> taken)
        {
            int count = Int("items_per_card", 1);
            bool onlyUncalled = id == StreakBomb && Info.bingoGameGrade.getInt("undaubable_streak_bomb") == 1;
            // Preferred cells are listed first and the card's other free cells after them, each
            // group shuffled, so the preference is a wish and not a condition.
            BingoCardCell[] suitable = [.. Shuffled(getCells(card)).Concat(Shuffled(card.freeCellsCopy)).Distinct()
                .Where(cell => !cell.daubed && !taken.Contains(cell) && Info.bingoCardItems.hasRoom(cell) && (!onlyUncalled || !card.willCellBeCalled(cell)))];
            // KeepsPlan only ranks the cells here and rules none out: called cells come first, and
            // among them those that keep the plan. The sort is stable, so ties stay in the
            // shuffled order.
            if (id == StreakBomb)
                return suitable.OrderByDescending(card.willCellBeCalled).ThenByDescending(cell => card.KeepsPlan(id, cell)).Take(count); // a bingo more is paid
            BingoCardCell[] accepted = [.. suitable.Where(cell => card.KeepsPlan(id, cell)).Take(count)];
            // Other items take only cells that keep the card's plan. With a count of 3, two such
            // cells give two items; with none, one suitable cell is used all the same.
            return accepted.Length > 0 ? accepted : suitable.Take(1);
        }
    }

    static List<BingoCardCell> Shuffled(IEnumerable<BingoCardCell> cells)
    {
        // Copied first, because the shuffle works in place and must not reorder the caller's list.
        List<BingoCardCell> shuffled = [.. cells];
        Rng.Shuffle(shuffled);
        return shuffled;
    }

    public sealed class PowerupInstantBingo(BingoPowerups owner, PowerupSlot? slot, TypeRow row) : PowerupGenerateItems(owner, slot, row)
    {
        /// <summary>
        /// The chance is rolled anew for each card and item, so one use can favour called cells on
        /// one card and not on the next.
        /// </summary>
        protected override IEnumerable<BingoCardCell> getCells(BingoCard card) =>
            Rng.Float() < Info.forceInstantBingoChance ? card.cellsBallWillBeCalled :
            Helpers.settingInt("instant_win_ignore_blacklist") == 1 || card.desiredBingoTotal >= 1 ? card.freeCellsCopy : card.cellsCantBeDaubbed;
    }

    public sealed class PowerupStreakBomb(BingoPowerups owner, PowerupSlot? slot, TypeRow row) : PowerupGenerateItems(owner, slot, row)
    {
        /// <summary>
        /// Prefers the same kind of cells that the onlyUncalled filter in Choose demands under this
        /// setting.
        /// </summary>
        protected override IEnumerable<BingoCardCell> getCells(BingoCard card) =>
            Info.bingoGameGrade.getInt("undaubable_streak_bomb") == 1 ? card.cellsCantBeDaubbed : base.getCells(card);
    }

    public sealed class PowerupGenerateItemsChest(BingoPowerups owner, PowerupSlot? slot, TypeRow row) : PowerupGenerateItems(owner, slot, row)
    {
        protected override IEnumerable<BingoCardCell> getCells(BingoCard card)
        {
            if (!Helpers.settingBool("chest_rtp_bucket"))
                return base.getCells(card);
            // With a maximum of 3, none counted yet and one item on four cards, the first three
            // cards prefer daubable cells and the fourth prefers cells that can't be daubed.
            if (Info.numOfPlacedDaubableChests >= Info.maxNumberOfDaubablePowerUpChests)
                return card.cellsCantBeDaubbed;
            // Counted per call, which means once for each card and item id, whatever
            // items_per_card says.
            Info.increaseNumberOfDaubablePowerUpChests();
            return card.cellsCanBeDaubed;
        }
    }

    /// <summary>One item on one of the cards.</summary>
    public class PowerupGenerateSingleItem(BingoPowerups owner, PowerupSlot? slot, TypeRow row) : Powerup(owner, slot, row)
    {
        public BingoCardItems.CardItem? item { get; private set; }

        protected override bool HasPlace => findValidCell(Cards.SelectMany(static card => card.freeCellsCopy)) != null;

        protected virtual IEnumerable<BingoCardCell> getFilteredCells(BingoCard card) => card.freeCellsCopy;

        protected override void use()
        {
            List<BingoCardCell> all = Shuffled(Cards.SelectMany(static card => card.freeCellsCopy));
            // Built once as a set, so that a random choice in getFilteredCells is made once per
            // card and holds for the whole search.
            HashSet<BingoCardCell> preferred = [.. Cards.SelectMany(getFilteredCells)];
            // Tries the preferred cells in shuffled order and then any free cell. The item is null
            // if neither has room or nothing could be added.
            item = (findValidCell(all.Where(preferred.Contains)) ?? findValidCell(all)) is { } cell ? Info.bingoCardItems.addCardItem(cell, Int("item")) : null;
            if (item != null)
                base.use();
            else
                Log.Error("Failed to add item to card. Item was null. This shouldn't happen.");
        }

        BingoCardCell? findValidCell(IEnumerable<BingoCardCell> cells) => cells.FirstOrDefault(cell => !cell.daubed && Info.bingoCardItems.hasRoom(cell));
    }

    public sealed class PowerupGenerateSuperJackpotChest(BingoPowerups owner, PowerupSlot? slot, TypeRow row) : PowerupGenerateSingleItem(owner, slot, row)
    {
        /// <summary>
        /// Each card rolls for itself, so the preferred cells can mix called cells of one card with
        /// uncalled cells of another.
        /// </summary>
        protected override IEnumerable<BingoCardCell> getFilteredCells(BingoCard card) =>
            Rng.Float() < Info.bingoGameGrade.getFloat("super_jackpot_chest_chance") ? card.cellsBallWillBeCalled : card.cellsBallWontBeCalled;
    }
}
