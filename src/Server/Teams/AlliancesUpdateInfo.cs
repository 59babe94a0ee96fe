namespace GameServer;

/// <summary>Changes what the player's rank may change. The game always sends everything, and says what of it was "edited": without that, all of it.</summary>
sealed class AlliancesUpdateInfo : Command
{
    const int NotAllowed = -5, NameTaken = -6;

    protected override void Run()
    {
        Team team = Team.Mine(Call);
        Row main = team.Data.Main;
        string oldNews = team.Data.Personal.Text("description_private"), edited = Fields.GetValueOrDefault("edited", "");
        string name = IsEdited("name") ? PlayerTexts.OneLine(Text("name")) : main.Text("name");
        string description = IsEdited("description") ? Text("description") : main.Text("description");
        string news = IsEdited("descriptionPrivate") ? Text("descriptionPrivate") : oldNews;
        int joinRule = IsEdited("joinRules") ? Int("joinRules") : team.JoinRule;
        if (name != main.Text("name"))
            team.Need("edit_name");
        if (description != main.Text("description"))
            team.Need("edit_news");
        if (news != oldNews && team.Right(Me.Id, "edit_news") < 1) // the message to the members can be written in its own window, too
            team.Need("edit_description");
        if (joinRule != team.JoinRule)
            team.Need("edit_join_rules");
        TeamTexts.Check(Call, name, description, news, NotAllowed);
        if (Team.IsTaken(name, Call, except: team.Id))
            Refuse("another team is called so", NameTaken);
        if (joinRule is < Team.OpenToAll or > Team.Closed)
            Refuse("there is no such rule");
        team.Rename(name);
        (main["description"], main["join_rules"]) = (description, joinRule);
        TeamTexts.SetNews(team, news, Call);
        team.TellOthers();

        bool IsEdited(string field) => edited.Length == 0 || edited == field;
    }
}
