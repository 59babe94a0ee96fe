namespace GameServer;

/// <summary>One time that a tournament is held: when the calendar has it, or always, for the boards of all time.</summary>
sealed record Tournament(int Id, DesignRow Type, int Start, int End)
{
    public bool IsForTeams => Type.Text("object") == "alliance";

    /// <summary>Those that have begun, and don't end before the given time.</summary>
    public static IEnumerable<Tournament> Begun(DesignTables design, int after, int now) =>
        Calendar.Between(design["calendar"], after, now).Where(IsOne).Select(occasion => Of(occasion, design))
            .Concat(design["tournaments"].Where(static type => type.Int("standing_id") > 0).Select(Standing));

    /// <summary>Refuses a number that none has, or has yet.</summary>
    public static Tournament Find(DesignTables design, int id, int now) =>
        design["tournaments"].FirstOrDefault(type => type.Int("standing_id") == id) is { } standing ? Standing(standing)
        : Calendar.Find(design["calendar"], id) is { } occasion && IsOne(occasion) && occasion.Start <= now ? Of(occasion, design)
        : throw new Refusal(ReplyCode.Refused, "there is no such tournament");

    static bool IsOne(Occasion occasion) => occasion.Data.ContainsKey("tournament");

    static Tournament Of(Occasion occasion, DesignTables design) => new(occasion.Id, design["tournaments"][occasion.Int("tournament")]!, occasion.Start, occasion.End);

    static Tournament Standing(DesignRow type) => new(type.Int("standing_id"), type, 1, int.MaxValue);

    /// <summary>Who takes part: the player, or their team; null for who has none.</summary>
    public GameObject? Participant(Call call) =>
        !IsForTeams ? call.Me : call.Me.Main.Text("alliance") is not ("" or "0") and var team ? call.Get("alliance", team) : null;

    /// <summary>What the player has of the thing that is counted.</summary>
    public long Counted(GameObject player) => Type.Text("score_rowset") is { Length: > 0 } set ? player[set].Find(Type.Text("score_rowkey"))?.Long("amount") ?? 0 : 0;
}
