namespace GameServer;

/// <summary>One time that an event is held for which players, or teams, collect a score. The calendar's data names it: {"event": 3}.</summary>
sealed record LiveEvent(Occasion Occasion, DesignRow Type)
{
    const int Soon = Seconds.Day;

    /// <summary>Those that run, and those of the coming day.</summary>
    public static IEnumerable<LiveEvent> Known(DesignTables design, int now) =>
        Calendar.Between(design["calendar"], now, now + Soon).Select(occasion => Of(occasion, design)).OfType<LiveEvent>();

    public static LiveEvent Find(DesignTables design, int id) =>
        Calendar.Find(design["calendar"], id) is { } occasion && Of(occasion, design) is { } found ? found : throw new Refusal(ReplyCode.Refused, "there is no such event");

    static LiveEvent? Of(Occasion occasion, DesignTables design) => design["events"][occasion.Int("event")] is { } type ? new(occasion, type) : null;

    public bool IsOpen(int now) => Occasion.Start <= now && now <= Occasion.End;

    /// <summary>The player, or their team; null for who has none.</summary>
    public GameObject? Participant(Call call) =>
        Type.Text("object") != "alliance" ? call.Me : call.Me.Main.Text("alliance") is not ("" or "0") and var team ? call.Get("alliance", team) : null;

    /// <summary>A rule of the event, about whoever takes part.</summary>
    public VexmorMLNode Rule(string column, Call call) =>
        new(Type[column] ?? new List<object?>(), call.Rules, who: Type.Text("object") == "alliance" ? call.Rules.Player.Team : null);

    public Map Shown(int now) => new()
    {
        ["id"] = Occasion.Id, ["type"] = Type.Id, ["start_time"] = Occasion.Start, ["end_time"] = Occasion.End, ["phase"] = now < Occasion.Start ? 0 : 1, ["subtype"] = 0,
        ["scheduler_id"] = Occasion.Id, ["theme"] = Occasion.Int("theme"), ["join_cutoff_time"] = Occasion.End,
    };
}
