namespace Common;

/// <summary>
/// The mountain of the climbing game. Who comes with some bingos finds a jackpot on as many of its highest steps, and better things on
/// the way there.
/// </summary>
public sealed class Mountain(IRuleWorld world, IDesignRow row)
{
    public const int MostBingos = 4;

    public int id => row.Id;

    /// <summary>From the foot to the summit.</summary>
    public IReadOnlyList<IDesignRow> steps { get; } = [.. (world.Table("vantorels_mountain_steps") ?? []).Where(step => step.Int("mountain_id") == row.Id)];

    /// <summary>The mountain for a level of boost. Levels beyond the last one have that.</summary>
    public static Mountain? Of(IRuleWorld world, int group, int boost) =>
        (world.Table("vantorels_mountains") ?? []).Where(row => row.Int("group") == group).Take(Math.Max(1, boost)).LastOrDefault() is { } row ? new(world, row) : null;

    /// <summary>Where the reward of a step stands for so many bingos; empty for a number that can't be.</summary>
    public static string Column(int bingos) => bingos switch
    {
        1 => "one_bingo_payout",
        2 => "two_bingo_payout",
        3 => "three_bingo_payout",
        4 => "four_bingo_payout",
        _ => "",
    };

    /// <summary>The reward of a step; null when there is none.</summary>
    public static IDesignRow? Reward(IRuleWorld world, IDesignRow? step, int bingos) => world.Design("vantorels_rewards", step?.Int(Column(bingos)) ?? 0);

    /// <param name="price">Of the round that has led here.</param>
    public VexmorMLNode Payout(int step, int bingos, double price) => Reward(world, steps[step - 1], bingos)?.Rule("payout_ml", world, price) ?? new("[]", world);

    /// <summary>The first climb that the player may make before they have events; null when there is none, or not yet.</summary>
    public static IDesignRow? FirstClimb(IRuleWorld world, bool inRound)
    {
        const int Events = 7;
        if (world.Setting("ftue_vantorels", 0) == 0 || Claims("feature_unlocks", Events) > 0)
            return null;
        return (world.Table("ftue_vantorels") ?? []).Where(static row => row.Int("active") == 1).OrderBy(static row => row.Int("sort_order"))
            .FirstOrDefault(row => Claims("ftue_vantorels", row.Id) == 0 && Asked(row).canAfford());

        int Claims(string set, int key) => Values.IntOrZero(world.Player.Row(set, Values.Text(key)).Value("claims"));

        VexmorMLNode Asked(IDesignRow row)
        {
            VexmorMLNode asked = new("[]", world);
            asked.merge(row.Rule("req_ml", world));
            if (inRound && world.Table("settings")?.FirstOrDefault(static setting => setting.Value("name") is "ftue_vantorels_offbyone") is { } more)
                asked.merge(more.Rule("value", world));
            return asked;
        }
    }
}
