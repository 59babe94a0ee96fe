namespace GameServer;

/// <summary>
/// The row sets that players and teams have, each with the columns that key its rows. The client is told of them before
/// anything else. A set that is only the server's business needs no entry: it is stored all the same and never sent.
/// </summary>
static class RowSets
{
    /// <summary>
    /// Sets with one row for each row of the design table of their name: keyed by "type", from which the game knows where to
    /// look for the columns that a row lacks.
    /// </summary>
    const string Designed = """
        achievements ad_placements backstage_passes bingo_chest_payouts bingo_episode_items bingo_episodes bingo_rooms
        club_collection_items collection_items crafting_recipes currencies customization_slots customizations daily_missions
        event_bingo_groups event_bingo_rooms event_brimlet_pockets event_fennow_slots event_hyper_boxes
        event_hyper_collectables event_hyper_collections event_hyper_collections_rewards event_oskerin_locks
        event_puzzle_pieces event_puzzles event_seasons event_shops exchanges feature_unlocks frames ftue_missions
        ftue_vantorels ftue_zobrik_items gyrvane_timelines gyrvanes holiday_themes iaps login_reward_groups_2 mirrendo
        mission_groups missions name_tags pavilo_quorvent_consumer_items payouts_milestones payouts_random payouts_timed
        piggy_banks pinatas player_conversions power_ups reward_milestones roll_calls sales seasons seasons_boxes
        seasons_collectables seasons_sets segmentation_groups shop_items skelpin states_block_groups states_blocks
        teams_collection_items teams_collection_symbols teams_collection_weekly teams_zobrik vexmor_ml_relative
        weekly_missions wexlins
        """;

    /// <summary>Sets whose rows have numbers or names of their own, in the column "id".</summary>
    const string Numbered = """
        appointments bingo_streaks educations expirables messages progress_streaks referred_users sale_packages scheduler_data
        stats tutorials workers
        """;

    /// <summary>By type of object, then by name.</summary>
    public static readonly IReadOnlyDictionary<string, Dictionary<string, string[]>> All = new Dictionary<string, Dictionary<string, string[]>>
    {
        ["user"] = new([.. By("type", Designed), .. By("id", Numbered)])
        {
            ["users"] = [], ["personal"] = [], ["blocked_users"] = ["userid"], ["friends"] = ["userid"],
        },
        ["alliance"] = new([.. By("type", "currencies teams_collection_items teams_trophies"), .. By("id", "requests scheduler_data tournament_joins")])
        {
            ["alliances"] = [], ["personal"] = [], ["members"] = ["userid"],
        },
    };

    /// <summary>What others may see of a player or a team.</summary>
    static readonly HashSet<string> open = ["users", "alliances", "members", "customization_slots", "stats", "teams_trophies"];

    public static bool IsOpen(string rowSet) => open.Contains(rowSet);

    public static string[]? Keys(string type, string rowSet) => All.GetValueOrDefault(type)?.GetValueOrDefault(rowSet);

    static IEnumerable<KeyValuePair<string, string[]>> By(string key, string names) =>
        names.Split([' ', '\n', '\r'], StringSplitOptions.RemoveEmptyEntries).Select(name => KeyValuePair.Create(name, (string[])[key]));
}
