/*
 * Brings the game to three bingo screens, each under the name in its Stop attribute. Room and
 * LastShots get there by playing through a RoomPlayer, while Tokens writes the cells first and
 * then makes its window directly.
 */
namespace GameTests;

static class BingoStops
{
    [Stop("modal_bingo")]
    static IEnumerable<string> Room(Play play)
    {
        Give.Cell(play, "stats", "games_completed", "c", 3); // for the choice to have power-ups used by themselves
        foreach (int cards in (int[])[1, 2, 4])
        {
            var player = new RoomPlayer(play);
            player.Enter(1, cards);
            player.PlayFor(25);
            // The method waits here until the next stop is asked for, so the room stays open
            // meanwhile and the lobby is loaded only afterwards.
            yield return $"{cards}";
            Game.loadContext(Constants.Contexts.Lobby);
            play.ToLobby("the room");
        }
    }

    [Stop("modal_additional_daubs")]
    static void LastShots(Play play)
    {
        var player = new RoomPlayer(play);
        player.Enter(1, 2);
        LuckyShotTests.GoToTheLastBall(player);
    }

    [Stop("modal_lucky_shot_milestone_post_game")]
    static void Tokens(Play play)
    {
        Give.Cell(play, "payouts_milestones", Constants.PayoutsMilestones.LuckyShotMilestone, "end_time", ServerTime.Now + 99999);
        Give.Cell(play, "payouts_milestones", Constants.PayoutsMilestones.LuckyShotMilestone, "shots", 7);
        Give.Cell(play, "stats", "lucky_shot_used", "c", 1);
        ModalLuckyShotMilestonePostGame.Make();
    }
}
