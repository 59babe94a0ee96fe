namespace Ridar;

/// <summary>The table "news", where there is no messaging service: each is for players on that day after their first, and for a month.</summary>
sealed class NewsOfTheGame : IContentCardService
{
    const int Day = 86400, Lasts = 30 * Day;

    public void Refresh(Action<string> deliver)
    {
        int begun = Game.Me!.personal.getInt("create_time"), seen = Game.Me.personal.getInt("news_seen");
        List<object?> cards = [];
        foreach (TypeRow row in TypeSelect.Select("news")?.AsEnumerable() ?? [])
            if (begun + row.getInt("day") * Day is var since && since <= ServerTime.Now && since + Lasts > ServerTime.Now)
                cards.Add(new Map
                {
                    ["id"] = Values.Text(row.id), ["v"] = row.id <= seen ? 1 : 0, ["ca"] = since, ["ea"] = since + Lasts, ["i"] = row.getString("picture"),
                    ["tt"] = row.getString("title"), ["ds"] = row.getString("message"), ["u"] = row.getString("link"), ["dm"] = row.getString("button"),
                    ["e"] = new Map { ["prefab_key"] = row.getString("prefab_key"), ["action_key"] = row.getString("action_key"), ["button_text"] = row.getString("button") },
                });
        deliver(Json.Write(new Map { ["mContentCards"] = cards }));
    }

    public void Seen(Map card)
    {
        if (Values.Int(card["id"]) > Game.Me!.personal.getInt("news_seen"))
            _ = new ServerBase.NewsSeen(Values.Int(card["id"]));
    }

    public void Dismissed(Map card) { } // none of these can be

    public void Clicked(Map card) => BigData.Log("News", new Map { ["id"] = card["id"] });
}
