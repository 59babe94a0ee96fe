/*
 * Founds a team for a player who has none. The wishes are checked first, then the price is
 * charged, and only then is the team made and filled in, so a wish refused by the checks costs
 * nothing.
 */
namespace GameServer;

sealed class AlliancesCreate : Command
{
    const int NameTaken = -2, NotAllowed = -8;

    protected override void Run()
    {
        // The checks and the team get this same cleaned name, so what is stored is what was
        // checked.
        string name = PlayerTexts.OneLine(Text("name"));
        // Both an empty text and "0" mean that the player has no team.
        if (!Team.MayUse(Me) || Me.Main.Text("alliance") is not ("" or "0"))
            Refuse("teams are not open to the player yet, or they have one");
        // The end of the wait still counts as waiting: founded at 1000 with a wait of 600, the
        // next is possible from 1601.
        if (Me.Personal.Int("alliance_last_created") is > 0 and var last && last + Team.Setting(Call, "alliance_creation_cooldown") >= Now)
            Refuse("the player has founded a team not long ago");
        if (Team.IsTaken(name, Call))
            Refuse("another team is called so", NameTaken);
        TeamTexts.Check(Call, name, Text("description"), Text("news"), NotAllowed);
        // Both ends of the range of join rules are allowed.
        if (Int("joinRules") is < Team.OpenToAll or > Team.Closed || Design["alliance_avatars"][Int("avatarId")] is not { } logo || logo.Int("active") != 1)
            Refuse("there is no such rule or logo");
        Charge(Rule(Design.Setting("alliance_create_cost_ml")?["value"]));

        Team team = Team.Found(Call);
        team.Rename(name);
        Row main = team.Data.Main;
        (main["description"], main["join_rules"], main["image"], main["min_level"]) = (Text("description"), Int("joinRules"), Int("avatarId"), Math.Max(1, Int("minLevel")));
        TeamTexts.SetNews(team, Text("news"), Call);
        // Starts the wait that is checked above.
        Me.Personal["alliance_last_created"] = Now;
        team.Show();
    }
}
