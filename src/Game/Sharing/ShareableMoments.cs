namespace Ridar;

/// <summary>
/// A button beside something that players may want to tell: a link to the game with a few words, as the table "shareable_moments" has
/// them. Names between percent signs stand for what the moment is about.
/// </summary>
public sealed class ShareableMoments : Component
{
    const string About = "about";

    [Field] Picture _facebookSprite;
    [Field] Image _socialNetworkIcon;

    /// <summary>Which of the table.</summary>
    [Field] int _moment;

    /// <summary>What it is about, as the window says it: "%about%".</summary>
    [Field] Text? _about;

    static ShareableMoments() => Statics.OnReset(static () => Service = new TrialFeed());

    public static IFeedService Service { get; set; } = new TrialFeed();

    protected override void OnCreate() => _socialNetworkIcon.Picture = _facebookSprite;

    public void tapShare() => _ = Share(_moment, 0, new() { [About] = _about?.Value ?? "" });

    /// <param name="typeId">The row of the moment's own table that it is about.</param>
    /// <param name="recipient">A friend whose feed it goes to, in place of the player's own.</param>
    public static async Task Share(int momentId, int typeId, Dictionary<string, string>? extra = null, User? recipient = null)
    {
        if (TypeSelect.Select("shareable_moments", momentId) is not { } moment)
            return;
        Dictionary<string, string> variables = new(extra ?? []);
        if (moment.getString("type_table") is { Length: > 0 } table && TypeSelect.Select(table, typeId) is { } about)
            foreach (string column in about.columns.Keys)
                variables[column] = about.getString(column);
        string[] columns = ["link", "title", "caption", "body", "attachment_url"];
        Dictionary<string, string> texts = columns.ToDictionary(static column => column, column => VarSwap(variables, new StringLocalized(moment.getString(column)).value));
        if (texts["link"] == "default")
            texts["link"] = $"{Config.Launcher}?shareable={Values.Text(moment.id)}&ref={Game.Me!.id}"; // who comes by it has been brought by the player
        Helpers.Dump(texts);
        if (moment.getString("method") != "FacebookStory")
            return;
        string to = "";
        if (recipient != null && recipient != Game.Me)
        {
            if (!await FacebookFriendsList.IsFriendsWithMe(recipient))
                return;
            to = Values.Text(recipient.val("fb_id"));
        }
        string address = $"{Config.SharedMoment}?time={ServerTime.Now}&url={Escaped("link")}&title={Escaped("title")}&description={Escaped("caption")}";
        if (moment.getString("attachment_type") == "Image")
            address += $"&image={Escaped("attachment_url")}";
        await Service.Share(to, new(address), texts["title"]);

        string Escaped(string text) => Uri.EscapeDataString(texts[text]);
    }

    /// <summary>Fills in what stands between percent signs. What nobody knows stays.</summary>
    public static string VarSwap(IReadOnlyDictionary<string, string> variables, string text)
    {
        foreach ((string name, string value) in variables)
            text = text.Replace($"%{name}%", value);
        return text;
    }
}
