/*
 * Sets the level that the search and arriving residents are checked against, once the player's
 * rank allows it.
 */
namespace GameServer;

sealed class AlliancesUpdateMinLevel : Command
{
    protected override void Run()
    {
        Team team = Team.Mine(Call);
        team.Need("edit_min_level");
        // Both ends count: 1 and the highest level in the table are accepted.
        if (Int("minLevel") < 1 || Int("minLevel") > Design["player_levels"].Max(static level => level.Id))
            Refuse("there is no such level");
        team.Data.Main["min_level"] = Int("minLevel");
        team.TellOthers();
    }
}
