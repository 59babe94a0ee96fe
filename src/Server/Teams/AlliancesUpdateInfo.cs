namespace GameServer;

/// <summary>Changes what the player's rank may change. The game always sends everything.</summary>
sealed class AlliancesUpdateInfo : Command
{
    const int NotAllowed = -5, NameTaken = -6;

    protected override void Run()
    {
        Team team = Team.Mine(Call);
        Row main = team.Data.Main;
        string name = PlayerTexts.OneLine(Text("name")), description = Text("description"), news = Text("descriptionPrivate");
        string oldNews = team.Data.Personal.Text("description_private");
        if (name != main.Text("name"))
            team.Need("edit_name");
        if (description != main.Text("description"))
            team.Need("edit_news");
        if (news != oldNews)
            team.Need("edit_description");
        if (Int("joinRules") != team.JoinRule)
            team.Need("edit_join_rules");
        TeamTexts.Check(Call, name, description, news, NotAllowed);
        if (Team.IsTaken(name, Call, except: team.Id))
            Refuse("another team is called so", NameTaken);
        if (Int("joinRules") is < Team.OpenToAll or > Team.Closed)
            Refuse("there is no such rule");
        team.Rename(name);
        (main["description"], main["join_rules"]) = (description, Int("joinRules"));
        TeamTexts.SetNews(team, news, Call);
    }
}
