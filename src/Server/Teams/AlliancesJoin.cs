/*
 * Takes the player into a team, out of the old one if need be. The checks go from the team's
 * existence to the player's level, and the first that fails decides the code of the refusal.
 */
namespace GameServer;

sealed class AlliancesJoin : Command
{
    const int Gone = -8, LevelTooLow = -7, Full = -6, IsClosed = -5, NeedsInvitation = -4;

    protected override void Run()
    {
        Team team = Team.Find(Text("allianceId"), Call) ?? throw new Refusal(Gone, "there is no such team, or not any more");
        if (!Team.MayUse(Me) || team.Members.Find(Me.Id) != null)
            Refuse("teams are not open to the player yet, or they are in it already");
        if (team.JoinRule == Team.Closed)
            Refuse("the team is closed", IsClosed);
        // Either is enough: a row among the invited or the right passcode.
        if (team.JoinRule == Team.InviteOnly && team.Data["invited"].Find(Me.Id) == null && !team.IsOpenedBy(Text("passcode")))
            Refuse("only who is invited may come in", NeedsInvitation);
        if (team.IsFull)
            Refuse("the team is full", Full);
        // The level is the number of claims in row 1 of "payouts_milestones".
        if (Me["payouts_milestones"][1].Int("claims") < team.Data.Main.Int("min_level"))
            Refuse("the player's level is too low", LevelTooLow);
        // The old team is left only after all the checks, so a refused player keeps it. Without an
        // old team nothing happens here.
        Team.Find(Me.Main.Text("alliance"), Call)?.Leave(Me);
        team.Add(Me);
        // The player is a member by now, so the news and what is shown afterwards are about a team
        // that includes them.
        team.Announce("alliance_chat_member_join", Me.Id, words: Me.Main.Text("name"));
        team.TellOthers();
        team.Show();
    }
}
