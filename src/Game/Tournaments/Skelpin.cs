namespace Ridar;

/// <summary>The racing tournament, in which some balls count more.</summary>
public static partial class Skelpin
{
    public static VexmorRow? SkelpinRow => Game.Me?.hasRowset("skelpin") == true ? Game.Me.getRowSet("skelpin").getOrCreate(1) : null;

    public static bool checkActiveSkelpinEvent() => SkelpinRow is { } race && race.getBool("active_tournament_game_started") &&
        race.getInt("active_tournament_type") > 0 && race.getInt("active_tournament_start") <= ServerTime.Now && ServerTime.Now < race.getInt("active_tournament_end");

    /// <summary>What the present race pays.</summary>
    public static TypeRow? Cup => TypeSelect.Select("skelpin_cups")?.firstWith("tournament_id", SkelpinRow?.getString("active_tournament_type") ?? "");

    /// <summary>The picture of what is counted in it.</summary>
    public static string? CurrenctActiveCurreny => TypeSelect.Select("tournaments", SkelpinRow?.getInt("active_tournament_type") ?? 0) is { } race
        ? TypeSelect.Select("currencies", race.getInt("score_rowkey"))?.getString("sprite") : null;

    public static bool checkBonusBalls(int number) =>
        SkelpinRow is { } race && (Json.ParseList(race.getString("ball_ids")) ?? []).Exists(ball => Values.IntOrZero(ball) == number);
}
