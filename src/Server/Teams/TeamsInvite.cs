/*
 * Invites a player to the team, if the caller may recruit and the player can be reached and meets
 * the team's terms. The team's "invited" row keeps the time and, for anybody but a resident, the
 * id of the letter from Write. A later call uses that id to see whether the invitation still
 * stands.
 */
namespace GameServer;

sealed class TeamsInvite : Command
{
    const int AlreadySent = -5;

    /// <summary>The row of "message_templates".</summary>
    const string Invitation = "390000";

    protected override void Run()
    {
        Team team = Team.Mine(Call);
        team.Need("can_recruit");
        string who = Text("receiverId");
        if (team.IsFull || team.JoinRule == Team.Closed || team.Members.Find(who) != null || Residents.Player(who, Call) is not { } player ||
            Mailbox.IsClosed(Me, player) || !Team.MayUse(player) || player["payouts_milestones"][1].Int("claims") < team.Data.Main.Int("min_level"))
            throw new Refusal(ReplyCode.Refused, "that player can't be invited");
        // A resident can't be invited again once there is a row. Another player can, as soon as
        // the letter is gone from their messages.
        if (team.Data["invited"].Find(who) is { } before && (Residents.Find(Design, who) != null || player["messages"].Find(before.Int("letter")) != null))
            Refuse("the player is invited already, and hasn't thrown it away", AlreadySent);
        team.Data["invited"][who]["time"] = Now;
        if (Residents.Find(Design, who) == null)
        {
            team.Data["invited"][who]["letter"] = Values.IntOrZero(Write(team, Get("user", who)).Key);
            team.Tell(who);
            Push.Send(Call, who, Push.Invitation, Me.Main.Text("name"), team.Data.Main.Text("name"));
        }
        Reply["receiver_id"] = who;
    }

    /// <summary>It leads to the team, with the pass code where one is needed to come in.</summary>
    Row Write(Team team, GameObject player)
    {
        Row about = team.Data.Main, letter = Mailbox.Put(player, Mailbox.Invitation, Me.Id, player.Id, Invitation, Now);
        letter["vars"] = Json.Write(new Map { ["name"] = Me.Main.Text("name"), ["team"] = about.Text("name") });
        Map leads = new() { ["id"] = team.Id, ["name"] = about.Text("name"), ["min_level"] = about.Text("min_level"), ["avatar"] = about.Text("image"), ["user_id"] = Me.Id };
        // The pass code goes into the letter only when the team takes nobody without an
        // invitation.
        if (team.JoinRule == Team.InviteOnly)
            leads["passcode"] = team.Data.Personal.Text("passcode");
        letter["metadata"] = Json.Write(leads);
        return letter;
    }
}
