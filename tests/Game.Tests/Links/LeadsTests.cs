/*
 * Follows the ways that news, push and in-app messages, missions and achievements offer, and
 * writes down where each ends, to be compared with the stored script "ways". The items are built
 * from their templates or rows and tapped, opened or led by IPlaceToGo.Lead. Place then names the
 * window or the event rooms reached and returns to the lobby, so that the next way starts from the
 * same spot. Places of missions and achievements are remembered, since many share a way.
 */
using System.Text.RegularExpressions;

namespace GameTests;

/// <summary>Whatever asks players for something, or tells them of it, leads to where that is.</summary>
public sealed partial class LeadsTests
{
    /// <summary>
    /// In days: News walks from day 0 to day 89.
    /// </summary>
    const int Quarter = 90;

    static readonly string[] _missions = ["ftue_missions", "daily_missions", "weekly_missions"];

    /// <summary>Whoever asks for the same way is led to the same place.</summary>
    readonly Dictionary<(string Way, string Event), string> places = [];

    [Fact]
    public void News_messages_missions_and_achievements_lead_where_it_is_written_down() => Script.Says.AssertSame("ways", () =>
    {
        // Places found with one Play say nothing about another, so the memory starts empty. News
        // comes before Followers.Everything because it makes and disposes a Play of its own.
        places.Clear();
        (int Day, Map Card)[] news = News();
        using Play play = Followers.Everything();
        foreach (TypeRow group in TypeSelect.Select("event_bingo_groups")!)
        {
            // Every group gets a theme and ten days to run, so that ways into the event rooms find
            // something open.
            Give.Cell(play, "event_bingo_groups", group.id, "theme", Values.Int(group.id));
            Give.Cell(play, "event_bingo_groups", group.id, "end_time", ServerTime.Now + 10 * 86400);
        }
        return new()
        {
            ["news"] = [.. news.Select(one => $"day {one.Day}{Words.Between}{one.Card["tt"]}{Read(play, one.Card)}")],
            ["messages"] = [.. Design.Rows("push_messages").Concat(Design.Rows("in_app_messages")).Select(message => Follow(play, message.Row)).OfType<string>()],
            ["missions"] = [.. _missions.SelectMany(static table => TypeSelect.Select(table)!).DistinctBy(What)
                .Select(mission => Read(play, mission, Mission(mission)))],
            ["achievements"] = [.. Exchanges.GetRootNodes(Constants.ExchangeIds.Achievements).DistinctBy(static node => What(node.typeRow))
                .Select(node => Read(play, node.typeRow, Achievement(node)))],
        };
    });

    /// <summary>All that comes within some months.</summary>
    static (int Day, Map Card)[] News()
    {
        using Play play = new();
        // TryAdd keeps the first day on which a card's id turns up: a card shown on days 3 to 9 is
        // listed once, under day 3.
        Dictionary<string, (int, Map)> news = [];
        for (int day = 0; day < Quarter; day++, play.Time.Advance(TimeSpan.FromDays(1)))
            foreach (Map card in NewsTests.Today(new()))
                news.TryAdd(Values.Text(card["id"]), (day, card));
        return [.. news.Values];
    }

    /// <summary>Nothing for what leads nowhere.</summary>
    static string Read(Play play, Map card)
    {
        // A card without a prefab key has no button to tap, so its line ends after the title.
        if (Values.Text(((Map)card["e"]!)["prefab_key"]) is not { Length: > 0 } kind)
            return "";
        StelvaneContentCard shown = new();
        shown.Deserialize(card);
        AbstractVuzavoviSocialNews item = Helpers.CreatePrefab<AbstractVuzavoviSocialNews>(kind, CanvasManager.GetLayer(CanvasManager.Layer.Modal))!;
        item.initialize(shown);
        string button = item.Object.Find("button")!.GetBelow<Text>()!.Value;
        // The label is read before the tap, while the item surely stands. The item belongs to no
        // window, so nothing but the Destroy below takes it away.
        play.Host.Tap(item.Object.Find("button")!);
        item.Object.Destroy();
        return $"{Words.Between}{button}{Words.Between}{Place(play)}";
    }

    /// <summary>Null for what is no message.</summary>
    static string? Follow(Play play, Map message)
    {
        if (message.GetValueOrDefault("extras") is not Map extras)
            return null;
        // The extras travel as JSON through the callback for an opened notification, so its
        // parsing is tested along with the way.
        BrazeNotificationReceiver.Instance!.pushNotificationOpenedCallback(Json.Write(new Map { ["extras"] = extras }));
        return $"{message.GetValueOrDefault("content") ?? message["message"]}{Words.Between}{Place(play)}";
    }

    /// <summary>
    /// The place depends on go_action and the event alone. Askers that share both are led there
    /// once, and the later ones reuse the place with their own words and counter.
    /// </summary>
    string Read(Play play, TypeRow asking, string words)
    {
        (string, string) way = (asking.getString("go_action"), Optional(asking, "associated_event"));
        if (!places.TryGetValue(way, out string? place))
        {
            IPlaceToGo.Lead(asking);
            places[way] = place = Place(play);
        }
        return string.Join(Words.Between, words, Counted(asking), place);
    }

    /// <summary>Others ask for more of the same.</summary>
    static (string Text, string Counted, string Way) What(TypeRow asking) =>
        (Optional(asking, "display_description") + Optional(asking, "description"), Counted(asking), asking.getString("go_action"));

    /// <summary>
    /// A table without the column reads the same as an empty cell, which lets one key and one
    /// comparison serve missions and achievements alike.
    /// </summary>
    static string Optional(TypeRow asking, string column) => asking.hasColumn(column) ? asking.getString(column) : "";

    /// <summary>
    /// Looks at the first token of the rule only. A leaf cell gives its row set and key, trimmed
    /// because the key may be empty; any other kind of rule gives an empty string.
    /// </summary>
    static string Counted(TypeRow asking) =>
        asking.getVXM("req_ml").tokens[0] is VexmorMLLeafCell counter ? $"{counter.rowSet} {counter.rowKey}".Trim() : "";

    static string Mission(TypeRow asking)
    {
        // The item shows a player's row, not a design row, so one is made here and marked active
        // by hand.
        VexmorRow mission = Game.Me!.getRowSet(asking.table.name).getOrCreate(asking.id);
        (mission["type"], mission["active"]) = (asking.id, 1);
        SceneObject item = Template.Create("missions/VuzavoviPlayerMissions", CanvasManager.GetLayer(CanvasManager.Layer.Modal));
        item.Get<VuzavoviPlayerMissions>()!.setMission(mission);
        return Signs(item, "content/text", "content/icon");
    }

    static string Achievement(ExchangeNode node)
    {
        SceneObject item = Template.Create("profile/VuzavoviAchievements", CanvasManager.GetLayer(CanvasManager.Layer.Modal));
        item.Get<VuzavoviAchievements>()!.setExchangeNode(node);
        return Signs(item, "text", "medal/icon");
    }

    static string Signs(SceneObject item, string text, string icon)
    {
        // Amounts are masked so that tuning them doesn't change the script. Each run of digits
        // becomes one sign: "1,200" turns into "#,#".
        string said = Number().Replace(item.Find(text)!.Get<Text>()!.Value, "#");
        string picture = item.Find(icon)!.Get<Image>()!.Picture!.Name.Replace("art/", "").Replace(".svg", "");
        item.Destroy();
        return $"{said}{Words.Between}<{picture}>";
    }

    /// <summary>Where the player is now, and back to the lobby.</summary>
    static string Place(Play play)
    {
        // The wait ends on either sign of arrival, the lobby's move to its events or a second
        // window. Look then runs half a second more and also reports errors gathered before it.
        LobbyView lobby = MonoModal.OpenModals[0].Get<LobbyView>()!;
        play.Host.Until(() => lobby.isAtEvents || MonoModal.OpenModals.Count > 1);
        Assert.Empty(Followers.Look(play, 0.5f));
        MonoModal open = MonoModal.OpenModals[^1];
        string place = open is ModalLobby ? "EventRooms" : open.Object.Name;
        if (open is ModalMessage or ModalPregame1)
            place += $" of {string.Join(", ", Words.Of(open.Object).Take(2))}"; // its name stands on top
        // Without the way back isAtEvents could still be true for the next asker, whose wait would
        // end before it had been led anywhere.
        lobby.zoomInEvents(false, skip: true);
        play.ToLobby(place);
        return place;
    }

    [GeneratedRegex(@"\d+")]
    private static partial Regex Number();
}
