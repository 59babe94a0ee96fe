namespace GameServer;

/// <summary>Counts the tags of the last round once more for who has watched an advertisement after it.</summary>
sealed class DoubleTags : AdEffect
{
    const int AfterRound = 14;

    /// <summary>What was counted so, until the game has shown it.</summary>
    public const string Doubled = "doubled_tags";

    public override void Apply(WatchedAd ad)
    {
        if (ad.Placement.Id != AfterRound)
            return;
        foreach (Tournament tournament in Tournament.Begun(Design, Now, Now).Where(static one => one.CountsPlay))
            if (tournament.Join(Call) is { } join && join.Long(CountTournaments.LastTags) is > 0 and var tags && ad.Use())
            {
                join.Add("score", tags);
                (join[CountTournaments.LastTags], join[Doubled]) = (0, tags);
                tournament.SetCounted(Me, tournament.Counted(Me) + tags);
                Me["tournament_counts"][tournament.Id]["seen"] = tournament.Counted(Me);
                return;
            }
    }
}
