/*
 * Lowers idle members of the player's team by one rank and then has the ranks filled again.
 */
namespace GameServer;

sealed class AlliancesIdleDemote : Command
{
    protected override void Run()
    {
        Team team = Team.Mine(Call);
        // Who has no rank below in the design stays. The list is complete before the first rank
        // changes, so nobody is judged by ranks already altered.
        foreach (Row member in team.Members.Where(member => team.IsIdle(member, "idle_demote") && Design["alliance_ranks"][member.Int("rank") - 1] != null).ToList())
            team.SetRank(member, member.Int("rank") - 1);
        team.FillRanks();
    }
}
