namespace GameServer;

/// <summary>One time that a tournament is held: when the calendar has it, or always, for the boards of all time.</summary>
/// <param name="ScoreARound">What a good player gets in it.</param>
sealed record Tournament(int Id, DesignRow Type, int Start, int End, double ScoreARound)
{
    public bool IsForTeams => Type.Text("object") == "alliance";

    /// <summary>Those that have begun, and don't end before the given time.</summary>
    public static IEnumerable<Tournament> Begun(DesignTables design, int after, int now) =>
        Calendar.Between(design["calendar"], after, now).Where(IsOne).Select(occasion => Of(occasion, design))
            .Concat(design["tournaments"].Where(static type => type.Int("standing_id") > 0).Select(Standing));

    /// <summary>Refuses a number that none has, or has yet.</summary>
    public static Tournament Find(DesignTables design, int id, int now) => Known(design, id) is { } known && known.Start <= now
        ? known : throw new Refusal(ReplyCode.Refused, "there is no such tournament");

    /// <summary>Null when the design no longer has it.</summary>
    public static Tournament? Known(DesignTables design, int id) =>
        design["tournaments"].FirstOrDefault(type => type.Int("standing_id") == id) is { } standing ? Standing(standing)
        : Calendar.Find(design["calendar"], id) is { } occasion && IsOne(occasion) ? Of(occasion, design)
        : null;

    static bool IsOne(Occasion occasion) => occasion.Data.ContainsKey("tournament");

    static Tournament Of(Occasion occasion, DesignTables design)
    {
        DesignRow type = design["tournaments"][occasion.Int("tournament")]!;
        return new(occasion.Id, type, occasion.Start, occasion.End, occasion.Int("score_a_round") is > 0 and var own ? own : type.Number("score_a_round"));
    }

    static Tournament Standing(DesignRow type) => new(type.Int("standing_id"), type, 1, int.MaxValue, type.Number("score_a_round"));

    /// <summary>Who takes part: the player, or their team; null for who has none.</summary>
    public GameObject? Participant(Call call) =>
        !IsForTeams ? call.Me : call.Me.Main.Text("alliance") is not ("" or "0") and var team ? call.Get("alliance", team) : null;

    /// <summary>The part that the player, or their team, has in it; null when they have none.</summary>
    public Row? Join(Call call) => Participant(call)?["tournament_joins"].Find(Id);

    public bool MayEnter(Call call) => End >= call.World.Now && Participant(call) != null && new VexmorMLNode(Type["join_req"] ?? new List<object?>(), call.Rules).canAfford();

    /// <summary>Lets the participant in. What they have done before doesn't count.</summary>
    public Row Enter(Call call)
    {
        GameObject who = Participant(call)!;
        if (CountsPlay)
            League.Begin(this, call);
        Row join = who["tournament_joins"][Id];
        (join["tournament_id"], join["object_id"], join["score"], join["room"], join["league"]) = (Id, who.Id, 0, 1, League.Of(who, Type));
        (join[League.Joined], join[League.Room], join[League.Among]) = (call.World.Now, call.Me.Personal["economy_level"], League.Of(who, League.Type(call.Design)));
        (join[League.Pace], join[League.Rounds]) = League.PaceOf(call);
        TournamentKind.Of(this, call)?.Enter(this, join);
        call.Me["tournament_counts"][Id]["seen"] = Counted(call.Me);
        return join;
    }

    /// <summary>Rounds bring points for what was played in them, whatever they cost.</summary>
    public bool CountsPlay => Type.Int("points_a_daub") > 0;

    /// <summary>What the player has of the thing that is counted.</summary>
    public long Counted(GameObject player) => Thing(player)?.Long("amount") ?? 0;

    public void SetCounted(GameObject player, long amount) => player[Type.Text("score_rowset")][Type.Text("score_rowkey")]["amount"] = amount;

    Row? Thing(GameObject player) => Type.Text("score_rowset") is { Length: > 0 } set ? player[set].Find(Type.Text("score_rowkey")) : null;
}
