/*
 * Fills the 5 by 5 grid of one card with balls so that the called ones complete the planned
 * patterns and, unless a setting allows it, no others. setupBingos starts afresh, lays out the
 * wanted patterns and blocks the rest; setupRemainingCells then numbers the cells that are left.
 * Only after both can IsAsPlanned check the result and KeepRestOpen bar more cells from free
 * daubs, as they read the finished numbers and marks. The steps share two pools of balls per
 * column, which shrink as cells are numbered, so a ball once taken can't be used again on the
 * card.
 */
using static Ridar.BingoGameInfo;

namespace Ridar;

public sealed partial class BingoGameGenerator
{
    /// <summary>
    /// The numbers of one card. Each wanted bingo gets a pattern whose cells are all called; every other pattern gets a cell that
    /// never is. Cells are (column, row); those that are given from the start have no number.
    /// </summary>
    public sealed partial class BingoCardData(BingoGameGenerator generator, int bingosTotal, IReadOnlyList<TypeRow> puzzlePieces, Map itemsGenerated,
        bool hasPreviewPiece, IReadOnlyList<(int Column, int Row)> startCells, (int Column, int Row)? goalCell)
    {
        /// <summary>Items that make a bingo together, by their ids.</summary>
        static readonly int[] CollectionItems = [28, 26, 33];

        /// <summary>Daubs a row and a column, and wins both.</summary>
        const string CrossingItem = "18";

        /// <summary>
        /// Copies of the generator's balls, refilled by Clear, so that taking from them leaves the
        /// generator's own lists alone.
        /// </summary>
        readonly List<int>[] _ballsInGameByColumn = [[], [], [], [], []], _ballsNotInGameByColumn = [[], [], [], [], []];
        readonly List<int> _bingoTypesToBlock = [];
        readonly List<(int Column, int Row)> _bingoCollectionItemPositions = [];
        readonly List<List<(int Column, int Row)>> _paths = [];
        /// <summary>
        /// A pattern laid out one cell short counts in _laidOut but not in _planned. With two
        /// wanted and both one short, IsAsPlanned expects 2 laid out and 0 complete.
        /// </summary>
        int _wanted, _laidOut, _planned;

        public int bingosTotal { get; } = bingosTotal;
        public IReadOnlyList<TypeRow> puzzlePieces { get; } = puzzlePieces;

        /// <summary>By item id: how many, and where.</summary>
        public Map itemsGenerated { get; } = itemsGenerated;
        public bool hasPreviewPiece { get; } = hasPreviewPiece;
        public IReadOnlyList<(int Column, int Row)> startCells { get; } = startCells;
        /// <summary>
        /// Must be set when the rule is a path: BlockPaths and ReachesGoal read its value
        /// unchecked.
        /// </summary>
        public (int Column, int Row)? goalCell { get; } = goalCell;
        /// <summary>
        /// Indexed by column, then row. 0 means that the cell has no number yet, or is given and
        /// never gets one.
        /// </summary>
        public int[,] cellNums { get; } = new int[5, 5];

        /// <summary>Cells whose ball is never called and that get no free daub either.</summary>
        public bool[,] blacklist { get; } = new bool[5, 5];

        /// <summary>Cells whose ball will be called.</summary>
        public bool[,] whitelist { get; } = new bool[5, 5];
        /// <summary>
        /// Counts only cells numbered for a pattern or a block. Those filled by setupRemainingCells
        /// show up in daubsPlanned, but not here or in daubsSet.
        /// </summary>
        public int numsSet { get; private set; }
        public int daubsSet { get; private set; }

        /// <summary>Cells whose ball will be called.</summary>
        public int daubsPlanned => whitelist.Cast<bool>().Count(static called => called);
        public IReadOnlyList<(int Column, int Row)> bingoCollectionItemPositions => _bingoCollectionItemPositions;

        BingoTypesAllowed Rule => generator._bingoGameInfo.bingoTypesAllowed;

        /// <summary>
        /// Has to come before setupBingos, which reads the paths as the pattern to lay out. Clear
        /// keeps them, so another try uses the same paths.
        /// </summary>
        public void setGeneratedPath(List<(int Column, int Row)> path) => _paths.Add(path);

        /// <summary>
        /// A negative forced type asks for a pattern that misses one cell. The queue is used up as
        /// the types are laid out.
        /// </summary>
        public void setupBingos(Queue<int> forcedTypes, bool luckyShot)
        {
            Clear();
            List<int> possible = Rule switch
            {
                BingoTypesAllowed.Default => [.. Enumerable.Range(0, BingoPatterns.Blackout)],
                BingoTypesAllowed.Blackout => [BingoPatterns.Blackout],
                BingoTypesAllowed.CardItem => [BingoPatterns.Collection],
                _ => [BingoPatterns.Path],
            };
            // Every type counts as one to block until it has been laid out.
            _bingoTypesToBlock.AddRange(possible);

            bool oneShort = false;
            _wanted = Math.Min(bingosTotal, possible.Count);
            // The crossing item wins a column and a row at once, so both are forced through one
            // random cell: column 3, row 1 gives the types FirstColumn + 3 and 1.
            if (_wanted > 1 && forcedTypes.Count == 0 && itemsGenerated.ContainsKey(CrossingItem) && RandomCells()[0] is var (column, row))
                forcedTypes = new([BingoPatterns.FirstColumn + column, row]);
            while (_laidOut < _wanted && (forcedTypes.Count > 0 || possible.Count > 0))
            {
                int type = forcedTypes.Count > 0 ? forcedTypes.Dequeue() : Rng.Pick(possible);
                // Stays set once a negative type has come, so the patterns after it are laid out
                // one short as well.
                oneShort |= type < 0;
                type = Math.Abs(type);
                possible.Remove(type);
                (int Column, int Row)[] cells = [.. Pattern(type).Where(cell => !IsGiven(cell))];
                // Cells that already have a number need no new ball. A whole column on an empty
                // card needs five called balls from one pool, a row only one from each.
                if (cells.GroupBy(static cell => cell.Column).Any(column => column.Count(cell => NumberAt(cell) == 0) > _ballsInGameByColumn[column.Key].Count))
                {
                    foreach (int empty in cells.Select(static cell => cell.Column).Distinct().Where(at => _ballsInGameByColumn[at].Count == 0))
                        Helpers.Log($"GAME GENERATION: NO BINGO FOUND, NO DAUBS IN COLUMN {empty}");
                    continue; // too few called balls in a column: another pattern then, and this one is blocked like the rest
                }
                _bingoTypesToBlock.Remove(type);
                // No index equals -1, so then each cell gets a called ball. A cell shared with an
                // earlier pattern keeps the number it has.
                int missing = oneShort ? Rng.Int(0, cells.Length) : -1;
                for (int i = 0; i < cells.Length; i++)
                    if (i == missing)
                        setCellBlacklisted(cells[i]);
                    else
                        setCellDaubed(cells[i]);
                _laidOut++;
                _planned += oneShort ? 0 : 1;
            }
            // Without this step chance may complete more patterns than planned; IsAsPlanned
            // accepts that only when BlocksOthers is off.
            if (oneShort || bingosTotal == 0 || BlocksOthers)
                setupBlacklist(luckyShot);
        }

        static bool BlocksOthers => Helpers.settingInt("blacklist_extra_bingos", 1) == 1;

        void Clear()
        {
            Array.Clear(cellNums);
            Array.Clear(blacklist);
            Array.Clear(whitelist);
            numsSet = daubsSet = _laidOut = _planned = 0;
            _bingoTypesToBlock.Clear();
            _bingoCollectionItemPositions.Clear();
            Sort(generator._ballsWillBeCalled, _ballsInGameByColumn);
            Sort(generator._ballsWontBeCalled, _ballsNotInGameByColumn);

            static void Sort(List<int> balls, List<int>[] byColumn)
            {
                foreach (List<int> column in byColumn)
                    column.Clear();
                // Each column owns 15 balls: 1 to 15 go to column 0, 16 to column 1, and 75 to
                // column 4, as 74 / 15 is 4.
                foreach (int ball in balls)
                    byColumn[(ball - 1) / 15].Add(ball);
                // Take removes from the end, so the shuffle is what makes the numbers random.
                foreach (List<int> column in byColumn)
                    Rng.Shuffle(column);
            }
        }

        /// <summary>
        /// Not a mere lookup: for a collection it draws the item positions and blacklists the
        /// surplus ones, so it must run once per layout.
        /// </summary>
        IEnumerable<(int Column, int Row)> Pattern(int type)
        {
            switch (type)
            {
                case < BingoPatterns.Blackout: return BingoPatterns.Lines[type];
                case BingoPatterns.Blackout: return BingoPatterns.All;
                // Each path's first cell is left out. Paths may share cells, and a duplicate would
                // count twice when the balls per column are checked.
                case BingoPatterns.Path: return _paths.SelectMany(static path => path.Skip(1)).Distinct();
                case BingoPatterns.Collection:
                    _bingoCollectionItemPositions.AddRange(RandomCells().Take(CollectionCount()));
                    foreach ((int Column, int Row) beyond in _bingoCollectionItemPositions.Skip(DefaultCollect5ItemRequirement))
                        setCellBlacklisted(beyond);
                    return [.. _bingoCollectionItemPositions.Take(DefaultCollect5ItemRequirement)];
                default: return [];
            }
        }

        void setupBlacklist(bool luckyShot)
        {
            while (_bingoTypesToBlock.Count > 0)
            {
                // The type is removed before it is blocked, so the loop ends even when no cell can
                // be found for it. Such a gap is left for IsAsPlanned to find.
                int type = Rng.Pick(_bingoTypesToBlock);
                _bingoTypesToBlock.Remove(type);
                switch (type)
                {
                    case BingoPatterns.Blackout: BlockBlackout(luckyShot); break;
                    case BingoPatterns.Collection: BlockCollection(luckyShot); break;
                    case BingoPatterns.Path: BlockPaths(luckyShot); break;
                    default:
                        (int, int)[] free = [.. BingoPatterns.Lines[type].Where(cell => IsFree(cell) && _ballsNotInGameByColumn[cell.Column].Count > 0)];
                        if (free.Length > 0)
                            setCellBlacklisted(Rng.Pick(free));
                        break;
                }
            }
        }

        void BlockBlackout(bool luckyShot)
        {
            int blocked = luckyShot && Helpers.settingListInt("blackout_lucky_shot_blocked_daubs_range") is [var least, var most] ? Rng.Int(least, most + 1) : 1;
            // numsSet grows only when a cell really gets an uncalled ball, so a cell in a column
            // without any is passed over and the next one is tried.
            foreach ((int Column, int Row) cell in RandomCells().TakeWhile(_ => numsSet < Math.Max(1, blocked))) // some columns have too few balls left
                setCellBlacklisted(cell);
        }

        void BlockCollection(bool luckyShot)
        {
            // One item fewer than the requirement may be called; all from there on get uncalled
            // balls. A lucky shot gives the first ones called balls, which leaves the card just
            // short.
            _bingoCollectionItemPositions.AddRange(RandomCells().Take(CollectionCount()));
            for (int i = 0; i < _bingoCollectionItemPositions.Count; i++)
                if (i >= DefaultCollect5ItemRequirement - 1)
                    setCellBlacklisted(_bingoCollectionItemPositions[i]);
                else if (luckyShot)
                    setCellDaubed(_bingoCollectionItemPositions[i]);
        }

        /// <summary>Puts a wall of uncalled cells between the start cells and the goal.</summary>
        void BlockPaths(bool luckyShot)
        {
            // Steps go only sideways, up or down, so a diagonal wall holds: with near 0, case 4
            // bars (2,0), (1,1) and (0,2) and shuts in the corner (0,0). Cutting off one start is
            // enough, since Complete wants all of them to reach the goal.
            int near = startCells[0].Row, far = 4 - near; // the first start cell lies in column 0, the second across from it
            (int, int)[] wall = Rng.Int(0, 10) switch
            {
                0 => [(1, near), (0, near == 0 ? 1 : 3)],
                1 => [(3, far), (4, far == 0 ? 1 : 3)],
                2 => Column(Rng.Int(0, 2) == 1 ? 3 : 1),
                3 => Row(Rng.Int(0, 2) == 1 ? 3 : 1),
                4 => [(2, near), (1, near == 0 ? 1 : 3), (0, 2)],
                5 => [(2, far), (3, far == 0 ? 1 : 3), (4, 2)],
                6 => [(2, 0), (2, 1), (2, 3), (2, 4), (1, 2)],
                7 => [(2, 0), (2, 1), (2, 3), (2, 4), (3, 2)],
                8 => [(0, 2), (1, 2), (3, 2), (4, 2), (2, 1)],
                _ => [(0, 2), (1, 2), (3, 2), (4, 2), (2, 3)],
            };
            foreach ((int, int) cell in wall)
                if (IsFree(cell))
                    setCellBlacklisted(cell);
            if (!luckyShot)
                return;
            // The wall is already numbered, so these paths get called balls everywhere but where
            // they cross it.
            foreach ((int Column, int Row) start in startCells)
                foreach ((int Column, int Row) cell in generator.generateRandomPath(start, goalCell!.Value, startCells) ?? [])
                    if (IsFree(cell))
                        setCellDaubed(cell);

            static (int, int)[] Column(int column) => [(column, 0), (column, 1), (column, 2), (column, 3), (column, 4)];
            static (int, int)[] Row(int row) => [(0, row), (1, row), (2, row), (3, row), (4, row)];
        }

        /// <summary>Numbers for the rest: the daubs that the round should still give, otherwise balls that aren't called.</summary>
        public void setupRemainingCells(int extraDaubs)
        {
            List<(int Column, int Row)> free = [.. RandomCells().Where(IsFree)];
            foreach ((int Column, int Row) cell in free)
            {
                List<int> called = _ballsInGameByColumn[cell.Column], uncalled = _ballsNotInGameByColumn[cell.Column];
                // A column without uncalled balls has to give a called one even when no daubs are
                // due, so extraDaubs can fall below 0. If both pools were empty, Take would throw.
                bool daub = called.Count > 0 && (extraDaubs > 0 || uncalled.Count == 0);
                List<int> balls = daub ? called : uncalled;
                cellNums[cell.Column, cell.Row] = Take(balls);
                whitelist[cell.Column, cell.Row] = daub;
                extraDaubs -= daub ? 1 : 0;
            }
        }

        /// <summary>Whether the called balls complete just the patterns that they should.</summary>
        internal bool IsAsPlanned() => _laidOut == _wanted && (Complete(IsCalled) is var complete && complete == _planned || complete > _planned && !BlocksOthers);

        /// <summary>Bars cells until free daubs complete no other pattern; false when these numbers don't allow it.</summary>
        internal bool KeepRestOpen()
        {
            if (!BlocksOthers)
                return true;
            // Treats each cell that isn't barred as daubed. These rules have one pattern, so this
            // fails only if free daubs could complete it and the called balls don't: 1 against 0.
            if (Rule != BingoTypesAllowed.Default)
                return Complete(cell => !blacklist[cell.Column, cell.Row]) <= Complete(IsCalled);
            foreach ((int Column, int Row)[] line in BingoPatterns.Lines)
            {
                (int Column, int Row)[] open = [.. line.Where(cell => !IsCalled(cell) && !generator.ballsOfItems.Contains(NumberAt(cell)))];
                // Nothing to bar if the line has no open cell, and nothing more to do if one is
                // barred. Marks set for earlier lines count here, so one cell can close several
                // crossing lines.
                if (open.Length == 0 || Array.Exists(open, cell => blacklist[cell.Column, cell.Row]))
                    continue;
                (int column, int row) = Rng.Pick(open);
                blacklist[column, row] = true;
            }
            return true;
        }

        /// <summary>
        /// Counts finished lines under the default rule; the other rules give 0 or 1. The caller
        /// decides what counts as daubed: called cells, or all that aren't barred.
        /// </summary>
        int Complete(Func<(int Column, int Row), bool> isDaubed) => Rule switch
        {
            BingoTypesAllowed.Default => BingoPatterns.Lines.Count(line => line.All(isDaubed)),
            BingoTypesAllowed.Blackout => BingoPatterns.All.All(isDaubed) ? 1 : 0,
            BingoTypesAllowed.CardItem => _bingoCollectionItemPositions.Count(isDaubed) >= DefaultCollect5ItemRequirement ? 1 : 0,
            _ => startCells.All(start => ReachesGoal(start, isDaubed)) ? 1 : 0,
        };

        /// <summary>
        /// Searches breadth first from the start, which needs no daub itself, while the goal does
        /// unless it is the start. seen keeps a cell from being queued twice, so the search ends.
        /// </summary>
        bool ReachesGoal((int Column, int Row) start, Func<(int Column, int Row), bool> isDaubed)
        {
            HashSet<(int Column, int Row)> seen = [start];
            Queue<(int Column, int Row)> next = new(seen);
            while (next.TryDequeue(out (int Column, int Row) at))
                foreach ((int Column, int Row) near in (ReadOnlySpan<(int, int)>)
                         [(at.Column - 1, at.Row), (at.Column + 1, at.Row), (at.Column, at.Row - 1), (at.Column, at.Row + 1)])
                    if (near is { Column: >= 0 and < 5, Row: >= 0 and < 5 } && isDaubed(near) && seen.Add(near))
                        next.Enqueue(near);
            return seen.Contains(goalCell!.Value);
        }

        bool IsGiven((int Column, int Row) cell) => cell == (2, 2) && !generator._bingoGameInfo.UsesCentre || startCells.Contains(cell);

        /// <summary>
        /// Given cells count as daubed, so a line through a given centre needs only four called
        /// balls.
        /// </summary>
        bool IsCalled((int Column, int Row) cell) => whitelist[cell.Column, cell.Row] || IsGiven(cell);

        bool IsFree((int Column, int Row) cell) => NumberAt(cell) == 0 && !IsGiven(cell);

        int NumberAt((int Column, int Row) cell) => cellNums[cell.Column, cell.Row];

        (int Column, int Row)[] RandomCells()
        {
            (int Column, int Row)[] cells = [.. BingoPatterns.All.Where(cell => !IsGiven(cell))];
            Rng.Shuffle(cells);
            return cells;
        }

        /// <summary>
        /// The amount of the item on the card decides; the default applies when there is no such
        /// item, which getGeneratedItemID reports as 0.
        /// </summary>
        int CollectionCount() => getGeneratedItemID() is not 0 and var id && itemsGenerated[Values.Text(id)] is Map item
            ? Values.IntOrZero(item.GetValueOrDefault("amount")) : DefaultCollect5ItemRequirement;

        /// <summary>
        /// The order of CollectionItems decides when a card has several: with 26 and 33 it returns
        /// 26.
        /// </summary>
        public int getGeneratedItemID() => Array.Find(CollectionItems, id => itemsGenerated.ContainsKey(Values.Text(id)));

        /// <summary>
        /// Leaves the cell as it is when the column has no called ball left or the cell has a
        /// number; the caller isn't told.
        /// </summary>
        void setCellDaubed((int Column, int Row) cell)
        {
            if (_ballsInGameByColumn[cell.Column].Count == 0)
                return;
            if (NumberAt(cell) != 0)
            {
                Note("You are trying to daub a cell that is already daubed.", cell);
                return;
            }
            Set(cell, _ballsInGameByColumn[cell.Column], whitelist);
            Note("Daubed cell", cell);
            daubsSet++;
        }

        void setCellBlacklisted((int Column, int Row) cell)
        {
            if (NumberAt(cell) != 0)
            {
                Note("You are trying to black list a cell that is already blacklisted.", cell);
                return;
            }
            if (_ballsNotInGameByColumn[cell.Column].Count == 0)
                return;
            Set(cell, _ballsNotInGameByColumn[cell.Column], blacklist);
            Note("Blacklisted cell", cell);
            // One uncalled cell spoils each line through it, so those lines need no cell of their
            // own.
            foreach (int blocked in BingoPatterns.Through(cell.Column, cell.Row))
                _bingoTypesToBlock.Remove(blocked);
        }

        void Note(string what, (int Column, int Row) cell)
        {
            if (Helpers.IsVerbose)
                Helpers.Log($"{what} {cell.Column} {cell.Row} with ball {NumberAt(cell)}", Constants.LogCategories.BingoCardGeneration);
        }

        void Set((int Column, int Row) cell, List<int> balls, bool[,] mark)
        {
            cellNums[cell.Column, cell.Row] = Take(balls);
            mark[cell.Column, cell.Row] = true;
            numsSet++;
        }

        /// <summary>
        /// The list must not be empty. Taking the last ball spares moving the others.
        /// </summary>
        static int Take(List<int> balls)
        {
            int ball = balls[^1];
            balls.RemoveAt(balls.Count - 1);
            return ball;
        }
    }
}
