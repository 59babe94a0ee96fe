namespace Ridar;

/// <summary>The mountain of the climbing game, as its screens need it.</summary>
public static class Vantorels
{
    /// <summary>Where the reward of a step stands for so many bingos.</summary>
    public static string getPayoutColumn(int bingoCount)
    {
        string column = Mountain.Column(bingoCount);
        if (column.Length == 0)
            Log.Error($"Invalid bingo count: {bingoCount}");
        return column;
    }

    /// <param name="bingoRoomCost">Rewards grow with what the round has cost.</param>
    /// <param name="useSpriteOverride">With the picture that is meant for the mountain, where a single thing has one.</param>
    public static VexmorMLNode getStepRowPayout(int stepRowId, int bingoCount, float bingoRoomCost, bool useSpriteOverride)
    {
        getPayoutColumn(bingoCount);
        if (Mountain.Reward(RuleWorld.Instance, TypeSelect.Select("vantorels_mountain_steps", stepRowId), bingoCount) is not { } reward)
            return VexmorML.Make("[]");
        VexmorMLNode payout = reward.Rule("payout_ml", RuleWorld.Instance, bingoRoomCost);
        if (payout.tokens is not [VexmorMLLeaf single])
            return payout;
        if (useSpriteOverride && reward.Value("sprite") is string { Length: > 0 } picture)
            single.data["sprite"] = picture;
        if (Values.TryDouble(reward.Value("size_multiplier"), out double size) && size > 0)
            single.data["icon_size_multiplier"] = (float)size;
        return payout;
    }

    /// <summary>From the lowest to the summit.</summary>
    public static List<VexmorMLNode> getJackpotPayouts(int mountainId, int bingoCount, float bingoRoomCost)
    {
        if (TypeSelect.Select("vantorels_mountains", mountainId) is not { } row)
            return [];
        Mountain mountain = new(RuleWorld.Instance, row);
        return [.. mountain.steps.Where(step => step.Int("step_number") >= mountain.steps.Count - bingoCount + 1)
            .Select(step => Mountain.Reward(RuleWorld.Instance, step, bingoCount)?.Rule("payout_ml", RuleWorld.Instance, bingoRoomCost) ?? VexmorML.Make("[]"))];
    }

    /// <summary>Whether the player's first climb is due.</summary>
    public static bool isFTUEVantorelReady(bool inBingoGame) => Mountain.FirstClimb(RuleWorld.Instance, inBingoGame) != null;

    /// <summary>Which of the first climbs that is; 0 when none is.</summary>
    public static int getFTUEVantorelMountainId()
    {
        if (Mountain.FirstClimb(RuleWorld.Instance, inRound: false) is { } first)
            return first.Id;
        Log.Error("No FTUE vantorel mountain is ready to play.");
        return 0;
    }

    /// <summary>How the jackpots are celebrated, the lowest being 1.</summary>
    public static string getJackpotAnimationName(int jackpotType)
    {
        string name = jackpotType switch { 1 => "jackpot_mini", 2 => "jackpot_mega", 3 => "jackpot_grand", 4 => "jackpot_ultra", _ => "" };
        if (name.Length == 0)
            Log.Error($"Invalid jackpot type: {jackpotType}");
        return name;
    }
}
