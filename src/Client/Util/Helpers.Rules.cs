namespace Ridar;

/// <summary>Payouts as rules: making them, and making them ready to be shown.</summary>
public static partial class Helpers
{
    /// <summary>The first of the player's rows in that set whose time is now.</summary>
    public static VexmorRow? RunningRow(string rowSet) => Game.Me?.hasRowset(rowSet) == true ? (VexmorRow?)RuleWorld.Instance.Running(rowSet) : null;

    /// <summary>A payout of one thing: the amount in a row of the player.</summary>
    public static VexmorMLNode CreatePayoutVXM(string rowSet, int rowKey, string oper, int target) => VexmorML.Make(new List<object?>
    {
        new Map { ["type"] = "cell", ["rowSet"] = rowSet, ["rowKey"] = Values.Text(rowKey), ["column"] = "amount", ["operator"] = oper, ["target"] = Values.Text(target) },
    });

    /// <summary>A rule from whatever may stand for one: the rule itself, its tokens, a single token or text. Null for anything else.</summary>
    public static VexmorML? GetVXM(object? value, float funcLevel = 1) => value switch
    {
        VexmorML rule => rule,
        Map token => VexmorML.Make(new List<object?> { token }, funcLevel),
        List<object?> or string => VexmorML.Make(value, funcLevel),
        _ => null,
    };

    /// <summary>What players see of a rule: like things added up, without the tokens that want no display.</summary>
    public static VexmorMLNode VXmHuman(VexmorML rule)
    {
        VexmorMLNode shown = VexmorML.Make("[]");
        foreach (VexmorML token in rule.tokens)
            if (token.hasDisplay)
                shown.merge(token);
        return shown;
    }

    /// <summary>What a reply says was paid.</summary>
    public static VexmorMLNode ServerRequestPayout(ServerRequest request, string key = "paid") => request.parsed?.GetVXM(key) ?? VexmorML.Make("[]");

    /// <summary>What a command carries besides, when the server may exchange what the player has too much of.</summary>
    public static Dictionary<string, string> ServerAdditionalParameters(bool convertItems) => convertItems ? new() { ["item_conversions_auto"] = "1" } : [];

    /// <summary>Lets displays show the amounts that the tokens want hidden.</summary>
    public static void StripHideAmountKey(VexmorML rule)
    {
        foreach (VexmorML token in rule.tokens)
            (token as VexmorMLLeaf)?.data.Remove("hideAmount");
    }

    /// <summary>The payout with one token for all expiring things of a kind, so that three magnets show as one with a 3.</summary>
    public static VexmorMLNode ParseExpirableTokens(VexmorMLNode rule)
    {
        List<object?> tokens = [];
        OrderedDictionary<int, int> counts = [];
        foreach (VexmorML token in rule.tokens)
            if (token is VexmorMLLeafRow { data: var data } && data.GetValueOrDefault("rowSet") is "expirables" && data.GetValueOrDefault("data") is Map inserted)
            {
                int type = inserted.GetValueForKey("type", 0);
                counts[type] = counts.GetValueOrDefault(type) + (int)token.target();
            }
            else
                tokens.Add(token.asArray());
        foreach ((int type, int count) in counts)
            tokens.Add(new Map
            {
                ["type"] = "row", ["rowSet"] = "expirables", ["operation"] = "insert", ["key"] = new Map(), ["amount"] = count, ["amount_override"] = count,
                ["data"] = new Map { ["type"] = type, ["expiry"] = new Map { ["type"] = "time", ["offset"] = Day } },
            });
        VexmorMLNode shown = VexmorML.Make(tokens, rule.funcLevel, rule.who as VexmorObject, rule.vars);
        shown.multiplyBy(rule.multiplier);
        shown.setRounding(rule.rounding);
        return shown;
    }

    /// <summary>What was paid, with the results of a random payout as one draw from it, or left out where the table says so.</summary>
    public static VexmorMLNode combinePayoutsRandom(VexmorML paidML)
    {
        VexmorMLNode combined = VexmorML.Make("[]");
        foreach (VexmorML token in paidML.tokens)
            if ((token as VexmorMLLeaf)?.data.GetValueOrDefault("payouts_random_id") is not { } id)
                combined.merge(token);
            else if (TypeSelect.Select("payouts_random", id)?.getBool("mir_display_merge") == true)
                combined.merge(VexmorML.Make(new List<object?> { new Map { ["type"] = "payouts_random", ["id"] = id, ["target"] = Math.Round(token.target()) } }));
        return combined;
    }

    /// <summary>Adds what deserves a show of its own to the highlights; false when there was nothing like that.</summary>
    public static bool filterHighlightPayouts(VexmorML paidML, VexmorMLNode highlightML)
    {
        List<string> worthIt = settingListString("payout_rowset_filter");
        bool found = false;
        foreach (VexmorML token in paidML.tokens)
            if ((token as VexmorMLLeaf)?.data.GetValueOrDefault("rowSet") is string rowSet && worthIt.Contains(rowSet))
            {
                highlightML.merge(token);
                found = true;
            }
        return found;
    }

    /// <summary>Sorts payout tokens, the most impressive first.</summary>
    public static int comparePriority(VexmorML x, VexmorML y) => Priority(y).CompareTo(Priority(x));

    static int Priority(VexmorML token) => token switch
    {
        VexmorMLLeafPayoutsRandom random => TypeSelect.Select("payouts_random", random.payoutRandomId),
        VexmorMLLeafCell cell => TypeSelect.Select(cell.rowSet)?.row(cell.rowKey),
        _ => null,
    } is { } row && row.hasColumn("display_priority") ? row.getInt("display_priority") : 0;

    /// <summary>The column with the chances in the table that a random payout draws from.</summary>
    public static string? GetPayoutsRandomWeightColumn(VexmorML token)
    {
        if (token is VexmorMLLeafPayoutsRandom random)
            return TypeSelect.Select("payouts_random", random.payoutRandomId)?.getString("weight_column");
        LogError("GetPayoutsRandomWeightColumn: Leaf Token is not a Payouts Random ML token");
        return null;
    }

    /// <summary>What a payout token is called: its own name, that of the thing that it is about, or that of all things of its kind.</summary>
    public static string GetName(VexmorMLLeaf token, bool plural = false)
    {
        if (token.data.ContainsKey("name"))
            return Values.Text(token.data.Get("name"));
        if (TypeRowOf(token) is not { } type)
            return "";
        string column = plural && type.hasColumn("name_plural") ? "name_plural" : "name";
        return type.hasColumn(column) ? type.getString(column) : Values.Text(NamingService(type.table.name));
    }

    /// <summary>The same beside its amount, as in "1 Gem": tables that name things in general also say what one of them is called, or several.</summary>
    public static string GetNameBeside(VexmorMLLeaf token, double amount)
    {
        string column = amount == 1 ? "name_one" : "name_plural";
        return !token.data.ContainsKey("name") && TypeRowOf(token) is { } type && type.hasColumn(column) && type.getString(column) is { Length: > 0 } own ? own : GetName(token);
    }

    /// <summary>What the data says of a payout token's picture, for <see cref="SetContent"/>.</summary>
    public static object? GetSprite(VexmorMLLeaf token)
    {
        if (token.data.ContainsKey("sprite"))
            return token.data.Get("sprite");
        if (token is VexmorMLLeafAbstract)
            return token.data.GetValueOrDefault("class") is "MLTokenPregameDoublerTimeExtend" ? NamingService("pregame_doubler") : null;
        if (TypeRowOf(token) is not { } type)
            return null;
        foreach (ITokenPicture feature in Features.Of<ITokenPicture>())
            if (feature.PictureOf(token, type) is { } drawn)
                return drawn;
        return (type.table.name, token.data.GetValueOrDefault("column")) switch
        {
            ("wexlins", "tokens") => type.getRaw("sprite_token"),
            ("event_bingo_groups", "doubler_end_time") => EventTheme(type)?.getRaw("doubler_sprite"),
            ("gyrvanes", _) when !type.hasColumn("sprite") => type.getRaw("token_sprite"),
            _ => type.getRaw("sprite"),
        };
    }

    /// <summary>The name of the receiver that a payout token flies to: its own, or that of whoever counts just that.</summary>
    public static string GetReceiver(VexmorMLLeaf token)
    {
        TypeRow? type = TypeRowOf(token);
        if (type is { id: Constants.PayoutsMilestones.PregameMilestones, table.name: "payouts_milestones" })
            return "duzAdadeAtoBDoubler";
        return type != null && type.hasColumn("atob_receiver") && type.getString("atob_receiver") is { Length: > 0 } named ? named
            : type != null ? $"{type.table.name}:{type.id}"
            : $"{Values.Text(token.data.GetValueOrDefault("rowSet"))}:{Values.Text(token.data.GetValueOrDefault("rowKey"))}";
    }

    /// <summary>What a payout token is good for, or at least what it is called.</summary>
    public static string GetDescription(VexmorMLLeaf token)
    {
        if (TypeRowOf(token) is not { } type)
            return GetName(token);
        string column = type.table.name switch
        {
            "event_hyper_boxes" or "seasons_boxes" or "payouts_random" => "tooltip",
            "power_ups" => "tooltip_localization_key",
            _ => "description",
        };
        return type.hasColumn(column) && type.getString(column) is { Length: > 0 } text ? text : GetName(token);
    }

    /// <summary>The design row of the thing. Keys of collection items name their collection behind it.</summary>
    public static TypeRow? TypeRowOf(VexmorMLLeaf token)
    {
        string table = Values.Text(token.data.GetValueOrDefault("rowSet")), key = Values.Text(token.data.Get("typeRow") ?? token.data.Get("rowKey"));
        return token switch
        {
            VexmorMLLeafPayoutsRandom random => TypeSelect.Select("payouts_random", random.payoutRandomId),
            VexmorMLLeafRow when token.data.GetValueOrDefault("data") is Map inserted => TypeSelect.Select(table, inserted.GetValueForKey("type", 0)),
            _ => TypeSelect.Select(table)?.row(table is "club_collection_items" or "collection_items" ? key.Split('|')[0] : key),
        };
    }

    /// <summary>How an event looks to the player.</summary>
    public static TypeRow? EventTheme(TypeRow group) =>
        TypeSelect.Select(group.getString("theme_table"), Math.Max(1, Game.Me!.getRowSet("event_bingo_groups").getOrCreate(group.id).getInt("theme")));
}
