/*
 * Raises currency 2 by 400, opens the level-up window that the key names, then yields once after
 * one second and again four seconds later.
 */
namespace GameTests;

static class LevelStops
{
    [Stop("modal_level_up")]
    [Stop("modal_player_level_up")]
    static IEnumerable<string> Reached(Play play, string key)
    {
        Give.Cell(play, "currencies", 2, "amount", Game.Me!.getRowSet("currencies").getOrCreate(2).getInt("amount") + 400);
        if (key == "modal_level_up")
            ModalLevelUp.Make();
        else
            ModalPlayerLevelUp.Make();
        play.Host.Run(1);
        yield return "badge";
        play.Host.Run(4);
        yield return "rewards";
    }
}
