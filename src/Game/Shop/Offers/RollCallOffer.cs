namespace Ridar;

/// <summary>
/// What a roll call has told the window of an offer: which offer it is, how it looks, and when it ends. The windows of all sale
/// templates hand on to it what <see cref="IRollCallModal"/> gives them.
/// </summary>
public sealed class RollCallOffer(int rollCallId, int triggerLocation)
{
    readonly VexmorRow? _mine = Game.Me!.getRowSet("roll_calls").get(rollCallId);

    /// <summary>Where it came up, for the statistics.</summary>
    public string TriggerLocation { get; } = triggerLocation switch
    {
        Constants.RollCallLocations.Carousel => "carousel",
        Constants.RollCallLocations.MainQueue => "lobby_main_queue",
        Constants.RollCallLocations.Pregame => "pregame_queue",
        Constants.RollCallLocations.PostIAP => "post_iap",
        _ => TypeSelect.Select("roll_call_locations", triggerLocation)?.getString("name").Replace(' ', '_') ?? "",
    };

    TypeRow? Template => TypeSelect.Select("roll_calls", rollCallId)?.getJsonDictionary("roll_call_data") is { } data
        ? TypeSelect.Select("lto_templates", data.GetValueForKey("lto_template_id", 0))
        : null;

    /// <summary>What it sells: a shop item, or a group of them. 0 when there is nothing.</summary>
    public int ShopId => Template is { } template ? ShopIdOf(_mine, template) : 0;

    /// <summary>What the offer looks like.</summary>
    public TypeRow? Theme => Template is { } template ? TypeSelect.Select(template.getString("theme_table"), ThemeId) : null;

    int ThemeId => _mine?.getInt("theme_id") is > 0 and var mine ? mine : Template?.getInt("default_theme_id") ?? 0;

    /// <summary>In seconds of the server's clock; 0 when it stays.</summary>
    public int EndTime => EndOf(_mine);

    /// <summary>For developers, who see it on the window.</summary>
    public string Label => $"Roll Call ID: {rollCallId} | Shop Data ID: {_mine?.getInt("shop_data_id")}";

    public static int ShopIdOf(VexmorRow? mine, TypeRow template) =>
        TypeSelect.Select("shop_data", mine?.getInt("shop_data_id") is > 0 and var own ? own : template.getInt("default_shop_data_id"))?.getInt("shop_id") ?? 0;

    public static int EndOf(VexmorRow? mine) => mine?.getInt("scheduled_end_time") is > 0 and var scheduled ? scheduled : mine?.getInt("end_time") ?? 0;
}
