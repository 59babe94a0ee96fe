/*
 * Works out how many bingos a number of extra daubs can bring, and which cells a shot may hit.
 * InReach asks MissingForBingo again and again for the next bingo and adds the returned cells to a
 * list that counts as daubed, so the card itself stays as it is. MissingForBingo chooses its
 * search by the room's bingo type: lines, the whole card, collected letters or paths from the
 * start cells to the goal.
 */
using static Ridar.BingoGameInfo;

namespace Ridar;

public sealed partial class BingoCard
{
    /// <summary>Letters that are still missing, when those are collected that the last shot has daubed.</summary>
    int LettersLeft => DefaultCollect5ItemRequirement - numOfCollectionBingoCardItems - _cellsWithCollectionBingoCardItem.Count(cell =>
        cell.daubed && bingoCardItems.itemMap[cell].Exists(static item => item is BingoCardItems.CardItemCollectionBingo { collected: false }));

    /// <summary>How many bingos a lucky shot with so many daubs can bring.</summary>
    internal int InReach(int daubs)
    {
        int bingos = 0;
        for (List<BingoCardCell> made = []; bingos < bingoGameInfo.maxBingosPerCard && MissingForBingo(made) is { Count: > 0 } missing; bingos++)
        {
            made.AddRange(missing);
            // Leaves before the loop's bingos++, so a bingo that overshoots isn't counted: with 5
            // daubs and missing sets of 2, 2 and 3 cells, made grows to 2, 4 and 7, and the result
            // is 2.
            if (made.Count > daubs)
                break;
        }
        return bingos;
    }

    /// <summary>The fewest cells that complete another pattern; none when daubs can't.</summary>
    /// <param name="made">Cells that count as daubed.</param>
    internal List<BingoCardCell> MissingForBingo(List<BingoCardCell> made)
    {
        switch (bingoGameInfo.bingoTypesAllowed)
        {
            case BingoTypesAllowed.Default:
                // A line with nothing missing is already a bingo or counted in made, and one cell
                // that can't be shot rules out its whole line. MinBy gives null when no line
                // remains, which becomes the empty list.
                return BingoPatterns.Lines.Select(line => line.Select(at => _cellMap[at.Column, at.Row]).Where(IsMissing).ToList())
                    .Where(missing => missing.Count > 0 && missing.TrueForAll(CanBeShot)).MinBy(static missing => missing.Count) ?? [];
            case BingoTypesAllowed.Blackout:
                return _freeCells.FindAll(IsMissing);
            case BingoTypesAllowed.CardItem:
                List<BingoCardCell> letters = _cellsWithCollectionBingoCardItem.FindAll(cell => IsMissing(cell) && CanBeShot(cell));
                // The letters in made are spent: with 3 left and made empty the first 3 open
                // letters are returned, and the next call gets 0 left and ends the count.
                int left = LettersLeft - made.Count;
                return left > 0 && left <= letters.Count ? letters[..left] : [];
            default:
                List<BingoCardCell> way = [];
                return _startCells.TrueForAll(Connect) ? way : [];

                bool Connect(BingoCardCell start)
                {
                    // A search by fewest missing cells. Cells that are daubed or already in way
                    // cost nothing, so a later start shares the path of an earlier one.
                    HashSet<BingoCardCell> seen = [];
                    PriorityQueue<(BingoCardCell At, BingoCardCell[] Missing), int> next = new([((start, []), 0)]);
                    while (next.TryDequeue(out (BingoCardCell At, BingoCardCell[] Missing) path, out _))
                    {
                        if (path.At == goalCell)
                        {
                            way.AddRange(path.Missing);
                            return true;
                        }
                        // A cell can be queued by several neighbours; the entry dequeued first has
                        // the fewest missing cells, so later ones are dropped.
                        if (!seen.Add(path.At))
                            continue;
                        foreach (BingoCardCell near in path.At.adjacentCells)
                            if (!IsMissing(near) || way.Contains(near))
                                next.Enqueue((near, path.Missing), path.Missing.Length);
                            else if (CanBeShot(near))
                                next.Enqueue((near, [.. path.Missing, near]), path.Missing.Length + 1);
                    }
                    return false;
                }
        }

        bool IsMissing(BingoCardCell cell) => !cell.daubed && !made.Contains(cell);
    }

    /// <summary>What a basic or magnet shot can hit.</summary>
    internal IEnumerable<BingoCardCell> shotTargets => takesShots ? _freeCells.Where(cell => isAvailableForFreeDaub(cell, allowInstantBingo: true)) : [];

    bool CanBeShot(BingoCardCell cell) => isAvailableForFreeDaub(cell, allowInstantBingo: false);
}
