namespace GameServer;

sealed class TeamsInvite : Command
{
    const int AlreadySent = -5;

    protected override void Run()
    {
        Team team = Team.Mine(Call);
        team.Need("can_recruit");
        string who = Text("receiverId");
        if (team.IsFull || team.JoinRule == Team.Closed || team.Members.Find(who) != null || Residents.Player(who, Call) is not { } player ||
            !Team.MayUse(player) || player["payouts_milestones"][1].Int("claims") < team.Data.Main.Int("min_level"))
            Refuse("that player can't be invited");
        if (team.Data["invited"].Find(who) != null)
            Refuse("the player is invited already", AlreadySent);
        team.Data["invited"][who]["time"] = Now;
        Reply["receiver_id"] = who;
    }
}
