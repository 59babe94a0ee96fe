namespace Ridar;

public sealed partial class BingoGameGenerator
{
    readonly HashSet<int> _ballsOfItems = [];

    /// <summary>The balls that are called beyond the end, when the player has collected an item that brings more.</summary>
    public IReadOnlySet<int> ballsOfItems => _ballsOfItems;

    /// <summary>Puts those balls next that win what the server decided, and nothing else; false when these cards have none.</summary>
    bool PlanMoreBalls()
    {
        const int tries = 20;
        _ballsOfItems.Clear();
        string item = Values.Text(BingoCardItems.CardItemMoreBalls.Item);
        int count = BingoCardItems.CardItemMoreBalls.Balls * _bingoCardData.Sum(card =>
            card.itemsGenerated.GetValueOrDefault(item) is Map items ? Values.IntOrZero(items.GetValueOrDefault("amount")) : 0);
        if (count == 0 || !EndsByBalls)
            return true;
        int[] rest = [.. _ballNumbers.Skip(ballsCalledBeforeGameEnd)];
        for (int i = 0; i < tries; i++)
        {
            HashSet<int> next = [];
            foreach (BingoCardData card in _bingoCardData)
                card.WinWith(next);
            Rng.Shuffle(rest);
            foreach (int ball in rest)
                if (next.Count < count && next.Add(ball) && _bingoCardData.Exists(card => card.Wins(next) > card.BingosOfMoreBalls))
                    next.Remove(ball);
            if (next.Count != count || _bingoCardData.Exists(card => card.Wins(next) != card.BingosOfMoreBalls))
                continue;
            _ballsOfItems.UnionWith(next);
            _ballNumbers = [.. _ballsWillBeCalled, .. rest.OrderByDescending(next.Contains)];
            return true;
        }
        return false;
    }

    public sealed partial class BingoCardData
    {
        /// <summary>What the balls win that come after the last one.</summary>
        public int BingosOfMoreBalls { get; init; }

        /// <summary>How many more bingos there are when those balls are called, too.</summary>
        internal int Wins(HashSet<int> more) => Complete(cell => IsCalled(cell) || more.Contains(NumberAt(cell))) - Complete(IsCalled);

        /// <summary>Adds balls that complete lines, until there are enough of them.</summary>
        internal void WinWith(HashSet<int> more)
        {
            for (int i = 0; i < BingosOfMoreBalls && Wins(more) < BingosOfMoreBalls; i++)
            {
                (int Column, int Row)[][] open = [.. BingoPatterns.Lines
                    .Select(line => line.Where(cell => !IsCalled(cell) && !more.Contains(NumberAt(cell))).ToArray()).Where(static missing => missing.Length > 0)];
                Rng.Shuffle(open);
                more.UnionWith(open.MinBy(static missing => missing.Length)?.Select(NumberAt) ?? []);
            }
        }
    }
}
