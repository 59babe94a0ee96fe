namespace GameServer;

/// <summary>The picture that the rounds of a room bring pieces of: an episode's, or the one that the player is at in an event.</summary>
sealed class RoomPuzzle
{
    public const string EpisodePieces = "bingo_episode_items";

    readonly Call _call;
    readonly DesignRow[] _pieces;

    RoomPuzzle(Call call, ExchangeNode picture, string table, string column) =>
        (_call, Picture, Table, _pieces) = (call, picture, table, [.. call.Design[table].Where(piece => piece.Int(column) == picture.Row.Id)]);

    /// <summary>Of the pieces, and of the player's rows of them.</summary>
    public string Table { get; }
    public ExchangeNode Picture { get; }

    /// <summary>Null for an event without pictures, and for a picture that was paid for.</summary>
    public static RoomPuzzle? Of(ExchangeNode room, Call call) =>
        room.Set != RoundCost.EventRoomSet ? room.parent!.claimed ? null : new(call, room.parent, TableOf(room, call), "episode") :
        EventPuzzle.Current(room.parent!, call) is { } picture ? new(call, picture, TableOf(room, call), "puzzle_id") : null;

    /// <summary>The table of the pieces that rounds in that room bring.</summary>
    public static string TableOf(ExchangeNode room, Call call) => room.Set == RoundCost.EventRoomSet ? EventPuzzle.PiecesOf(room.parent!, call) : EpisodePieces;

    int Owned(DesignRow piece) => _call.Me[Table][piece.Key].Int("amount");

    /// <summary>
    /// What lies on the cards of a round. Those that will have a bingo are a little likelier to get a piece, so that more cards
    /// help, and the first puzzle still takes its ten rounds with four. The last piece is as easily found as the first.
    /// </summary>
    public List<List<int>> Deal(IDesignRow payouts, List<int> bingos)
    {
        Random random = _call.World.Random;
        List<List<int>> cards = bingos.ConvertAll(static List<int> (_) => []);
        List<DesignRow> lacking = [.. _pieces.Where(piece => Owned(piece) == 0)], owned = [.. _pieces.Except(lacking)];
        if (_pieces.Length == 0)
            return cards;
        int count = (int)Functions.run(Values.Text(payouts.Value("puzzle_pieces_available") ?? 0), cards.Count);
        foreach (int card in Enumerable.Range(0, cards.Count).OrderBy(card => bingos[card] == 0 && random.Next(2) == 0).ThenBy(_ => random.Next()).Take(count))
        {
            bool lacks = lacking.Count > 0 && (owned.Count == 0 || random.NextDouble() < Values.Double(Picture.Row.Value("new_piece")));
            IReadOnlyList<DesignRow> among = lacks ? lacking : owned.Count > 0 ? owned : _pieces;
            DesignRow piece = among[random.Next(among.Count)];
            lacking.Remove(piece); // two cards don't bring the same one while others are missing
            cards[card].Add(piece.Id);
        }
        return cards;
    }

    /// <summary>One that the player still lacks, and that doesn't lie on the cards; null when there is none.</summary>
    public DesignRow? Hidden(List<List<int>> onCards)
    {
        DesignRow[] left = [.. _pieces.Where(piece => Owned(piece) == 0 && !onCards.Exists(card => card.Contains(piece.Id)))];
        return left.Length == 0 ? null : left[_call.World.Random.Next(left.Length)];
    }
}
