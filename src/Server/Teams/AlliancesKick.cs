/*
 * Takes another member out of the player's own team, provided that member's rank is not above the
 * player's "can_demote_at".
 */
namespace GameServer;

sealed class AlliancesKick : Command
{
    protected override void Run()
    {
        Team team = Team.Mine(Call);
        string who = Text("userid");
        if (who == Me.Id || team.Members.Find(who) is not { } member || member.Int("rank") > team.Right(Me.Id, "can_demote_at"))
            Refuse("the player's rank doesn't allow it, or there is no such member");
        team.Leave(Get("user", who));
    }
}
