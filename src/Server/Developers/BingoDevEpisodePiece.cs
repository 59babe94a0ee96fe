/*
 * Adds one to the player's count of the puzzle piece that the request names, and refuses ids the
 * design lacks.
 */
namespace GameServer;

/// <summary>Gives developers a piece of a puzzle.</summary>
sealed class BingoDevEpisodePiece : DeveloperCommand
{
    protected override void RunForDeveloper()
    {
        DesignRow piece = Design["bingo_episode_items"][Int("bingoEpisodeItemType")] ?? throw new Refusal(ReplyCode.Refused, "there is no such piece");
        Me["bingo_episode_items"][piece.Id].Add("amount", 1);
    }
}
