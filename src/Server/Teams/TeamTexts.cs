namespace GameServer;

/// <summary>What members write for others to read: the team's name, what it is like, and the news for its members.</summary>
static class TeamTexts
{
    public static bool AreOffensive(RuleWorld rules, params ReadOnlySpan<string> texts)
    {
        foreach (string text in texts)
            if (text.Any(static c => char.IsControl(c) && c != '\n') || ProfanityFilters.hasProfanity(text, rules))
                return true;
        return false;
    }

    public static void CheckLength(Call call, string name, string description, string news)
    {
        if (!PlayerTexts.IsVisible(name) || name.Length < Math.Max(1, Team.Setting(call, "alliance_name_min")) || name.Length > Team.Setting(call, "alliance_name_max") ||
            description.Length > Team.Setting(call, "alliance_desc_public_max") || news.Length > Team.Setting(call, "alliance_desc_private_max"))
            throw new Refusal(ReplyCode.Refused, "a text is too short or too long");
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
