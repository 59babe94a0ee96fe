namespace GameServer;

/// <summary>What members write for others to read: the team's name, what it is like, and the news for its members.</summary>
static class TeamTexts
{
    /// <param name="notAllowed">The code for insults.</param>
    public static void Check(Call call, string name, string description, string news, int notAllowed)
    {
        if (!PlayerTexts.IsVisible(name) || name.Length < Math.Max(1, Team.Setting(call, "alliance_name_min")) || name.Length > Team.Setting(call, "alliance_name_max") ||
            description.Length > Team.Setting(call, "alliance_desc_public_max") || news.Length > Team.Setting(call, "alliance_desc_private_max"))
            throw new Refusal(ReplyCode.Refused, "a text is too short or too long");
        foreach (string text in (ReadOnlySpan<string>)[name, description, news]) // which takes long for a long one
            if (text.Any(static c => char.IsControl(c) && c != '\n') || ProfanityFilters.hasProfanity(text, call.Rules))
                throw new Refusal(notAllowed, "the name or a text is not allowed");
    }

    public static void SetNews(Team team, string news, Call call)
    {
        if (team.Data.Personal.Text("description_private") == news)
            return;
        Row secret = team.Data.Personal;
        (secret["description_private"], secret["description_private_author"], secret["description_private_timestamp"]) = (news, int.Parse(call.Me.Id), call.World.Now);
        call.Me.Personal["alliance_news_seen"] = call.World.Now; // who wrote it knows it
    }
}
