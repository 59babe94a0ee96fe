namespace Ridar;

/// <summary>The racing tournament, in which some balls count more.</summary>
public static partial class Skelpin
{
    public static VexmorRow? SkelpinRow => Game.Me?.hasRowset("skelpin") == true ? Game.Me.getRowSet("skelpin").getOrCreate(1) : null;

    static Skelpin() => Statics.OnReset(static () => countsRound = false);

    /// <summary>Whether a round that begins now counts for a race. It doesn't when the player's racer is at the finish.</summary>
    public static bool checkActiveSkelpinEvent() => SkelpinRow is { } race && race.getBool("active_tournament_game_started") && race.getInt("active_tournament_type") > 0 &&
        race.getInt("active_tournament_start") <= ServerTime.Now && ServerTime.Now < race.getInt("active_tournament_end") && !IsAtFinish;

    /// <summary>Whether the player's round does, which its beginning has settled.</summary>
    public static bool countsRound { get; internal set; }

    /// <summary>What the present race pays.</summary>
    public static TypeRow? Cup => TypeSelect.Select("skelpin_cups")?.firstWith("tournament_id", SkelpinRow?.getString("active_tournament_type") ?? "");

    /// <summary>How far a bingo brings the player's racer; 0 when the round doesn't count.</summary>
    public static int WorthOfBingo(int raceMultiplier) =>
        countsRound && Cup is { } cup ? (int)cup.getVXM("payout_per_bingo").target() * raceMultiplier : 0;

    /// <summary>The picture of what is counted in it.</summary>
    public static string? CurrenctActiveCurreny => TypeSelect.Select("tournaments", SkelpinRow?.getInt("active_tournament_type") ?? 0) is { } race
        ? TypeSelect.Select("currencies", race.getInt("score_rowkey"))?.getString("sprite") : null;

    /// <summary>How far the player's racer has come in it.</summary>
    public static int Score => TypeSelect.Select("tournaments", SkelpinRow?.getInt("active_tournament_type") ?? 0) is { } race
        ? Game.Me!.getRowSet(race.getString("score_rowset")).getOrCreate(race.getString("score_rowkey")).getInt("amount") : 0;

    /// <summary>What it takes to take part.</summary>
    public static TypeRow? SkelpinTypeRow => TypeSelect.Select("skelpin", 1);

    public static int ActiveTournamentId => SkelpinRow?.getInt("active_tournament_id") ?? 0;

    /// <summary>The cup that who has won all others may race for.</summary>
    public static TypeRow? SkelpinGrandBrieTypeRow => TypeSelect.Select("skelpin_cups")?.firstWith("premium_cup", "1");

    /// <summary>When a cup opens. They do one after the other.</summary>
    public static int UnlockTime(TypeRow cup) => SkelpinRow!.getInt("start_time") + cup.getInt("tournament_start_buffer");

    /// <summary>A race that has begun goes on to its own end.</summary>
    public static int EndTime => SkelpinRow is { } race ? Math.Max(race.getInt("end_time"), race.getInt("active_tournament_end")) : 0;

    /// <summary>The player's race is, and they haven't gone on from it.</summary>
    public static bool IsOver => ActiveTournamentId > 0 && SkelpinRow!.getInt("active_tournament_end") <= ServerTime.Now;

    /// <summary>The racer's prize waits there.</summary>
    public static bool IsAtFinish => Cup is { } cup && cup.getInt("max_score") <= Score;

    /// <summary>The player has to go on from it before they can join another one.</summary>
    public static bool HasEnded => IsOver || IsAtFinish;

    /// <summary>
    /// The racer has come further than the player has seen, or the race has ended for them. That waits however long they were away. The design may say that
    /// only each of so many parts of the way counts: who plays on and on isn't held up after every round then.
    /// </summary>
    public static bool canShowSkelpinProgress => ActiveTournamentId > 0 && (HasEnded || Part(Score) > Part(SkelpinRow!.getInt("previous_score")));

    static int Part(int score) => Helpers.settingInt("skelpin_news") is > 0 and var parts ? score * parts / Math.Max(1, Cup?.getInt("max_score") ?? 0) : score;

    public static bool hasNotSeenLaunchIntro => SkelpinRow is { } race && race.getInt("launch_seen") == 0 &&
        race.getInt("start_time") <= ServerTime.Now && ServerTime.Now < EndTime &&
        SkelpinTypeRow?.getVXM("req_ml").canAfford() == true;

    public static bool checkBonusBalls(int number) =>
        SkelpinRow is { } race && (Json.ParseList(race.getString("ball_ids")) ?? []).Exists(ball => Values.IntOrZero(ball) == number);
}
