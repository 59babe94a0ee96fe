namespace GameServer;

/// <summary>
/// Counts the tags of the last round once more for who has watched an advertisement after it: for the same week, or for the next one when that was
/// settled meanwhile.
/// </summary>
sealed class DoubleTags : AdEffect
{
    const int AfterRound = 14;

    /// <summary>What was counted so, until the game has shown it.</summary>
    public const string Doubled = "doubled_tags";

    public override void Apply(WatchedAd ad)
    {
        if (ad.Placement.Id != AfterRound || League.Last(Call) is not { } last || last.Long(CountTournaments.LastTags) is not (> 0 and var tags))
            return;
        Tournament? week = last.Int(League.Settled) == 0 ? Tournament.Known(Design, last.Int("tournament_id"))
            : Tournament.Begun(Design, Now, Now).FirstOrDefault(static one => one.CountsPlay);
        if (week == null || !ad.Use())
            return;
        (last[CountTournaments.LastTags], last[Doubled]) = (0, tags);
        (week.Join(Call) ?? week.Enter(Call)).Add("score", tags);
        week.SetCounted(Me, week.Counted(Me) + tags);
        Me["tournament_counts"][week.Id]["seen"] = week.Counted(Me);
    }
}
