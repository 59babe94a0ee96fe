namespace GameServer;

/// <summary>Gives developers a piece of a puzzle.</summary>
sealed class BingoDevEpisodePiece : Command
{
    protected override void Run()
    {
        if (!IsDeveloper)
            Refuse("only developers get pieces for nothing");
        DesignRow piece = Design["bingo_episode_items"][Int("bingoEpisodeItemType")] ?? throw new Refusal(ReplyCode.Refused, "there is no such piece");
        Me["bingo_episode_items"][piece.Id].Add("amount", 1);
    }
}
