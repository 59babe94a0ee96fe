namespace GameServer;

/// <summary>Which pieces of the episode's puzzle lie on the cards of a round.</summary>
static class PuzzlePieces
{
    /// <summary>
    /// By card. Those that will have a bingo are a little likelier to get one, so that more cards help, and the first puzzle
    /// still takes its ten rounds with four. Beside those that the player surely lacks there are any pieces of the puzzle.
    /// </summary>
    public static List<List<int>> Deal(GameObject player, DesignTables design, Random random, IDesignRow room, IDesignRow payouts, IDesignRow odds, List<int> bingos)
    {
        List<List<int>> cards = bingos.ConvertAll(static List<int> (_) => []);
        DesignRow[] all = [.. design["bingo_episode_items"].Where(piece => piece.Int("episode") == room.Int("parent_node"))];
        List<DesignRow> lacking = [.. all.Where(piece => player["bingo_episode_items"][piece.Key].Int("amount") == 0)];
        if (all.Length == 0)
            return cards;
        int count = (int)Functions.run(Values.Text(payouts.Value("puzzle_pieces_available") ?? 0), cards.Count);
        foreach (int card in Enumerable.Range(0, cards.Count).OrderBy(card => bingos[card] == 0 && random.Next(2) == 0).ThenBy(_ => random.Next()).Take(count))
        {
            bool lacks = lacking.Count > 0 && random.NextDouble() < Values.Double(odds.Value("new_piece") ?? 1);
            DesignRow piece = lacks ? lacking[random.Next(lacking.Count)] : all[random.Next(all.Length)];
            lacking.Remove(piece); // two cards don't bring the same one while others are missing
            cards[card].Add(piece.Id);
        }
        return cards;
    }

    /// <summary>One that the player still lacks, and that doesn't lie on the cards, whose pieces are given; null when there is none.</summary>
    public static DesignRow? Hidden(GameObject player, DesignTables design, Random random, IDesignRow room, IReadOnlyList<List<int>> cards)
    {
        DesignRow[] left = [.. design["bingo_episode_items"].Where(piece => piece.Int("episode") == room.Int("parent_node") && player["bingo_episode_items"][piece.Key].Int("amount") == 0 &&
            !cards.Any(card => card.Contains(piece.Id)))];
        return left.Length == 0 ? null : left[random.Next(left.Length)];
    }
}
