namespace Ridar;

/// <summary>The road that players walk with their levels, past one prize after another.</summary>
static class LevelRoad
{
    public static IReadOnlyList<ExchangeNode> Prizes => Exchanges.GetRootNodes(Constants.ExchangeIds.RaceToPavilo);

    /// <summary>How many of them the player can take.</summary>
    public static int PrizesDue => Prizes.Count(static prize => prize.isExchangeable());

    public static int Experience => Levels.progress;

    static PayoutsMilestones Levels => PayoutsMilestones.Get(Constants.PayoutsMilestones.PlayerLevel);

    /// <summary>The player's level that a prize waits for; 0 when it waits for something else.</summary>
    public static int LevelOf(ExchangeNode prize) =>
        prize.getReq() is { tokens: [VexmorMLLeafCell { rowSet: "payouts_milestones" }, ..] } requirement ? (int)requirement.targetHuman() : 0;

    /// <summary>How much of the way to a prize, from the one before it, lies behind a player with that experience.</summary>
    public static float Progress(ExchangeNode prize, int experience)
    {
        int level = LevelOf(prize);
        if (level == 0)
            return prize.isExchangeable() ? 1 : 0;
        int from = prize.siblingPrevious is { } before ? ExperienceFor(LevelOf(before)) : 0;
        return Math.Clamp((experience - from) / (float)Math.Max(1, ExperienceFor(level) - from), 0, 1);
    }

    /// <summary>The same in whole percent, as players read it.</summary>
    public static int Percent(ExchangeNode prize, int experience) => (int)(Progress(prize, experience) * 100);

    /// <summary>The first milestone of a player's levels is the second level.</summary>
    static int ExperienceFor(int level) => level < 2 ? 0 : Levels.milestones[Math.Min(level - 2, Levels.milestones.Count - 1)].target;
}
