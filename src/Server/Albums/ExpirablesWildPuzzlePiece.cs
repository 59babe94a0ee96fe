namespace GameServer;

/// <summary>Only for a picture that the player is at.</summary>
sealed class ExpirablesWildPuzzlePiece() : UseJoker(joker: 1)
{
    protected override void Run()
    {
        (string pictures, string column) = Text("puzzleTypeTable") switch
        {
            "bingo_episode_items" => ("bingo_episodes", "episode"),
            "event_puzzle_pieces" => (EventPuzzle.Table, "puzzle_id"),
            _ => throw new Refusal(ReplyCode.Refused, "there are no such pieces"),
        };
        DesignRow piece = Design[Text("puzzleTypeTable")][Int("puzzleTypeId")] ?? throw new Refusal(ReplyCode.Refused, "there is no such piece");
        if (ExchangeTree.Of(pictures, Call)![piece.Int(column)].IsLocked)
            Refuse("the player isn't at that picture");
        Fill(Text("puzzleTypeTable"), piece.Id);
    }
}
