/*
 * Spends a joker of type 1 on a puzzle piece, after checking that its table, the piece and its
 * picture are valid for the player.
 */
namespace GameServer;

/// <summary>Only for a picture that the player is at.</summary>
sealed class ExpirablesWildPuzzlePiece() : UseJoker(joker: 1)
{
    protected override void Run()
    {
        // The client's table name decides which table holds the pictures and which column of a
        // piece points to its picture; a name that matches neither kind is refused before it is
        // used for a lookup.
        string table = Text("puzzleTypeTable");
        (string pictures, string column) = table == RoomPuzzle.EpisodePieces ? ("bingo_episodes", "episode")
            : Design["puzzle_group_exchange_map"].Any(map => map.Text("puzzle_piece_type_table") == table) ? (EventPuzzle.Table, "puzzle_id")
            : throw new Refusal(ReplyCode.Refused, "there are no such pieces");
        DesignRow piece = Design[table][Int("puzzleTypeId")] ?? throw new Refusal(ReplyCode.Refused, "there is no such piece");
        if (ExchangeTree.Of(pictures, Call)![piece.Int(column)].IsLocked)
            Refuse("the player isn't at that picture");
        Fill(table, piece.Id);
    }
}
