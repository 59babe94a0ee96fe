namespace Common;

/// <summary>A round of the long way up, which players climb throw by throw and week after week.</summary>
public sealed class SummitRound(IRuleWorld world, IDesignRow design)
{
    public IDesignRow row => design;
    public int sequence => design.Int("sequence");
    public int checkpoint => design.Int("checkpoint_index");

    /// <summary>How often the summit is to be reached.</summary>
    public int summits => design.Int("summit_requirement");

    /// <summary>From the foot to the summit.</summary>
    public IReadOnlyList<IDesignRow> positions { get; } = [.. (world.Table("event_vantorel_payouts") ?? []).Where(position => position.Int("round_id") == design.Int("sequence"))];

    /// <summary>The active rounds in their order.</summary>
    public static IReadOnlyList<IDesignRow> All(IRuleWorld world) =>
        [.. (world.Table("vantorel_rounds") ?? []).Where(static round => round.Int("active") == 1).OrderBy(static round => round.Int("sequence"))];

    /// <summary>The round of that number, or else the first.</summary>
    public static SummitRound Of(IRuleWorld world, int sequence)
    {
        IReadOnlyList<IDesignRow> all = All(world);
        return new(world, all.FirstOrDefault(round => round.Int("sequence") == sequence) ?? all[0]);
    }

    public bool isBust(int position, int die) => position + die > positions.Count;

    public bool isSummit(int position) => position > 0 && positions[position - 1].Int("jackpot_space") == 1;
}
