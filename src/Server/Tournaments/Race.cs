namespace GameServer;

/// <summary>The race of three days: cups with a finish, of which a player drives for one at a time. Each has the time from the moment on when they join.</summary>
static class Race
{
    public const string Claimed = "claimed";

    public static Row Of(GameObject player) => player["skelpin"][1];

    /// <summary>Null for tournaments that are no race.</summary>
    public static DesignRow? Cup(DesignRow type, DesignTables design) => design["skelpin_cups"].FirstOrDefault(cup => cup.Int("tournament_id") == type.Id);

    public static bool IsDriving(GameObject player) => Of(player).Int("active_tournament_id") > 0;

    public static void Begin(Tournament tournament, Call call)
    {
        tournament.SetCounted(call.Me, 0);
        Row mine = Of(call.Me);
        (mine["active_tournament_id"], mine["active_tournament_type"], mine["active_tournament_start"], mine["active_tournament_end"]) = (tournament.Id, tournament.Type.Id, call.World.Now, tournament.End);
        (mine["active_tournament_game_started"], mine["ball_ids"], mine["previous_score"], mine["previous_rank"]) = (0, "0", 0, 0);
    }

    /// <summary>They may join another one.</summary>
    public static void Leave(GameObject player)
    {
        Row mine = Of(player);
        (mine["active_tournament_id"], mine["active_tournament_type"], mine["active_tournament_game_started"], mine["ball_ids"]) = (0, 0, 0, "0");
    }

    /// <summary>What a round brings, the same in every room. Nobody gets on beyond the finish.</summary>
    public static long Gain(Tournament tournament, DesignRow cup, Row join, RoundReport report, Call call)
    {
        Row mine = Of(call.Me);
        if (mine.Int("active_tournament_id") != tournament.Id || mine.Int("active_tournament_game_started") != 1 || join.Int(League.Joined) > report.Round.Begun)
            return 0;
        int balls = Math.Min((Json.ParseList(mine.Text("ball_ids")) ?? []).Count * report.Round.Cards, // a card has each number once
            (Json.ParseList(call.Post.Fields.GetValueOrDefault("card_results") ?? "") ?? []).OfType<Map>().Sum(static card => Math.Max(0, Values.IntOrZero(card.GetValueOrDefault("skelpin_bonus")))));
        double gain = report.Bingos.Sum() * Worth("payout_per_bingo") + balls * Worth("payout_bonus_cheese");
        return Math.Clamp((long)gain, 0, Math.Max(0, cup.Int("max_score") - join.Long("score")));

        double Worth(string column) => new VexmorMLNode(cup[column] ?? new List<object?>(), call.Rules).target();
    }
}
