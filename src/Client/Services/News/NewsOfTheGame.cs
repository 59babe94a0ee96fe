namespace Ridar;

/// <summary>
/// The table "news", where there is no messaging service: each is for players on that day after their first, and for a month. Some come
/// back with the calendar. The player has seen all that began before some moment.
/// </summary>
public sealed class NewsOfTheGame : IContentCardService
{
    const int Lasts = 30 * Seconds.Day;

    public void Refresh(Action<string> deliver)
    {
        int begun = Game.Me!.personal.getInt("create_time"), seen = Game.Me.personal.getInt("news_seen");
        List<object?> cards = [];
        foreach (TypeRow row in TypeSelect.Select("news")?.AsEnumerable() ?? [])
        {
            int since = begun + row.getInt("day") * Seconds.Day, until = since + Lasts;
            if (row.hasColumn("every") && row.getInt("every") is > 0 and var every)
            {
                int today = ServerTime.Now / Seconds.Day, start = (today - (today - row.getInt("from")) % every) * Seconds.Day;
                if (start < since)
                    continue; // what the player has come into the middle of is no news
                (since, until) = (start, start + row.getInt("days") * Seconds.Day);
            }
            if (since <= ServerTime.Now && ServerTime.Now < until)
                cards.Add(new Map
                {
                    ["id"] = Values.Text(row.id), ["v"] = since <= seen ? 1 : 0, ["ca"] = since, ["ea"] = until, ["i"] = row.getString("picture"),
                    ["tt"] = row.getString("title"), ["ds"] = row.getString("message"), ["u"] = row.getString("link"), ["dm"] = row.getString("button"),
                    ["e"] = new Map { ["prefab_key"] = row.getString("prefab_key"), ["action_key"] = row.getString("action_key"), ["button_text"] = row.getString("button") },
                });
        }
        deliver(Json.Write(new Map { ["mContentCards"] = cards }));
    }

    public void Seen(Map card)
    {
        int begun = Values.IntOrZero(card.GetValueOrDefault("ca"));
        if (begun > Game.Me!.personal.getInt("news_seen"))
            _ = new ServerBase.NewsSeen(begun);
    }

    public void Dismissed(Map card) { } // none of these can be

    public void Clicked(Map card) => BigData.Log("News", new Map { ["id"] = card.GetValueOrDefault("id") });
}
