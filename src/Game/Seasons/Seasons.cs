namespace Ridar;

/// <summary>
/// The season that is running for the player. There are two kinds, which take turns: whoever asks here needn't know which one it
/// is now.
/// </summary>
public static class Seasons
{
    const string Cards = "seasons_collectables";

    public static bool IsNewStyleSeason => RunningSeason.IsNewStyle(RuleWorld.Instance);

    static string Table => RunningSeason.Table(RuleWorld.Instance);

    /// <summary>What the player has of it.</summary>
    public static VexmorRow SeasonsPRow => Game.Me!.getRowSet(Table).getOrCreate(1);

    public static TypeRow? SeasonsTRow => TypeSelect.Select(Table, 1);

    /// <summary>The look of the season.</summary>
    public static TypeRow? SeasonsTheme => RunningSeason.Theme(RuleWorld.Instance) as TypeRow;

    /// <summary>The look of a season by what the calendar says of it; without that, of the one that has ended last.</summary>
    public static TypeRow? ThemeOf(Map? season)
    {
        if (season != null)
            return TypeSelect.Select(season.ContainsKey("season") ? "seasons_themes" : "event_seasons_themes", season.GetValueForKey("theme", 1));
        VexmorRow last = new[] { "seasons", "event_seasons" }.Select(static table => Game.Me!.getRowSet(table).getOrCreate(1))
            .OrderBy(static season => season.getInt("end_time") <= ServerTime.Now)
            .ThenBy(static season => season.getInt("end_time")).Last();
        return TypeSelect.Select($"{last.rowSet.name}_themes", Math.Max(1, last.getInt("theme")));
    }

    /// <summary>When the pass ends that is sold now, of the several that a season has.</summary>
    public static int PassEndTime => SeasonsPRow.getInt(RunningSeason.Pass(RuleWorld.Instance) is > 0 and var pass ? $"pass_{pass}_end_time" : "end_time");

    /// <summary>The last step of a pass counts on, since it comes again and again.</summary>
    public static int NumberOfStep(PayoutsMilestones.PayoutsMilestone step) =>
        step.number + (step.milestoneNext == null ? step.milestones.vexmorRow.getInt("final_reward_claims") : 0);

    public static bool IsPrestiged => SeasonsPRow.getInt("has_prestiged") != 0;

    /// <summary>What the theme calls the sets of cards, and how they look, by set.</summary>
    public static Map? CollectionsData => Data("collections_data");

    /// <summary>The same for the cards.</summary>
    public static Map? CollectablesData => Data("collectibles_data");

    /// <summary>What a card or a set is called, in English.</summary>
    public static string NameOf(TypeRow row) => Values.Text(Themed(row, "name") ?? row.getRaw("name"));

    public static object? PictureOf(TypeRow row) => Themed(row, "sprite") ?? row.getRaw("sprite");

    static object? Themed(TypeRow row, string column) =>
        ((row.hasColumn("rarity") ? CollectablesData : CollectionsData)?.GetValueOrDefault(Values.Text(row.id)) as Map)?.GetValueOrDefault(column);

    /// <summary>Cards that the player owns, of the sets that are open.</summary>
    public static int CurrentProgress => OpenCards.Count(static card => Game.Me!.getRowSet(Cards).getOrCreate(card.id).getInt("amount") > 0);

    /// <summary>Cards of the sets that are open.</summary>
    public static int TotalTarget => OpenCards.Count();

    /// <summary>All cards are there, and the season's reward is not taken yet.</summary>
    public static bool CanCompleteSeason => TotalTarget is > 0 and var target && CurrentProgress >= target && !SeasonsPRow.getBool("completed");

    static IEnumerable<TypeRow> OpenCards
    {
        get
        {
            HashSet<int> sets = [.. Exchanges.GetRootNodes(Constants.ExchangeIds.SeasonsSets).Where(static set => set.getReq().canAfford()).Select(static set => set.typeId)];
            return TypeSelect.Select(Cards)?.rows.Where(card => sets.Contains(card.getInt("set_id"))) ?? [];
        }
    }

    /// <summary>The points of a bingo in that room; null where bingos bring none.</summary>
    public static int? PointsOfBingo(RuleWorld world, ExchangeNode room, int cardCount, int boostMultiplier)
    {
        double? eventFactor = room.parent is { typeTableName: "event_bingo_groups" } group ? EventPuzzles.Current(group)?.typeRow.getFloat("payout_multiplier") ?? 1 : null;
        return (int?)RunningSeason.PayoutPerBingo(world, eventFactor, cardCount, boostMultiplier)?.target();
    }

    static Map? Data(string column) => SeasonsTheme is { } theme && theme.hasColumn(column) ? theme.getJsonDictionary(column) : null;
}
